namespace MORV.Client;

// In the tower, wounds last from one fight to the next, and a health flask heals them in between.
public partial class CharacterSelectionUI
{
    [FromLayout] private readonly SceneObject? m_towerConsumable;
    [FromLayout] private readonly CurrencyBalanceVisual? m_towerConsumableCurrencyVisual;
    [FromLayout] private readonly TooltipArea? m_towerConsumableTooltip;

    private CurrencyTemplate? m_healthFlaskCurrency;

    [FromLayout]
    public void OnTowerConsumableClicked()
    {
        var boardTID = (InitInfo.Owner as BoardEncounterOwner)?.BoardTID ?? tid.NULL;
        var team = InitInfo.PlayerTeam!.CombatantIDs;
        if (m_healthFlaskCurrency is { } flask && CurrencyHelpers.TestCanConsume(flask, boardTID))
            flask.ShowConsumePrompt(() => CurrencyHelpers.TryConsume(flask, boardTID, OnHealed, team), team);
    }

    private void ShowHealthFlask()
    {
        m_towerConsumable?.IsActive = Session.IsTowerMode;
        m_healthFlaskCurrency = Session.GetCurrencyTemplate(Session.TowerSettings.HealthFlaskSKU);
        m_towerConsumableTooltip?.Madlibs.AddArg("HEAL", m_healthFlaskCurrency?.HealPercent ?? 0);
        if (Session.IsTowerMode && m_healthFlaskCurrency is { } flask)
            m_towerConsumableCurrencyVisual?.Initialize(
                new CurrencyAmount(flask.ProductID, flask.ConsumeCost), showAmtOnly: false, colorize: true, BalanceDisplayType.On);
    }

    private void OnHealed()
    {
        if (m_initInfo is null)
            return;
        ResyncTeam();
        Refresh();
    }
}
