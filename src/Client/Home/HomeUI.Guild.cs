using Platform.Guilds;

namespace MORV.Client;

// What the hub has to do with the player's guild.
public sealed partial class HomeUI
{
    private void ListenToGuild()
    {
        Listen(typeof(GuildManager), nameof(GuildManager.OnLocalGuildUpdated), RefreshUnlockableButtons);
        GuildManager.Instance.GetPlayerGuild();
    }

    /// <summary>
    /// A guild that asks before it opens may have let the player in meanwhile. Until the first answer nobody knows whether they were in it
    /// all along.
    /// </summary>
    private void CheckPrivateGuildAcceptStatus()
    {
        if (GuildManager.Instance is { IsInitialized: true, LocalGuildInfo: null })
            GuildManager.Instance.GetPlayerGuild((_, guild) => GuildToastUI.OpenUI(guild));
    }
}
