using Platform.Guilds;

namespace MORV.Client;

// The parts of the hub that deal with the player's guild.
public sealed partial class HomeUI
{
    private void ListenToGuild()
    {
        Listen(typeof(GuildManager), nameof(GuildManager.OnLocalGuildUpdated), RefreshUnlockableButtons);
        GuildManager.Instance.GetPlayerGuild();
    }

    /// <summary>
    /// Checks whether a private guild has accepted the player's request to join meanwhile, and announces it. Skipped before the first
    /// response, because until then it isn't known whether the player was a member all along.
    /// </summary>
    private void CheckPrivateGuildAcceptStatus()
    {
        if (GuildManager.Instance is { IsInitialized: true, LocalGuildInfo: null })
            GuildManager.Instance.GetPlayerGuild((_, guild) => GuildToastUI.OpenUI(guild));
    }
}
