namespace MORV.Shared;

// Texts about a hero's rank and talents, and about the customization of profile and token.
public sealed partial class LocSettings
{
    public LocalizationText m_increaseRank = new();
    public LocalizationText m_talentTreeLocked = new();
    public LocalizationText m_talentNodeLocked = new();
    public LocalizationText m_noTalentsToReset = new();
    public LocalizationText m_failedTalentRankRequirement = new();

    // With the tier as the parameter AMT.
    public LocalizationText m_talentTierLimit = new();

    // The player's avatar, frame, token and pose.
    public LocalizationText m_avatarCouldNotBeAppliedText = new();
    public LocalizationText m_customizationOptionAlreadyAppliedText = new();
    public LocalizationText m_customizationOptionLockedText = new();
    public LocalizationText m_tokenPoseUnlockInstructionsText = new();

    // With the season as the parameter AMT.
    public LocalizationText m_avatarFrameExpirationText = new();

    [ReorderableListField] public List<RankToDescriptionTextEntry> m_rankDescText = [];

    public LocalizationText? GetRankDescriptionText(int rankFlagCount) =>
        m_rankDescText.Find(entry => entry?.m_rankFlagCount == rankFlagCount)?.m_text;

    public sealed class RankToDescriptionTextEntry
    {
        /// <summary>The hero's rank: one less than its stars.</summary>
        public int m_rankFlagCount;

        public LocalizationText? m_text;
    }
}
