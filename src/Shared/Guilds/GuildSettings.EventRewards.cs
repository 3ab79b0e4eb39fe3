namespace MORV.Shared;

// The rewards for a guild's event points, which depend on the guild's level.
public sealed partial class GuildSettings
{
    /// <summary>Returns the last level info that isn't null.</summary>
    public GuildLevelInfo? GetGuildLevelInfo() => m_guildLevelInfos.FindLast(info => info is not null);

    public int GetGuildLevel() => GetGuildLevelInfo()?.m_guildLevel ?? 1;

    [PublicAPI]
    public int GetMaxGuildLevel() => m_guildLevelInfos.LastOrDefault()?.m_guildLevel ?? 1;

    [PublicAPI]
    public GuildLevelInfo? GetLevelInfo(int level) => m_guildLevelInfos.Find(info => info?.m_guildLevel == level);

    [PublicAPI]
    public int GetMaxScore() => m_guildEventRewardSlots.OfType<GuildEventRewardSlot>().Select(slot => slot.m_points).Append(0).Max();

    /// <summary>Returns the rewards of all slots that the score has reached, in one list.</summary>
    [PublicAPI]
    public ResultList GetRewardBaseOnScore(int score)
    {
        var level = GetGuildLevel();
        var rewards = new ResultList();
        foreach (var slot in m_guildEventRewardSlots.OfType<GuildEventRewardSlot>().Where(slot => slot.m_points <= score))
            rewards.AddRange(slot.GetRewardForLevel(level)?.m_rewards ?? []);
        return rewards;
    }
}

public sealed class GuildLevelInfo : AutoPropertyBase
{
    public int m_guildLevel = 1;
}

/// <summary>The rewards for reaching a number of points.</summary>
public sealed class GuildEventRewardSlot : AutoPropertyBase
{
    /// <summary>In ascending order of guild levels.</summary>
    public List<GuildEventReward> m_possibleRewards = [];
    public int m_points;

    /// <returns>The reward for the highest level that the guild has reached, or null if there is none.</returns>
    public GuildEventReward? GetRewardForLevel(int level) =>
        m_possibleRewards.OfType<GuildEventReward>().TakeWhile(reward => reward.m_guildLevel <= level).LastOrDefault();
}

public sealed class GuildEventReward : AutoPropertyBase
{
    public ResultList m_rewards = [];
    public int m_guildLevel = 1;
}
