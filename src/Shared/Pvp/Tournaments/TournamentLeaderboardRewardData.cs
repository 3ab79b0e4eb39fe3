namespace MORV.Shared;

/// <summary>Rewards by place: classes of places, and what each class gets.</summary>
[DataSheetObject(AllFields = true)]
public sealed class TournamentLeaderboardRewardData : AutoPropertyBase
{
    [ReorderableListField] public List<RewardClass> m_rewardClasses = [];
    [ReorderableListField] public List<RewardSet> m_rewardSets = [];

    /// <summary>The first class that holds the place counts.</summary>
    /// <param name="index">The place, from 0.</param>
    /// <returns>Null: no class holds it.</returns>
    public List<SKUAmount>? GetRewardsForLeaderboardIndex(long index) =>
        m_rewardClasses.Find(candidate => candidate.IsValid && candidate.Contains(index)) is { } place
            ? [.. m_rewardSets.Where(set => set.m_matchingRewardClasses.Contains(place.m_name)).SelectMany(set => set.m_rewards)]
            : null;

    /// <summary>-1 without classes.</summary>
    public int GetHighestRewardIndex() => m_rewardClasses.Max(place => place.m_leaderboardIndexRange?.Max) ?? -1;

    /// <summary>Some places in a row. Both ends belong to it.</summary>
    public sealed class RewardClass : AutoPropertyBase
    {
        public string m_name = "";
        public Range? m_leaderboardIndexRange = new();

        public bool IsValid => m_name.Length > 0 && m_leaderboardIndexRange is not null;

        public bool Contains(long index) => m_leaderboardIndexRange!.Min <= index && index <= m_leaderboardIndexRange.Max;
    }

    /// <summary>What some of the classes get.</summary>
    public sealed class RewardSet : AutoPropertyBase
    {
        public List<string> m_matchingRewardClasses = [];
        [ReorderableListField] public List<SKUAmount> m_rewards = [];
    }
}
