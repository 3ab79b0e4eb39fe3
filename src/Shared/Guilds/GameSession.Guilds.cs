namespace MORV.Shared;

/// <summary>The player's guild.</summary>
public sealed partial class GameSession
{
    /// <summary>An answer has changed the guild's points or experience.</summary>
    public event Action? OnGuildUpdated;

    /// <summary>On the service: the player has bought so many gifts, of which all others in the guild get a share.</summary>
    public event Action<int>? OnGuildGift;

    public GuildSettings GuildSettings => Settings<GuildSettings>(MORVConsts.GUILD_SETTINGS_TID);
    public ZigguratSettings ZigguratSettings => Settings<ZigguratSettings>(ZigguratSettings.DefaultTID);

    /// <summary>Changes nothing for a player who is in no guild.</summary>
    public void UpdateGuild(GuildModifications? mods)
    {
        if (mods is not { GuildMods.Count: > 0 })
            return;
        if (Identity.PrivateGuildData is { } guild)
            mods.GuildMods.ForEach(mod => mod?.Apply(guild));
        Raise(OnGuildUpdated);
    }

    internal void GiveToGuild(int amount) => Raise(OnGuildGift, amount);
}
