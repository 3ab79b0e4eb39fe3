namespace MORV.Client;

/// <summary>Asks before all of a hero's talents are unpicked, and names the price.</summary>
public sealed class ResetTalentsUI : Component
{
    private readonly Label m_body = null!;
    private readonly CurrencyButtonObjects m_resetButton = null!;

    private string m_inventoryID = "";

    /// <summary>Null: it is free.</summary>
    private static CurrencyAmount? ResetCost => GameManager.Session.GameSettings.m_talentsResetCost is { Amount: > 0 } cost ? cost : null;

    public static void OpenUI(CombatantSaveData hero) =>
        UIManager.OpenTracked<ResetTalentsUI>(MORVUISettings.Instance.m_resetTalentsUITID)?.Initialize(hero);

    protected override void OnCreated() => m_resetButton.Initialize(interactable: OnResetButtonClicked);

    private void Initialize(CombatantSaveData hero)
    {
        m_inventoryID = hero.InventoryID;
        m_body.SetText("LINING_RESET_BODY", MadlibBlock.With("NAME", hero.GetTemplate(GameManager.Session.Loader)?.GetAvatarDisplayName()));
        m_resetButton.Initialize("LINING_UNPICK", ResetCost, interactable: true);
    }

    private void OnResetButtonClicked()
    {
        const string endpoint = nameof(PlayerDataManager.ResetTalents);
        if (HeroPurchases.CanPay(ResetCost, endpoint))
            PlayerDataManager.Instance.ResetTalents(
                m_inventoryID, _ => OnReset(), new AlwaysReloadNetworkErrorHandler(OnResetButtonClicked));
    }

    private void OnReset()
    {
        AudioManager.PlaySound("unfold");
        UIManager.CloseUI(this);
    }

    private void OnCloseButtonClicked() => UIManager.CloseUI(this);
}
