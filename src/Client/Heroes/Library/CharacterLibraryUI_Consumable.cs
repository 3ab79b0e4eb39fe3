namespace MORV.Client;

/// <summary>The library during a climb of the tower. It also shows the flask that heals the heroes.</summary>
public sealed class CharacterLibraryUI_Consumable : CharacterLibraryUI
{
    [FromLayout] private readonly CurrencyBalanceVisual? m_towerConsumableCurrencyVisual;
    [FromLayout] private readonly ButtonObjects? m_consumableButtonObjects;

    private CurrencyTemplate? m_healthFlaskCurrency;

    private static BoardInstance? CurrentBoard => (GameManager.Instance.CurrentGamePhase as BoardGamePhase)?.BoardGame?.CurrentBoardInstance;

    public void RefreshConsumables()
    {
        if (m_healthFlaskCurrency is not { } flask)
            return;
        m_towerConsumableCurrencyVisual?.Initialize(
            new CurrencyAmount(flask.ProductID, flask.ConsumeCost), showAmtOnly: false, colorize: true, BalanceDisplayType.On);
        m_consumableButtonObjects?.SetInteractable(flask.CanConsume(new EventParticipant(Session)) == PlayerDataResponseStatus.None);
    }

    /// <summary>Also called if the button is disabled, and then says why.</summary>
    public void OnUseTowerConsumableClicked()
    {
        if (CurrentBoard is { } board && m_healthFlaskCurrency is { } flask && CurrencyHelpers.TestCanConsume(flask, board.Template.TID))
            flask.ShowConsumePrompt(OnConsumeConfirmed, BoardHUDUI.Current?.PendingTeam);
    }

    public void OnConsumeConfirmed()
    {
        if (CurrentBoard is { } board && m_healthFlaskCurrency is { } flask)
            CurrencyHelpers.TryConsume(flask, board.Template.TID, Refresh, BoardHUDUI.Current?.PendingTeam);
    }

    protected override void Initialize(string? focusCombatantInvId, Action? onClose, int gameModeTID)
    {
        m_consumableButtonObjects?.Initialize(interactable: OnUseTowerConsumableClicked, nonInteractable: OnUseTowerConsumableClicked);
        base.Initialize(focusCombatantInvId, onClose, gameModeTID);
        m_healthFlaskCurrency = Session.GetCurrencyTemplate(Session.TowerSettings.HealthFlaskSKU);
        RefreshConsumables();
    }

    protected override void Refresh()
    {
        base.Refresh();
        RefreshConsumables();
    }

    protected override void OnCurrencyCacheUpdated()
    {
        base.OnCurrencyCacheUpdated();
        RefreshConsumables();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_healthFlaskCurrency = null;
    }
}
