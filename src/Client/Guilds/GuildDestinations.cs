using Platform.Guilds;

namespace MORV.Client;

/// <summary>The player's guild; for who is in none, those that could be joined.</summary>
[Opens(HomePhase.Destination.GuildsLandingMap, HomePhase.Destination.GuildGoals)]
internal sealed class GuildDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => UserManager.Instance.VerifyPlayerHandle(hasName =>
    {
        // Whoever clicks twice while the service thinks gets one screen.
        if (!hasName || GameManager.Instance.CurrentGamePhase is not HomePhase { WaitingForServiceToGoToDestination: false } home)
            return;
        home.WaitingForServiceToGoToDestination = true;
        var manager = MORVGuildManager.Instance;
        var hadGuild = manager.LocalGuildInfo is not null;
        manager.GetPlayerGuild((_, guild) =>
        {
            home.WaitingForServiceToGoToDestination = false;
            if (GameManager.Instance.CurrentGamePhase != home)
                return;
            if (manager.LocalGuildInfo is null)
            {
                GuildSearchUI.OpenUI();
                return;
            }
            if (!hadGuild && guild is { Recruiting: GuildRecruitmentStatus.INVITE })
                GuildToastUI.OpenUI(guild);
            HomePhase.MakeRoomForMap();
            GuildUI.OpenUI(info.TargetTID, info.DestinationStoreTID, info.FocusBundleSKU ?? "");
        });
    }, allowCancel: true);
}
