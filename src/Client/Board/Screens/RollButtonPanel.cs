namespace MORV.Client;

/// <summary>The throw button: what a throw costs, how many are left, the time to the next one, and the sum that was thrown.</summary>
public sealed class RollButtonPanel : Component
{
    private readonly Button m_rollButton = null!;
    private readonly SceneObject m_glow = null!;
    private readonly SceneObject m_dice = null!;
    private readonly Image m_pendingIcon = null!;
    private readonly Label m_caption = null!;
    private readonly SceneObject m_cost = null!;
    private readonly Label m_costText = null!;

    /// <summary>Of what a throw costs: in the lagoon and the halls it is something else.</summary>
    private readonly List<Image> m_pictures = [];

    private readonly SceneObject m_balance = null!;
    private readonly Label m_balanceText = null!;
    private readonly CountdownTimer m_refill = null!;
    private readonly SceneObject m_throw = null!;
    private readonly Label m_throwText = null!;

    private string? m_currencyID;
    private (bool CanRoll, bool IsPending)? m_state;

    public event Action? Clicked;

    /// <summary>Null: throws don't come back by themselves.</summary>
    private RegeneratingCurrencyTemplate? RollCurrency => Session.GetCurrencyTemplate(m_currencyID) as RegeneratingCurrencyTemplate;

    /// <param name="cost">Null: throws are free on this board.</param>
    public void Initialize(CurrencyAmount? cost)
    {
        SKUTravel.UnregisterTravelTarget(m_currencyID, m_balance);
        (m_currencyID, m_state) = (cost?.ID, null);
        m_balance.IsActive = m_currencyID is not null;
        SKUTravel.RegisterTravelTarget(m_currencyID, m_balance);
        m_pictures.ForEach(picture => picture.ApplySprite(CurrencyHelpers.GetSpriteTIDForCurrency(m_currencyID ?? "")));
        m_cost.IsActive = cost?.Amount > 1;
        m_costText.SetText("TABLE_ROLL_COST", MadlibBlock.With("AMT", cost?.Amount ?? 0));
        HideRollTotal();
        Refresh(m_currencyID);
    }

    public void SetState(bool canRoll, bool isPending)
    {
        if (m_state == (canRoll, isPending))
            return;
        m_state = (canRoll, isPending);
        m_rollButton.IsInteractable = m_glow.IsActive = canRoll;

        // A press on it while it is dark hurries what is being played, and isn't refused.
        AudioManager.EnableButtonEventHandler(m_rollButton.Owner, canRoll);
        (m_dice.IsActive, m_pendingIcon.Owner.IsActive) = (!isPending, isPending);
        m_dice.Box!.Alpha = canRoll ? 1 : 0.4f;
        m_caption.SetText(isPending ? "TABLE_FIGHT" : "TABLE_ROLL");
    }

    /// <param name="iconTID">0: crossed swords.</param>
    public void SetPendingIcon(int iconTID)
    {
        m_pendingIcon.Sprite = DisplayDataUtils.GetIcon(iconTID);
        m_pendingIcon.Style = m_pendingIcon.Sprite is null ? "icon arena" : null;
    }

    public void ShowRollTotal(int total)
    {
        m_throwText.SetNumber(total);
        m_throw.IsActive = true;
        AudioManager.PlaySound("dice-result");
    }

    public void HideRollTotal() => m_throw.IsActive = false;

    protected override void OnCreated() => m_refill.OnCountdownComplete = () => Refresh(m_currencyID);

    protected override void OnActivated()
    {
        SKUTravel.RegisterTravelTarget(m_currencyID, m_balance);
        Listen(Session, nameof(Session.OnCurrencyUpdated), Refresh);

        // The time of the last refill comes after the balance.
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), () => Refresh(m_currencyID));
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshQueue), OnRefreshQueue);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshCurrency), OnRefreshCurrency);
    }

    protected override void OnDeactivated() => SKUTravel.UnregisterTravelTarget(m_currencyID, m_balance);

    private void OnRollClicked() => Clicked?.Invoke();

    private void OnRefreshQueue(string sku, string? reason) => Refresh(sku);

    private void OnRefreshCurrency(string sku, SceneObject? target) => Refresh(sku);

    private void Refresh(string? currencyID)
    {
        if (currencyID != m_currencyID)
            return;
        var nextRefill = CurrencyHelpers.GetNextRefill(RollCurrency);
        m_refill.Owner.IsActive = nextRefill is not null;
        m_refill.SetEndTime(nextRefill ?? default);
        if (currencyID is null)
            return;
        var balance = CurrencyHelpers.GetCurrencyBalance(Session.GetCurrencyTemplate(currencyID));
        m_balanceText.SetText(nextRefill is null ? "TABLE_THROWS" : "TABLE_THROWS_OF",
            MadlibBlock.With("CUR", balance).AddArg("MAX", RollCurrency?.GetCapacity(Session) ?? 0));
    }
}
