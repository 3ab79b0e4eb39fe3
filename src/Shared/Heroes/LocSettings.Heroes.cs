namespace MORV.Shared;

// Texts about a hero's rank and talents, and about the customization of profile and token.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_increaseRank = new();
    private readonly LocalizationText m_talentTreeLocked = new();
    private readonly LocalizationText m_talentNodeLocked = new();
    private readonly LocalizationText m_noTalentsToReset = new();
    private readonly LocalizationText m_failedTalentRankRequirement = new();

    // With the tier as the parameter AMT.
    private readonly LocalizationText m_talentTierLimit = new();

    // The player's avatar, frame, token and pose.
    private readonly LocalizationText m_avatarCouldNotBeAppliedText = new();
    private readonly LocalizationText m_customizationOptionAlreadyAppliedText = new();
    private readonly LocalizationText m_customizationOptionLockedText = new();
    private readonly LocalizationText m_tokenPoseUnlockInstructionsText = new();

    // With the season as the parameter AMT.
    private readonly LocalizationText m_avatarFrameExpirationText = new();

    [ReorderableListField] private readonly List<RankToDescriptionTextEntry> m_rankDescText = [];

    public LocalizationText IncreaseRank => m_increaseRank;
    public LocalizationText TalentTreeLocked => m_talentTreeLocked;
    public LocalizationText TalentNodeLocked => m_talentNodeLocked;
    public LocalizationText NoTalentsToReset => m_noTalentsToReset;
    public LocalizationText FailedTalentRankRequirement => m_failedTalentRankRequirement;
    public LocalizationText TalentTierLimit => m_talentTierLimit;
    public LocalizationText AvatarCouldNotBeAppliedText => m_avatarCouldNotBeAppliedText;
    public LocalizationText CustomizationOptionAlreadyAppliedText => m_customizationOptionAlreadyAppliedText;
    public LocalizationText CustomizationOptionLockedText => m_customizationOptionLockedText;
    public LocalizationText TokenPoseUnlockInstructionsText => m_tokenPoseUnlockInstructionsText;
    public LocalizationText AvatarFrameExpirationText => m_avatarFrameExpirationText;

    public LocalizationText? GetRankDescriptionText(int rankFlagCount) =>
        m_rankDescText.Find(entry => entry?.RankFlagCount == rankFlagCount)?.Text;

    public sealed class RankToDescriptionTextEntry : AutoPropertyBase
    {
        /// <summary>The hero's rank: one less than its stars.</summary>
        private readonly int m_rankFlagCount;

        private readonly LocalizationText? m_text;

        public int RankFlagCount => m_rankFlagCount;
        public LocalizationText? Text => m_text;
    }
}
