namespace MORV.Shared;

/// <summary>The player's guild.</summary>
public sealed partial class GameSession
{
    public GuildSettings GuildSettings => Settings<GuildSettings>(MORVConsts.GUILD_SETTINGS_TID);
    public ZigguratSettings ZigguratSettings => Settings<ZigguratSettings>(ZigguratSettings.DefaultTID);

    /// <summary>Changes nothing for a player who is in no guild.</summary>
    public void UpdateGuild(GuildModifications? mods)
    {
        if (Standing.PrivateGuildData is { } guild)
            mods?.GuildMods.ForEach(mod => mod?.Apply(guild));
    }
}
