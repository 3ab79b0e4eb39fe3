namespace MORV.Shared;

// What is said of a hero's rank.
public sealed partial class LocSettings
{
    public List<RankToDescriptionTextEntry> m_rankDescText = [];

    public LocalizationText? GetRankDescriptionText(int rankFlagCount) =>
        m_rankDescText.Find(entry => entry.m_rankFlagCount == rankFlagCount)?.m_text;

    public sealed class RankToDescriptionTextEntry
    {
        /// <summary>The hero's rank: one less than its stars.</summary>
        public int m_rankFlagCount;

        public LocalizationText? m_text;
    }
}
