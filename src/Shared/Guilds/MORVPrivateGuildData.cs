namespace MORV.Shared;

/// <summary>The data of a guild that only its members can see.</summary>
public sealed class MORVPrivateGuildData
{
    /// <summary>What each member has contributed this week.</summary>
    public List<MORVGuildPlayerAmount> m_guildPointInfos = [];
    private readonly ProgressionSaveData m_progress = new();
    public int m_activityPoints;

    /// <summary>In Unix seconds.</summary>
    public long m_nextActivityPointReset;
    public int m_guildChestPoints;

    public IReadOnlyList<MORVGuildPlayerAmount> GuildPointInfos => m_guildPointInfos;
    public ProgressionSaveData Progress => m_progress;
    public int ActivityPoints => m_activityPoints;
    public int GuildChestPoints => m_guildChestPoints;

    public DateTime NextActivityPointReset
    {
        get => TimeHelpers.DateTimeForUnixSeconds(m_nextActivityPointReset);
        set => m_nextActivityPointReset = value.ToUnixSeconds();
    }

    [PublicAPI]
    public void SetActivityPointsBalance(int value) => m_activityPoints = value;

    [PublicAPI]
    public void SetChestPointsBalance(int value) => m_guildChestPoints = value;

    /// <summary>Null resets the progress.</summary>
    public void SetProgress(ProgressionSaveData? progress) => m_progress.CopyFrom(progress);

    /// <summary>Creates the modification for an amount of experience, including any new level.</summary>
    public GuildModification_AddXP MakeXP(GuildProgressionCostTemplate? levels, int amount)
    {
        var xp = int.CreateSaturating((long)m_progress.m_xp + amount);
        var level = Math.Max(m_progress.m_level, levels?.GetProgressionIndexForXPValue(xp) ?? 0);
        return new(m_progress.m_xp, xp, new ProgressionSaveData { m_xp = xp, m_level = level });
    }

    /// <summary>Creates the modification for an amount of activity points. The guild can't keep more points than its level allows.</summary>
    public GuildModification_AddActivityPoint MakeActivityPoints(GuildProgressionCostTemplate? levels, int amount)
    {
        var bankSize = levels?.GetCostForIndexOrLast(m_progress.m_level)?.ActivityPointBankSize ?? int.MaxValue;
        return new(m_activityPoints, m_activityPoints + Math.Clamp(bankSize - m_activityPoints, 0, amount));
    }

    public GuildModification_AddChestPoint MakeChestPoints(int amount) =>
        new(m_guildChestPoints, int.CreateSaturating((long)m_guildChestPoints + amount));

    /// <summary>Adds to the member's contribution for this week.</summary>
    public void AddContribution(string playerID, int points)
    {
        var place = m_guildPointInfos.FindIndex(info => info.PlayerID == playerID);
        if (place < 0)
            m_guildPointInfos.Add(new(playerID, points));
        else
            m_guildPointInfos[place] = new(playerID, int.CreateSaturating((long)m_guildPointInfos[place].Amount + points));
    }
}

/// <summary>The points of one member.</summary>
public sealed record MORVGuildPlayerAmount(string PlayerID = "", int Amount = 0);
