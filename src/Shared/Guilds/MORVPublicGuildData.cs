namespace MORV.Shared;

/// <summary>What anybody may know of a guild, beside its name and banner.</summary>
public sealed class MORVPublicGuildData
{
    /// <summary>Counted from 0.</summary>
    public int m_guildLevel;

    public int GuildLevelDisplay => m_guildLevel + 1;
}
