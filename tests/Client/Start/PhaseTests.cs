namespace MORV.Tests;

public sealed class PhaseTests
{
    [Fact]
    public void A_phase_starts_only_when_it_is_ready_and_the_last_wish_before_leaving_counts()
    {
        using var game = new GameRig();
        var (first, passedOver, wanted, tooLate) = (game.Enter(new Phase()), new Phase(), new Phase { IsReady = false }, new Phase());
        var manager = GameManager.Instance;

        manager.SetNextPhase(passedOver);
        manager.SetNextPhase(wanted);
        game.RunUntil(() => manager.PhaseIsShuttingDown);
        manager.SetNextPhase(tooLate);
        game.App.Run(2);
        Assert.Equal((wanted, first, true, false),
            (manager.CurrentGamePhase, manager.PreviousGamePhase, LoadingScreen.IsShown, wanted.HasStarted));

        wanted.IsReady = true;
        game.App.Run(2);
        Assert.Equal((wanted, true, true), (manager.CurrentGamePhase, LoadingScreen.IsHidden, wanted.HasStarted));
    }

    private sealed class Phase : GamePhase
    {
        public override string Name => nameof(Phase);

        public bool IsReady { get; set; } = true;

        public bool HasStarted { get; private set; }

        public override bool Initialize() => IsReady;

        public override bool Start()
        {
            HasStarted = true;
            return false;
        }
    }
}
