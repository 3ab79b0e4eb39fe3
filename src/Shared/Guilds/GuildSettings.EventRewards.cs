namespace MORV.Shared;

// What the points of a guild's event bring, by the guild's level.
public sealed partial class GuildSettings
{
    /// <summary>The last record that there is.</summary>
    public GuildLevelInfo? GetGuildLevelInfo() => m_guildLevelInfos.FindLast(info => info is not null);

    public int GetGuildLevel() => GetGuildLevelInfo()?.m_guildLevel ?? 1;

    public int GetMaxGuildLevel() => m_guildLevelInfos.LastOrDefault()?.m_guildLevel ?? 1;

    public GuildLevelInfo? GetLevelInfo(int level) => m_guildLevelInfos.Find(info => info?.m_guildLevel == level);

    public int GetMaxScore() => m_guildEventRewardSlots.OfType<GuildEventRewardSlot>().Select(slot => slot.m_points).Append(0).Max();

    /// <summary>All that the score has reached, in one list.</summary>
    public ResultList GetRewardBaseOnScore(int score)
    {
        var (level, rewards) = (GetGuildLevel(), new ResultList());
        foreach (var slot in m_guildEventRewardSlots.OfType<GuildEventRewardSlot>().Where(slot => slot.m_points <= score))
            rewards.AddRange(slot.GetRewardForLevel(level)?.m_rewards ?? []);
        return rewards;
    }
}

public sealed class GuildLevelInfo
{
    public int m_guildLevel = 1;
}

/// <summary>What is reached with so many points.</summary>
public sealed class GuildEventRewardSlot
{
    /// <summary>By rising level.</summary>
    public List<GuildEventReward> m_possibleRewards = [];
    public int m_points;

    /// <returns>The one of the highest level that the guild has; null: it has none of them.</returns>
    public GuildEventReward? GetRewardForLevel(int level) =>
        m_possibleRewards.OfType<GuildEventReward>().TakeWhile(reward => reward.m_guildLevel <= level).LastOrDefault();
}

public sealed class GuildEventReward
{
    public ResultList m_rewards = [];
    public int m_guildLevel = 1;
}
