namespace MORV.Client;

public sealed partial class HeroFilterUI
{
    /// <summary>Who passes: one of the descriptors of each group, and recommended if that is asked.</summary>
    public sealed class HeroFilterInfo
    {
        /// <param name="tidGroups">An empty one asks for nothing. The lists are copied, so later choices don't change this filter.</param>
        public HeroFilterInfo(bool recommendedOnly, params IReadOnlyList<int>[] tidGroups)
        {
            RecommendedOnly = recommendedOnly;
            if (tidGroups.Length > 0)
                TIDGroups = [.. tidGroups.Where(group => group.Count > 0).Select(group => group.ToList())];
        }

        public bool RecommendedOnly { get; }

        /// <summary>Null: it was made without any.</summary>
        public List<List<int>>? TIDGroups { get; }

        public bool Keeps(CombatantTemplate hero, bool isRecommended) =>
            (isRecommended || !RecommendedOnly) && TIDGroups?.TrueForAll(group => hero.DescriptorTIDs.Any(group.Contains)) != false;
    }
}
