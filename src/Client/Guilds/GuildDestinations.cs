using Platform.Guilds;

namespace MORV.Client;

/// <summary>The hub destination for the player's guild or, if they are in none, for the guilds that they could join.</summary>
[Opens(HomePhase.Destination.GuildsLandingMap, HomePhase.Destination.GuildGoals)]
internal sealed class GuildDestination : IHomeDestination
{
    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    /// <summary>Asks the service first, because a guild may have admitted the player meanwhile.</summary>
    public void Open(HomePhaseDestinationInfo info)
    {
        // If the player clicks twice while the service is busy, only one screen must open.
        if (GameManager.Instance.CurrentGamePhase is not HomePhase { WaitingForServiceToGoToDestination: false } home)
            return;
        home.WaitingForServiceToGoToDestination = true;
        UserManager.Instance.VerifyPlayerHandle(hasName =>
        {
            if (hasName)
                AskForGuild(home, info);
            else
                home.WaitingForServiceToGoToDestination = false;
        }, allowCancel: true);
    }

    private static void AskForGuild(HomePhase home, HomePhaseDestinationInfo info)
    {
        var hadNoGuild = Manager is { IsInitialized: true, LocalGuildInfo: null };
        Manager.GetPlayerGuild((_, _) =>
        {
            home.WaitingForServiceToGoToDestination = false;

            // Meanwhile the player may have opened another map, and there is only room for one.
            if (GameManager.Instance.CurrentGamePhase == home && !UIManager.Instance.IsOpen<IHomeMap>())
                Show(info, hadNoGuild);
        });
    }

    private static void Show(HomePhaseDestinationInfo info, bool hadNoGuild)
    {
        if (Manager.LocalGuildInfo is not { } guild)
        {
            GuildSearchUI.OpenUI();
            return;
        }
        if (hadNoGuild && guild.Recruiting == GuildRecruitmentStatus.INVITE)
            GuildToastUI.OpenUI(guild);
        HomePhase.MakeRoomForMap();
        GuildUI.OpenUI(info.TargetTID, info.DestinationStoreTID, info.FocusBundleSKU ?? "");
    }
}
