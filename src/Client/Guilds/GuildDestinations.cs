using Platform.Guilds;

namespace MORV.Client;

/// <summary>
/// The hub destination for the player's guild or, if they are in none, for the guilds that they could join. It opens at once with what the
/// game knows, and asks the service afterwards. If the screen opened later, it would intercept whatever the player has clicked meanwhile.
/// </summary>
[Opens(HomePhase.Destination.GuildsLandingMap, HomePhase.Destination.GuildGoals)]
internal sealed class GuildDestination : IHomeDestination
{
    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    public void Open(HomePhaseDestinationInfo info) => UserManager.Instance.VerifyPlayerHandle(hasName =>
    {
        // If the player clicks twice while the service is busy, only one screen must open.
        if (!hasName || GameManager.Instance.CurrentGamePhase is not HomePhase { WaitingForServiceToGoToDestination: false } home)
            return;
        if (Manager.IsInitialized)
        {
            Show(info);
            return;
        }

        // The player's data has only just been loaded, so the guild isn't known yet.
        home.WaitingForServiceToGoToDestination = true;
        Manager.GetPlayerGuild((_, _) =>
        {
            home.WaitingForServiceToGoToDestination = false;
            if (GameManager.Instance.CurrentGamePhase == home)
                Show(info);
        });
    }, allowCancel: true);

    private static void Show(HomePhaseDestinationInfo info)
    {
        if (Manager.LocalGuildInfo is null)
        {
            GuildSearchUI.OpenUI();
            Manager.GetPlayerGuild((_, guild) => GoToNewGuild(guild, info));
            return;
        }
        HomePhase.MakeRoomForMap();
        GuildUI.OpenUI(info.TargetTID, info.DestinationStoreTID, info.FocusBundleSKU ?? "");
    }

    /// <summary>Goes to a guild that has accepted the player's application since the game last asked.</summary>
    private static void GoToNewGuild(GuildInfo? guild, HomePhaseDestinationInfo info)
    {
        if (guild is null || GameManager.Instance.CurrentGamePhase is not HomePhase)
            return;
        if (guild.Recruiting == GuildRecruitmentStatus.INVITE)
            GuildToastUI.OpenUI(guild);
        if (UIManager.Instance.IsOpen<GuildSearchUI>())
            HomePhase.GoToDestination(info);
    }
}
