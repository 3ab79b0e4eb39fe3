namespace MORV.Client;

public enum StepState { Processing, Complete }

/// <summary>One small thing that the player sees happen on the board. The processor plays them one after another.</summary>
public abstract class BoardStep
{
    /// <summary>It is part of a walk that a gate cuts short.</summary>
    public virtual bool ShouldBeRemovedByBlockades => false;

    public virtual void StartStep(BoardGameInstance game)
    {
    }

    public abstract StepState UpdateStep(BoardGameInstance game);

    /// <summary>Also called for a step that is dropped before it started.</summary>
    public virtual void CleanUpStep()
    {
    }
}

/// <summary>A step that sets something going, and is over when that calls back.</summary>
public abstract class CallbackStep : BoardStep
{
    private bool m_isComplete;

    public sealed override void StartStep(BoardGameInstance game) => Begin(game, () => m_isComplete = true);

    public sealed override StepState UpdateStep(BoardGameInstance game) => m_isComplete ? StepState.Complete : StepState.Processing;

    protected abstract void Begin(BoardGameInstance game, Action complete);
}

/// <summary>A step that is written as a routine, and is over when that ends.</summary>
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
