namespace MORV.Client;

/// <summary>Animates the player's XP bar to its current value, and celebrates new levels.</summary>
public sealed class PlayPlayerXPLevelChangeAnimsStep : BoardStep
{
    private State m_state;

    /// <summary>For the developer console.</summary>
    public string StateName => $"{m_state}";

    private enum State { Init, WaitingForLevelChangeToComplete, Complete }

    public override void StartStep(BoardGameInstance game) => m_state = State.Init;

    public override StepState UpdateStep(BoardGameInstance game)
    {
        if (m_state == State.Init && !PlayerPanel.Animating && UIManager.Instance.GetUI<ResourcesUI>()?.PlayerPanelIsVisible() == true)
        {
            m_state = State.WaitingForLevelChangeToComplete;
            PlayerPanel.TriggerXPLevelChangeAnims(() => m_state = State.Complete);
        }
        if (m_state != State.Complete)
            return StepState.Processing;

        // Goals were held back until the level had been shown.
        GoalToaster.Instance.TryPopToast();
        return StepState.Complete;
    }
}

public sealed class PlayPlayerXPLevelChangeAnimsAction : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new PlayPlayerXPLevelChangeAnimsStep());
}

/// <summary>Waits until no XP bar is moving.</summary>
public sealed class WaitForPlayerPanelStep : BoardStep
{
    public override StepState UpdateStep(BoardGameInstance game) => PlayerPanel.Animating ? StepState.Processing : StepState.Complete;
}
