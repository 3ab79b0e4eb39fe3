namespace MORV.Shared;

/// <summary>The player's guild.</summary>
public sealed partial class GameSession
{
    /// <summary>Raised when a response has changed the guild's points or experience.</summary>
    public event Action? OnGuildUpdated;

    /// <summary>
    /// Raised on the service with the number of gifts that the player has bought. All other members of the guild get a share of each.
    /// </summary>
    public event Action<int>? OnGuildGift;

    public GuildSettings GuildSettings => Settings<GuildSettings>(MORVConsts.GUILD_SETTINGS_TID);
    public ZigguratSettings ZigguratSettings => Settings<ZigguratSettings>(ZigguratSettings.DefaultTID);

    /// <summary>Does nothing if the player has no guild.</summary>
    public void UpdateGuild(GuildModifications? mods)
    {
        if (mods is not { HasModifications: true })
            return;
        if (Identity.PrivateGuildData is { } guild)
            mods.ApplyModifications(guild);
        Raise(OnGuildUpdated);
    }

    internal void GiveToGuild(int amount) => Raise(OnGuildGift, amount);
}
