namespace MORV.Client;

/// <summary>Plays what the rules of a board queue, one step at a time, so that dice, walk, rewards and cards keep their order.</summary>
public sealed class BoardStepProcessor(BoardGameInstance game) : IBoardStage
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(BoardStepProcessor));

    private readonly LinkedList<BoardStep> m_stepQueue = [];
    private BoardStep? m_currentStep;

    /// <summary>The player's progress that was last asked to be shown. One that can't be shown doesn't hold the board up again.</summary>
    private (int Level, int XP) m_shownProgress;

    /// <summary>The two always come in pairs.</summary>
    public event Action? OnStepProcessingBegin, OnStepProcessingEnd;

    /// <summary>What the steps move. Null: a board without a look, whose steps take no time.</summary>
    public BoardAppearanceVisual? Visual { get; set; }

    public bool IsProcessing { get; private set; }

    public BoardStep? CurrentStep => m_currentStep;

    /// <summary>The step that is being played doesn't count.</summary>
    public bool HasMoves => m_stepQueue.Any(step => step is MovementStep or InterruptPlayerMovementStep);

    /// <summary>The token stands, and the service knows where.</summary>
    public bool MovementHasFinished =>
        !ServiceManager.Instance.BlockingNetworkCommunicationsActive
        && !(IsProcessing
            && (ContainsStep<MovementStep>() || ContainsStep<InterruptPlayerMovementStep>() || ContainsStep<EndMovementStep>()));

    /// <summary>The player has opened something, perhaps in the midst of a move: no card may come over or under it.</summary>
    private bool IsPaused => Visual is not null && UIManager.Instance.ModalOverlay is not null;

    public int GetStepCount() => m_stepQueue.Count + (m_currentStep is null ? 0 : 1);

    public bool ContainsStep<T>() where T : BoardStep => m_currentStep is T || m_stepQueue.Any(step => step is T);

    /// <summary>The next one, if it is of that class.</summary>
    public T? Peek<T>() where T : BoardStep => m_stepQueue.First?.Value as T;

    /// <summary>Drops steps from the head of the queue for as long as they match.</summary>
    /// <returns>How many.</returns>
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

    public int DequeueStepsByType<T>() where T : BoardStep => DequeueMatchingSteps(step => step is T);

    public void Queue(BoardAction action)
    {
        if (OnScreen.Of<IBoardActionOnScreen>(action) is { } half)
            Queue(half);
        else
            sm_log.Warning($"Nothing shows a {action.GetType().Name}.");
    }

    /// <summary>Its steps go behind all that are queued.</summary>
    public void Queue(IBoardActionOnScreen action)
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

        // A question further down the road is never reached, and it stood in for the landing.
        if (m_stepQueue.First is { Value: InterruptPlayerMovementStep question } head)
            head.Value = new EndMovementStep(question.Walk);
        Visual?.ClearTileHighlights();
        return dropped;
    }

    /// <summary>A step is started and updated in the same frame; the next one starts a frame later, or once nothing covers the board.</summary>
    public void Update()
    {
        var isNew = m_currentStep is null && m_stepQueue.Count > 0 && !IsPaused;
        if (isNew)
        {
            if (Peek<PendingXPStep>() is not null && PlayerProgressLags())
                m_stepQueue.First!.Value = new PlayPlayerXPLevelChangeAnimsStep();
            m_currentStep = m_stepQueue.First!.Value;
            m_stepQueue.RemoveFirst();
        }

        if (m_currentStep is { } step)
        {
            var state = Play(step, isNew);

            // It has taken the board off the table.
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
        if (PlayerProgressLags())
            Queue(new PlayPlayerXPLevelChangeAnimsAction());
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

    /// <summary>And there is a bar that can catch up.</summary>
    private bool PlayerProgressLags()
    {
        if (Visual is null)
            return false;

        var (real, shown) = (game.GameSession.UserSaveData.PlayerProgression, game.GameSession.UserSaveData.DisplayedPlayerProgression);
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

/// <summary>The way from a board game to what shows it.</summary>
public static class BoardGameOnScreen
{
    extension(BoardGameInstance game)
    {
        /// <summary>Null once the game has ended.</summary>
        public BoardStepProcessor? Processor => game.Stage as BoardStepProcessor;

        public BoardAppearanceVisual? Visual => game.Processor?.Visual;
    }
}
