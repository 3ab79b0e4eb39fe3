namespace MORV.Client;

/// <summary>The roll button, with the price of a roll, how many the player has left, and the time until the next one.</summary>
public sealed class RollButtonPanel : Component
{
    [FromLayout] private readonly Button m_rollButton = null!;
    [FromLayout] private readonly SceneObject m_glow = null!;
    [FromLayout] private readonly SceneObject m_dice = null!;
    [FromLayout] private readonly Image m_pendingIcon = null!;
    [FromLayout] private readonly Label m_caption = null!;
    [FromLayout] private readonly SceneObject m_cost = null!;
    [FromLayout] private readonly Label m_costText = null!;

    /// <summary>Icons of the currency that a roll costs, which is a different one in the loot lagoon and the twilight halls.</summary>
    [FromLayout] private readonly List<Image> m_pictures = [];

    [FromLayout] private readonly SceneObject m_balance = null!;
    [FromLayout] private readonly Label m_balanceText = null!;
    [FromLayout] private readonly CountdownTimer m_refill = null!;

    private string? m_currencyID;
    private (bool CanRoll, bool IsPending)? m_state;

    public event Action? Clicked;

    /// <summary>The currency for rolls. Null if it doesn't regenerate.</summary>
    private RegeneratingCurrencyTemplate? RollCurrency => Session.GetCurrencyTemplate(m_currencyID) as RegeneratingCurrencyTemplate;

    /// <param name="cost">Null if rolls are free on this board.</param>
    public void Initialize(CurrencyAmount? cost)
    {
        SKUTravel.UnregisterTravelTarget(m_currencyID, m_balance);
        m_currencyID = cost?.ID;
        m_state = null;
        m_balance.IsActive = m_currencyID is not null;
        SKUTravel.RegisterTravelTarget(m_currencyID, m_balance);
        m_pictures.ForEach(picture => picture.ApplySprite(CurrencyHelpers.GetSpriteTIDForCurrency(m_currencyID ?? "")));
        m_costText.SetText("TABLE_ROLL_COST", MadlibBlock.With("AMT", cost?.Amount ?? 0));
        Refresh(m_currencyID);
    }

    public void SetState(bool canRoll, bool isPending)
    {
        if (m_state == (canRoll, isPending))
            return;
        m_state = (canRoll, isPending);
        m_rollButton.IsInteractable = m_glow.IsActive = canRoll;
        m_dice.IsActive = !isPending;
        m_pendingIcon.Owner.IsActive = isPending;
        m_cost.IsActive = !isPending && m_currencyID is not null;
        m_dice.Box!.Alpha = canRoll ? 1 : 0.4f;
        m_caption.SetText(isPending ? "TABLE_FIGHT" : "TABLE_ROLL");
    }

    /// <param name="iconTID">0 for crossed swords.</param>
    public void SetPendingIcon(int iconTID)
    {
        m_pendingIcon.Sprite = DisplayDataUtils.GetIcon(iconTID);
        m_pendingIcon.Style = m_pendingIcon.Sprite is null ? "icon arena" : null;
    }

    protected override void OnCreated() => m_refill.OnCountdownComplete = () => Refresh(m_currencyID);

    protected override void OnActivated()
    {
        SKUTravel.RegisterTravelTarget(m_currencyID, m_balance);
        Listen(Session, nameof(Session.OnCurrencyUpdated), Refresh);

        // The time of the last refill is updated after the balance.
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), () => Refresh(m_currencyID));
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshQueue), OnRefreshQueue);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshCurrency), OnRefreshCurrency);
    }

    protected override void OnDeactivated() => SKUTravel.UnregisterTravelTarget(m_currencyID, m_balance);

    [FromLayout]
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
        m_balanceText.SetText(RollCurrency is null ? "TABLE_THROWS" : "TABLE_THROWS_OF",
            MadlibBlock.With("CUR", balance).AddArg("MAX", RollCurrency?.GetCapacity(Session) ?? 0));
    }
}
