using Platform.Guilds;

namespace MORV.Client;

/// <summary>
/// The player's guild; for who is in none, those that could be joined. It shows at once what the game knows, and only then asks the service:
/// if the page came up later, it would swallow whatever the player has pressed meanwhile.
/// </summary>
[Opens(HomePhase.Destination.GuildsLandingMap, HomePhase.Destination.GuildGoals)]
internal sealed class GuildDestination : IHomeDestination
{
    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    public void Open(HomePhaseDestinationInfo info) => UserManager.Instance.VerifyPlayerHandle(hasName =>
    {
        // Whoever clicks twice while the service thinks gets one screen.
        if (!hasName || GameManager.Instance.CurrentGamePhase is not HomePhase { WaitingForServiceToGoToDestination: false } home)
            return;
        if (Manager.IsInitialized)
        {
            Show(info);
            return;
        }

        // The player's data has only just come.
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

    /// <summary>A guild that asks before it opens may have let the player in since the game last heard of it.</summary>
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
