namespace MORV.Shared;

/// <summary>What anybody may know of a guild, beside its name and banner.</summary>
public sealed class MORVPublicGuildData
{
    /// <summary>Counted from 0.</summary>
    public int m_guildLevel;

    public int GuildLevel
    {
        get => m_guildLevel;
        set
        {
            Modified |= value != m_guildLevel;
            m_guildLevel = value;
        }
    }

    [JsonIgnore] public bool Modified { get; private set; }

    public int GuildLevelDisplay => m_guildLevel + 1;

    /// <summary>0 without a table of levels. A level beyond its end counts as the last.</summary>
    public int GetMaximumMembers(GuildProgressionCostTemplate? levels) => levels?.GetCostForIndexOrLast(m_guildLevel)?.m_maxMembers ?? 0;

    /// <inheritdoc cref="GetMaximumMembers"/>
    public int GetActivityPointBankSize(GuildProgressionCostTemplate? levels) =>
        levels?.GetCostForIndexOrLast(m_guildLevel)?.m_activityPointBankSize ?? 0;
}
