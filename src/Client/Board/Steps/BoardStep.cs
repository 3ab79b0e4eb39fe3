namespace MORV.Client;

public enum StepState { Processing, Complete }

/// <summary>One small event on the board that the player sees. The processor plays the steps one after the other.</summary>
public abstract class BoardStep
{
    /// <summary>Whether the step belongs to a movement, and is dropped if a blockade stops the token.</summary>
    public virtual bool ShouldBeRemovedByBlockades => false;

    public virtual void StartStep(BoardGameInstance game)
    {
    }

    public abstract StepState UpdateStep(BoardGameInstance game);

    /// <summary>Called when the step is over, and also if it's dropped before it has started.</summary>
    public virtual void CleanUpStep()
    {
    }
}

/// <summary>A step that starts something, and is over when it is called back.</summary>
public abstract class CallbackStep : BoardStep
{
    private bool m_isComplete;

    public sealed override void StartStep(BoardGameInstance game) => Begin(game, () => m_isComplete = true);

    public sealed override StepState UpdateStep(BoardGameInstance game) => m_isComplete ? StepState.Complete : StepState.Processing;

    protected abstract void Begin(BoardGameInstance game, Action complete);
}

/// <summary>A step that is implemented as a routine, and is over when the routine ends.</summary>
public abstract class RoutineStep : BoardStep
{
    private Routine? m_routine;

    public sealed override void StartStep(BoardGameInstance game) => m_routine = Runnable.Run(Play(game), GetType().Name);

    public sealed override StepState UpdateStep(BoardGameInstance game) =>
        m_routine is { IsDone: false } ? StepState.Processing : StepState.Complete;

    public sealed override void CleanUpStep() => m_routine?.Cancel();

    protected abstract IEnumerator Play(BoardGameInstance game);
}

public sealed class WaitStep(float seconds) : RoutineStep
{
    protected override IEnumerator Play(BoardGameInstance game)
    {
        yield return Wait.Seconds(seconds);
    }
}
