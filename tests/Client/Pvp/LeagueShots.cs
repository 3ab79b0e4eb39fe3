namespace MORV.Tests;

/// <summary>A player who has fought a little in the league.</summary>
internal class LeagueShot : IShot
{
    public virtual void Show(GameRig game)
    {
        Open(game);
        game.App.Run(2);
    }

    internal static void Open(GameRig game, string league = "chair", long points = 1240)
    {
        _ = new Traveller(game, boardsDone: 5);
        game.Arrange(call =>
        {
            var player = LeaguePlayer.Enter(call);
            player.Join();
            new LeagueConsoleCalls(call).CSRSetPvPLeague(new(TestContent.Id($"leagues/{league}")));
            new LeagueConsoleCalls(call).CSRSetPvPRankPoints(new(points));
            call.Session.CombatantSaveData.StrongestTeamPower = 5640;
        });
        HomePhase.GoToDestination(HomePhase.Destination.PvP);
        game.Rest();
    }
}

internal sealed class LeagueRankingShot : LeagueShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Advance(TimeSpan.FromDays(3));
        game.Click("PvPUI/m_leaderboardButton");
        game.App.Run(2);
    }
}

internal sealed class AllLeaguesShot : LeagueShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.App.Run(1);
        game.Click("PvPUI/m_leaderboardButton");
        game.Click("PvPLeaderboardUI/leagues");
        game.App.Run(1);
    }
}

internal sealed class LeagueInfoShot : LeagueShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("PvPUI/info");
    }
}

internal sealed class LeagueTeamShot : LeagueShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("opponent2/m_fight");
        game.App.Run(1);
    }
}

/// <summary>The summary of a won fight, with the points for it.</summary>
internal sealed class LeagueVictoryShot : LeagueShot
{
    public override void Show(GameRig game)
    {
        var player = new Traveller(game, boardsDone: 5);
        game.Arrange(call => call.Session.TeamsSaveData.SetPvPTeam(call.Session.BoardTeam));
        HomePhase.GoToDestination(HomePhase.Destination.PvP);
        game.Rest();
        game.Click("opponent1/m_fight", "CharacterSelectionUI/m_fight");
        player.PlayUntil<CombatSummaryUI>();
        game.App.Run(3);
    }
}

/// <summary>An opponent's card, with the opponent's league.</summary>
internal sealed class RivalShot : LeagueShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.App.Run(2);
        game.Click("opponent2/inspect");
        game.App.Run(1);
    }
}

/// <summary>A fight that was interrupted and then given up.</summary>
internal sealed class LeagueGivenUpShot : LeagueShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        var setUp = CombatPhaseInitInfo.CreatePvPInitInfo(
            game.Session, game.Session.LoadLeagueTemplate(), game.Session.PvPSaveData.GetOpponentDefenseTeam(0), 0, game.Session.BoardTeam);
        var points = game.Session.Loader.Require<PvPDescriptorTemplate>(game.Session.PvPSettings.EloDescriptorTID);
        HomePhase.GoToDestination(new PvPDefeatDestinationInfo(setUp, [points.CreateDisplayInfo(-14, -14, 1226)]));
        game.App.Run(3);
    }
}
