namespace MORV.Shared;

/// <summary>The data of a guild that everybody can see, in addition to its name and banner.</summary>
public sealed class MORVPublicGuildData
{
    /// <summary>Zero-based.</summary>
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

    /// <summary>0 if there is no table of levels. Levels beyond the last one are treated like the last.</summary>
    public int GetMaximumMembers(GuildProgressionCostTemplate? levels) => levels?.GetCostForIndexOrLast(m_guildLevel)?.MaxMembers ?? 0;

    /// <inheritdoc cref="GetMaximumMembers"/>
    public int GetActivityPointBankSize(GuildProgressionCostTemplate? levels) =>
        levels?.GetCostForIndexOrLast(m_guildLevel)?.ActivityPointBankSize ?? 0;
}
