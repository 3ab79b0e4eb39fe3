using System.Diagnostics;

namespace MORV.Tests;

/// <summary>
/// Measures a host's leaderboard and the season's after a day away. The attacks on the player are fought only when the player returns.
/// </summary>
public sealed class TournamentBenchmark : IBenchmark
{
    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var player = rig.NewPlayer();
        rig.Arrange(player, call =>
        {
            call.Transaction.MakeWorld();
            call.Session.FinishBoard("the-wandering-hills");
        });
        var host = player.Session.TournamentSaveData.GetHostInPhase(TournamentHostPhase.Available)!.HostTID;
        player.Ask<SetTournamentDefenseTeamResponse>(
            TOURNAMENT_SERVICE, "SetTournamentDefenseTeam", new SetTournamentDefenseTeamRequest(host, 0, [.. player.Session.BoardTeam]));

        // The first day includes the compilation of the code.
        foreach (var day in new[] { "first", "second" })
        {
            rig.Restart(() => rig.Clock.Advance(TimeSpan.FromDays(1)));
            rig.WarmUp();
            Print($"tournament-sit-down-{day}-day", player.Load);
            Print($"tournament-board-{day}-day", Look);
        }
        Figures.Print("tournament-board", Figures.Median(Look, rounds: 20), "ms");

        static void Print(string figure, Action work)
        {
            var time = Stopwatch.StartNew();
            work();
            Figures.Print(figure, time.ElapsedMilliseconds, "ms");
        }

        void Look() => player.Ask<GetTournamentLeaderboardResponse>(
            TOURNAMENT_SERVICE, "GetTournamentLeaderboard", new GetTournamentLeaderboardRequest(host));
    }
}
