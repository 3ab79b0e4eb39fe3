namespace MORV.Client;

/// <summary>The player's bar catches up with their renown. The next throw waits only for a new level, which is celebrated.</summary>
public sealed class PlayPlayerXPLevelChangeAnimsStep : BoardStep
{
    /// <summary>Seconds. Whoever has hurried the walk doesn't throw by the same press.</summary>
    private const float SHORTEST = 0.25f;

    private State m_state;
    private double m_startedAt;

    /// <summary>For the developer's console.</summary>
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
        // A bar that is still moving takes up the rest by itself.
        if ((m_state != State.Init || PlayerPanel.Animating) && !PlayerPanel.IsLevelDue)
            m_state = State.Complete;
        if (m_state != State.Complete || Clock.Now < m_startedAt + SHORTEST)
            return StepState.Processing;

        // Goals waited until the level had been shown.
        GoalToaster.Instance.TryPopToast();
        return StepState.Complete;
    }
}

public sealed class PlayPlayerXPLevelChangeAnimsAction : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new PlayPlayerXPLevelChangeAnimsStep());
}

/// <summary>
/// Where renown is to be seen although more steps follow. If some hasn't been shown, <see cref="PlayPlayerXPLevelChangeAnimsStep"/>
/// is played in its place.
/// </summary>
public sealed class PendingXPStep : BoardStep
{
    public override StepState UpdateStep(BoardGameInstance game) => StepState.Complete;
}

/// <summary>Waits until no panel fills its bar.</summary>
public sealed class WaitForPlayerPanelStep : BoardStep
{
    public override StepState UpdateStep(BoardGameInstance game) => PlayerPanel.Animating ? StepState.Processing : StepState.Complete;
}
