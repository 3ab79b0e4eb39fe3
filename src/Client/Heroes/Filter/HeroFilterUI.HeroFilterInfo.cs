namespace MORV.Client;

public sealed partial class HeroFilterUI
{
    /// <summary>The filter for a list of heroes. They need a descriptor from each group, and may also have to be recommended.</summary>
    public sealed class HeroFilterInfo
    {
        /// <param name="tidGroups">Empty groups are ignored. The lists aren't copied, so the caller must not change them afterwards.</param>
        public HeroFilterInfo(bool recommendedOnly, params List<int>[] tidGroups)
        {
            RecommendedOnly = recommendedOnly;
            if (tidGroups.Length > 0)
                TIDGroups = [.. tidGroups.Where(group => group.Count > 0)];
        }

        public bool RecommendedOnly { get; }

        /// <summary>Null if the filter was created without any groups.</summary>
        public List<List<int>>? TIDGroups { get; }

        public bool Keeps(CombatantTemplate hero, bool isRecommended) =>
            (isRecommended || !RecommendedOnly) && TIDGroups?.TrueForAll(group => hero.DescriptorTIDs.Any(group.Contains)) != false;
    }
}
