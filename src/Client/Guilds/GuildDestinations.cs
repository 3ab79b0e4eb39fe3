using Platform.Guilds;

namespace MORV.Client;

/// <summary>The player's guild; for who is in none, those that could be joined.</summary>
[Opens(HomePhase.Destination.GuildsLandingMap, HomePhase.Destination.GuildGoals)]
internal sealed class GuildDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => UserManager.Instance.VerifyPlayerHandle(hasName =>
    {
        if (!hasName)
            return;
        var manager = MORVGuildManager.Instance;
        var hadGuild = manager.LocalGuildInfo is not null;
        manager.GetPlayerGuild((_, guild) =>
        {
            if (GameManager.Instance.CurrentGamePhase is not HomePhase)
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
