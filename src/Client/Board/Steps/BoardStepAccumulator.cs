namespace MORV.Client;

/// <summary>The screen half of a <see cref="BoardAction"/>, which generates the steps that show it.</summary>
public interface IBoardActionOnScreen
{
    /// <returns>False to play nothing, not even the steps that were added.</returns>
    bool GenerateSteps(BoardStepAccumulator steps);
}

/// <summary>Collects the steps of one action.</summary>
public sealed class BoardStepAccumulator(BoardGameInstance game)
{
    private readonly List<BoardStep> m_steps = [];

    public BoardGameInstance Game => game;
    public BoardInstance Board => game.CurrentBoardInstance;
    public IReadOnlyList<BoardStep> Steps => m_steps;

    /// <returns>Always true, so that an action can return this call.</returns>
    public bool AddStep(params ReadOnlySpan<BoardStep> steps)
    {
        m_steps.AddRange(steps);
        return true;
    }

    /// <summary>Adds a step that calls the action and is over at once.</summary>
    public bool Do(Action action) => Await(complete =>
    {
        action();
        complete();
    });

    /// <summary>Adds a step that lasts until it is called back, for example when a screen closes or an answer arrives.</summary>
    public bool Await(Action<Action> begin) => AddStep(new AwaitStep(begin));

    private sealed class AwaitStep(Action<Action> begin) : CallbackStep
    {
        protected override void Begin(BoardGameInstance game, Action complete) => begin(complete);
    }
}
