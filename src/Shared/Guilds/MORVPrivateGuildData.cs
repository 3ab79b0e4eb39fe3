namespace MORV.Shared;

/// <summary>What only its members know of a guild.</summary>
public sealed class MORVPrivateGuildData
{
    /// <summary>What each member has contributed this week.</summary>
    public List<MORVGuildPlayerAmount> m_guildPointInfos = [];
    public ProgressionSaveData m_progress = new();
    public int m_activityPoints;

    /// <summary>In Unix seconds.</summary>
    public long m_nextActivityPointReset;
    public int m_guildChestPoints;
}

/// <summary>The points of one member.</summary>
public sealed record MORVGuildPlayerAmount(string PlayerID, int Amount);
