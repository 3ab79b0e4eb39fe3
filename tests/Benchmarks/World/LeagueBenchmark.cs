namespace MORV.Tests;

/// <summary>Measures the leaderboard of a league after three days away: fifty ranked places with their teams.</summary>
public sealed class LeagueBenchmark : IBenchmark
{
    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var player = rig.NewPlayer();
        rig.Arrange(player, call =>
        {
            call.Session.FinishBoard("low-tide");
        });
        player.Ask<GetNewPvpOpponentsResponseMessage>(PVP_API, "GetNewPvPOpponents", new GetNewPvPOpponentsRequestMessage(null));

        rig.Clock.Advance(TimeSpan.FromDays(3));
        Figures.Print("league-board", Figures.Median(
            () => player.Ask<GetPvPLeaderboardResponseMessage>(PVP_API, "GetLeaderboard"), rounds: 20), "ms");
    }
}
