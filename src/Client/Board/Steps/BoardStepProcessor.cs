namespace MORV.Client;

/// <summary>Plays the steps that a board's rules queue, one at a time, so that dice, movement, rewards and cards stay in order.</summary>
public sealed class BoardStepProcessor(BoardGameInstance game) : IBoardStage
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(BoardStepProcessor));

    private readonly LinkedList<BoardStep> m_stepQueue = [];
    private BoardStep? m_currentStep;

    /// <summary>The progress that was last requested to be shown. It isn't requested again, so that a hidden bar can't block the board.</summary>
    private (int Level, int XP) m_shownProgress;

    /// <summary>Raised before the first step and after the last one. Each begin is followed by an end.</summary>
    public event Action? OnStepProcessingBegin, OnStepProcessingEnd;

    /// <summary>The visual that the steps animate. Null for a board without one; then the steps take no time.</summary>
    public BoardAppearanceVisual? Visual { get; set; }

    public bool IsProcessing { get; private set; }

    public BoardStep? CurrentStep => m_currentStep;

    /// <summary>Whether a movement is being played or queued, up to the landing.</summary>
    public bool IsMoving => IsProcessing
        && (ContainsStep<MovementStep>() || ContainsStep<InterruptPlayerMovementStep>() || ContainsStep<EndMovementStep>());

    /// <summary>Whether the token has stopped, and the service has confirmed its position.</summary>
    public bool MovementHasFinished => !ServiceManager.Instance.BlockingNetworkCommunicationsActive && !IsMoving;

    /// <summary>Whether any movement is queued. The current step doesn't count.</summary>
    public bool HasMovementSteps() => m_stepQueue.Any(step => step is MovementStep or InterruptPlayerMovementStep);

    public int GetStepCount() => m_stepQueue.Count + (m_currentStep is null ? 0 : 1);

    public bool ContainsStep<T>() where T : BoardStep => m_currentStep is T || m_stepQueue.Any(step => step is T);

    /// <summary>Returns the next step if it has this type, otherwise null.</summary>
    public T? Peek<T>() where T : BoardStep => m_stepQueue.First?.Value as T;

    /// <summary>Removes steps from the start of the queue as long as they match.</summary>
    /// <returns>The number of removed steps.</returns>
    public int DequeueMatchingSteps(Predicate<BoardStep> predicate)
    {
        var dropped = 0;
        for (; m_stepQueue.First?.Value is { } step && predicate(step); dropped++)
        {
            m_stepQueue.RemoveFirst();
            step.CleanUpStep();
        }

        return dropped;
    }

    [PublicAPI]
    public int DequeueStepsByType<T>() where T : BoardStep => DequeueMatchingSteps(step => step is T);

    public void QueueAction(BoardAction action)
    {
        if (OnScreen.Of<IBoardActionOnScreen>(action) is { } half)
            QueueAction(half);
        else
            sm_log.Warning($"No board step shows the action {action.GetType().Name}.");
    }

    /// <summary>Adds the action's steps to the end of the queue.</summary>
    public void QueueAction(IBoardActionOnScreen action)
    {
        var accumulator = new BoardStepAccumulator(game);
        if (!action.GenerateSteps(accumulator))
            return;
        foreach (var step in accumulator.Steps)
            m_stepQueue.AddLast(step);
        if (IsProcessing || m_stepQueue.Count == 0)
            return;
        IsProcessing = true;
        Visual?.Camera.LockCamera(true);
        OnStepProcessingBegin?.Invoke();
    }

    public int DropMoves()
    {
        var dropped = DequeueMatchingSteps(step => step.ShouldBeRemovedByBlockades);

        // The question further along the way is never reached. It has replaced the end of the movement, so restore that.
        if (m_stepQueue.First is { Value: InterruptPlayerMovementStep question } head)
            head.Value = new EndMovementStep(question.Walk);
        Visual?.ClearTileHighlights();
        return dropped;
    }

    /// <summary>Updates the current step. The next one starts in the frame after its end.</summary>
    public void Update()
    {
        var isNew = m_currentStep is null && m_stepQueue.Count > 0;
        if (isNew)
        {
            m_currentStep = m_stepQueue.First!.Value;
            m_stepQueue.RemoveFirst();
        }

        if (m_currentStep is { } step)
        {
            var state = Play(step, isNew);

            // The step has removed the board.
            if (m_currentStep != step)
                return;
            if (state == StepState.Complete)
            {
                m_currentStep = null;
                step.CleanUpStep();
            }
        }

        if (GetStepCount() > 0)
            return;
        if (TryTakeNewProgress())
            QueueAction(new PlayPlayerXPLevelChangeAnimsAction());
        else
            End();
    }

    public void ClearAllData()
    {
        List<BoardStep?> dropped = [m_currentStep, .. m_stepQueue];
        m_currentStep = null;
        m_stepQueue.Clear();
        dropped.ForEach(step => step?.CleanUpStep());
        End();
    }

    /// <summary>Returns whether the player's XP bar has to catch up, and is visible. Returns true only once for the same progress.</summary>
    private bool TryTakeNewProgress()
    {
        if (Visual is null)
            return false;

        var real = game.GameSession.UserSaveData.PlayerProgression;
        var shown = game.GameSession.UserSaveData.DisplayedPlayerProgression;
        if ((real.Level, real.XP) == (shown.Level, shown.XP) || (real.Level, real.XP) == m_shownProgress
            || UIManager.Instance.GetUI<ResourcesUI>()?.PlayerPanelIsVisible() != true)
            return false;
        m_shownProgress = (real.Level, real.XP);
        return true;
    }

    private StepState Play(BoardStep step, bool isNew)
    {
        try
        {
            if (isNew)
                step.StartStep(game);
            return step.UpdateStep(game);
        }
        catch (Exception fault)
        {
            sm_log.Error($"{step.GetType().Name} failed.", fault);
            return StepState.Complete;
        }
    }

    private void End()
    {
        if (!IsProcessing)
            return;
        IsProcessing = false;
        Visual?.Camera.LockCamera(false);
        OnStepProcessingEnd?.Invoke();
    }
}

/// <summary>Extends board games with access to what shows them.</summary>
public static class BoardGameOnScreen
{
    extension(BoardGameInstance game)
    {
        /// <summary>Null after the game has ended.</summary>
        public BoardStepProcessor? Processor => game.Stage as BoardStepProcessor;

        public bool IsProcessingSteps => game.Processor?.GetStepCount() > 0;

        public BoardAppearanceVisual? Visual => game.Processor?.Visual;

        /// <inheritdoc cref="BoardStepProcessor.Peek"/>
        [PublicAPI]
        public T? PeekStep<T>() where T : BoardStep => game.Processor?.Peek<T>();
    }
}
