namespace MORV.Client;

/// <summary>Animates the player's XP bar to its current value. The next roll only has to wait if there is a new level to celebrate.</summary>
public sealed class PlayPlayerXPLevelChangeAnimsStep : BoardStep
{
    /// <summary>The minimum duration in seconds, so that the press that has sped up the movement doesn't also roll the dice.</summary>
    private const float SHORTEST = 0.25f;

    private State m_state;
    private double m_startedAt;

    /// <summary>For the developer console.</summary>
    public string StateName => $"{m_state}";

    private enum State { Init, WaitingForLevelChangeToComplete, Complete }

    public override void StartStep(BoardGameInstance game)
    {
        m_state = State.Init;
        m_startedAt = Clock.Now;
        var player = game.GameSession.UserSaveData;
        var gained = player.PlayerProgression.XP - player.DisplayedPlayerProgression.XP;
        if (game.Visual?.Token is not { } token || gained <= 0)
            return;
        SKUTravel.Queue(AccountingHelpers.PLAYER_XP_SKU, AccountingHelpers.PROGRESSION_ADVANCED, gained);
        SKUTravel.StartTravel(
            AccountingHelpers.PLAYER_XP_SKU, AccountingHelpers.PROGRESSION_ADVANCED, token.Top, Vector2.Zero, gained);
    }

    public override StepState UpdateStep(BoardGameInstance game)
    {
        if (m_state == State.Init && !PlayerPanel.Animating && UIManager.Instance.GetUI<ResourcesUI>()?.PlayerPanelIsVisible() == true)
        {
            m_state = State.WaitingForLevelChangeToComplete;
            PlayerPanel.TriggerXPLevelChangeAnims(() => m_state = State.Complete);
        }
        // If the bar is already moving, it will include the new XP by itself.
        if ((m_state != State.Init || PlayerPanel.Animating) && !PlayerPanel.IsLevelDue)
            m_state = State.Complete;
        if (m_state != State.Complete || Clock.Now < m_startedAt + SHORTEST)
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

/// <summary>
/// A place in the queue where new XP should be shown although more steps follow. If there is any,
/// <see cref="PlayPlayerXPLevelChangeAnimsStep"/> is played instead of this step.
/// </summary>
public sealed class PendingXPStep : BoardStep
{
    public override StepState UpdateStep(BoardGameInstance game) => StepState.Complete;
}

/// <summary>Waits until no XP bar is moving.</summary>
public sealed class WaitForPlayerPanelStep : BoardStep
{
    public override StepState UpdateStep(BoardGameInstance game) => PlayerPanel.Animating ? StepState.Processing : StepState.Complete;
}
