namespace MORV.Shared;

/// <summary>Rewards that depend on the rank. Ranks are grouped into classes, each with its own rewards.</summary>
[DataSheetObject(AllFields = true)]
public sealed class TournamentLeaderboardRewardData : AutoPropertyBase
{
    [ReorderableListField] public List<RewardClass> m_rewardClasses = [];
    [ReorderableListField] public List<RewardSet> m_rewardSets = [];

    /// <summary>Returns the rewards of the first class that includes the rank.</summary>
    /// <param name="index">The rank, starting with 0.</param>
    /// <returns>Null if no class includes it, or if there are no rewards at all.</returns>
    public List<SKUAmount>? GetRewardsForLeaderboardIndex(long index) => index >= 0 && m_rewardSets.Count > 0
        && m_rewardClasses.Find(candidate => candidate.IsValid && candidate.Contains(index)) is { } place
            ? [.. m_rewardSets.Where(set => set.MatchingRewardClasses.Contains(place.m_name)).SelectMany(set => set.Rewards)]
            : null;

    /// <summary>-1 if there are no classes.</summary>
    public int GetHighestRewardIndex() => m_rewardClasses.Max(place => place.m_leaderboardIndexRange?.Max) ?? -1;

    /// <summary>A range of ranks that includes both ends.</summary>
    public sealed class RewardClass : AutoPropertyBase
    {
        public string m_name = "";
        public Range? m_leaderboardIndexRange = new();

        public bool IsValid => m_name.Length > 0 && m_leaderboardIndexRange is not null;

        public bool Contains(long index) => m_leaderboardIndexRange!.Min <= index && index <= m_leaderboardIndexRange.Max;
    }

    /// <summary>The rewards for one or several classes.</summary>
    public sealed class RewardSet : AutoPropertyBase
    {
        [CompactListField] private readonly List<string> m_matchingRewardClasses = [];
        [ReorderableListField, CompactListField] private readonly List<SKUAmount> m_rewards = [];

        public IReadOnlyList<string> MatchingRewardClasses => m_matchingRewardClasses;
        public IReadOnlyList<SKUAmount> Rewards => m_rewards;

        [PublicAPI] public bool IsValid => m_matchingRewardClasses.Count > 0 && m_rewards.Count > 0;
    }
}
