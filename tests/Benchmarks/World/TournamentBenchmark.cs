using System.Diagnostics;

namespace MORV.Tests;

/// <summary>A host's board and the season's after a day away: the first call also fights the attacks on the player.</summary>
public sealed class TournamentBenchmark : IBenchmark
{
    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var player = rig.NewPlayer();
        rig.Arrange(player, call =>
        {
            var board = call.Session.Loader.Require<BoardTemplate>(TestContent.Id("boards/the-wandering-hills"));
            call.Session.AddBoardState(new() { m_boardTID = board.TID, m_storyStepIndex = board.StoryStepCount });
        });
        int host = player.Session.TournamentSaveData.GetHostInPhase(TournamentHostPhase.Available)!.HostTID;
        player.Ask<SetTournamentDefenseTeamResponse>(
            TOURNAMENT_SERVICE, "SetTournamentDefenseTeam", new SetTournamentDefenseTeamRequest(host, 0, [.. player.Session.BoardTeam]));

        // On the first day the inhabitants' powers are worked out, and the code is compiled.
        foreach (string day in new[] { "first", "second" })
        {
            rig.Clock.Advance(TimeSpan.FromDays(1));
            var look = Stopwatch.StartNew();
            Look();
            Figures.Print($"tournament-board-{day}-day", look.ElapsedMilliseconds, "ms");
        }
        Figures.Print("tournament-board", Figures.Median(Look, rounds: 20), "ms");

        void Look() => player.Ask<GetTournamentLeaderboardResponse>(
            TOURNAMENT_SERVICE, "GetTournamentLeaderboard", new GetTournamentLeaderboardRequest(host));
    }
}
