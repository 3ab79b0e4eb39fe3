namespace MORV.Client;

/// <summary>The dialog that names the price of resetting all of a hero's talents, and asks for confirmation.</summary>
public sealed class ResetTalentsUI : Component
{
    [FromLayout] private readonly Label m_body = null!;
    [FromLayout] private readonly SceneObject m_resetButtonAnchor = null!, m_freeResetButtonAnchor = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_resetCostVisual = null!;

    private readonly TieredSpenderVFXNotifier m_notifier = new();
    private CombatantSaveData? m_combatant;
    private Action? m_onClose;

    private static CurrencyAmount? ResetCost => Session.GameSettings.TalentsResetCost;

    public static ResetTalentsUI? OpenUI(CombatantSaveData hero, Action? onClose)
    {
        var screen = GameManager.ShuttingDown ? null : UIManager.OpenTracked<ResetTalentsUI>(MORVUISettings.Instance.ResetTalentsUITID);
        screen?.Initialize(hero, onClose);
        return screen;
    }

    /// <summary>Opens the dialog again when the player comes back from the shop.</summary>
    public static void ShopOpenUI(object? data)
    {
        if (data is UIData { Combatant: var hero, OnClose: var onClose })
            OpenUI(hero, onClose);
    }

    public void Initialize(CombatantSaveData hero, Action? onClose)
    {
        m_combatant = hero;
        m_onClose = onClose;
        m_body.SetText("LINING_RESET_BODY", MadlibBlock.With("NAME", hero.GetTemplate(Session.Loader)?.GetAvatarDisplayName()));
        m_resetCostVisual.Initialize(ResetCost);
        m_resetButtonAnchor.IsActive = ResetCost?.Amount != 0;
        m_freeResetButtonAnchor.IsActive = ResetCost?.Amount == 0;
    }

    public void CloseUI()
    {
        if (GameManager.ShuttingDown)
            return;
        var onClose = m_onClose;
        m_onClose = null;
        onClose?.Invoke();
        UIManager.CloseUI(this);
    }

    [FromLayout]
    public void OnResetButtonClicked()
    {
        if (m_combatant is not { } hero || ResetCost is not { } cost)
            return;

        // If the reset is free, it doesn't matter whether the player has ever had the currency.
        if (cost.Amount == 0 || Session.CanSpendAmount(cost.ID, cost.Amount))
        {
            TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
            PlayerDataManager.Instance.ResetTalents(hero.InventoryID, _ => OnReset(), new AlwaysReloadNetworkErrorHandler(OnResetButtonClicked));
            return;
        }
        NotEnoughCurrencyUI.OpenUI(cost.ID, new ShopUI.ShopCloseInfo(ShopOpenUI, new UIData(hero, m_onClose)));
        CloseUI();
    }

    [FromLayout]
    public void OnCloseButtonClicked() => CloseUI();

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnDeactivated() => TieredSpenderVFXNotifier.Deinitialize(m_notifier);

    private void OnReset()
    {
        AudioManager.PlaySound("unfold");
        CloseUI();
    }

    /// <summary>The dialog's arguments, which the shop hands back when it closes.</summary>
    public sealed record UIData(CombatantSaveData Combatant, Action? OnClose);
}
