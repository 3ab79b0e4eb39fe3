namespace MORV.Client;

/// <summary>Waits until the board is set up and visible.</summary>
public class WaitForBoardInitAction : OverlayAction
{
    /// <summary>Whether to wait until nothing is moving on the board, too.</summary>
    private readonly bool m_waitForEmptyProcessorQueue;

    protected override bool ShowsOverlay => false;

    protected static bool IsBoardReady => BoardPhase is { Initialized: true } && (Camera.Main is not null || PausingUI.IsPaused);

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(IsGameManagerUsable, out failReason);

    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(
        IsBoardReady && (!m_waitForEmptyProcessorQueue || BoardPhase?.BoardGame?.Processor?.GetStepCount() == 0));
}

public sealed class WaitForBoardInitOverlayAction : WaitForBoardInitAction
{
    protected override bool ShowsOverlay => true;
}

/// <summary>Waits until a turn has begun or ended.</summary>
public sealed class WaitForCurrentTurnAction : OverlayAction
{
    private readonly bool m_waitForNull = true;
    private readonly bool m_showOverlay = true;

    protected override bool ShowsOverlay => m_showOverlay;

    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(
        BoardPhase?.BoardGame?.CurrentBoardInstance.BoardTemplateTID is { } boardTID and not tid.NULL
        && Session.GetBoardState(boardTID) is { } state && state.CurrentTurn is null == m_waitForNull);
}

/// <summary>Waits until dice have been rolled and have come to rest.</summary>
public sealed class WaitForDiceRollShownAction : OverlayAction
{
    private readonly bool m_showOverlay = true;
    [NonSerialized] private bool m_rollHasBegun;

    protected override bool ShowsOverlay => m_showOverlay;

    private static DiceVisualization? Roll => DiceVisualizationManager.HasInstance ? DiceVisualizationManager.Instance.PrimaryVisualization : null;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(IsGameManagerUsable, out failReason);

    public override ActionResult CheckResult(EventParticipant participant)
    {
        m_rollHasBegun |= DiceVisualizationManager.HasInstance && Roll is not { DiceAreMoving: false };
        return SucceededWhen(m_rollHasBegun && Roll is { DiceAreMoving: false });
    }

    public override void CleanUp(EventParticipant participant)
    {
        m_rollHasBegun = false;
        base.CleanUp(participant);
    }
}

/// <summary>Waits until the token has stopped moving.</summary>
public sealed class WaitForMovementEndOverlayAction : OverlayAction
{
    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(GetBoard()?.Processor is { MovementHasFinished: true });

    public static BoardGameInstance? GetBoard() => BoardPhase?.BoardGame;
}

/// <summary>Waits until no tile is dropping into place or turning over.</summary>
public sealed class WaitForStaggeredTileAnimationAction : WaitForBoardInitAction
{
    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(
        IsBoardReady && BoardPhase?.BoardGame is { Processor: { } processor, CurrentBoardInstance.IsBoardLayoutChanging: false }
        && !processor.ContainsStep<StaggeredInitTilesStep>());
}
