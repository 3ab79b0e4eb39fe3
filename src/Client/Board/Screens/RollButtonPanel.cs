namespace MORV.Client;

/// <summary>The throw button, with the throws that are left, the time to the next one, and the sum that was thrown.</summary>
public sealed class RollButtonPanel : Component
{
    private readonly Button m_rollButton = null!;
    private readonly SceneObject m_glow = null!;
    private readonly SceneObject m_dice = null!;
    private readonly SceneObject m_pendingIcon = null!;
    private readonly Label m_caption = null!;
    private readonly SceneObject m_balance = null!;
    private readonly Label m_balanceText = null!;
    private readonly CountdownTimer m_refill = null!;
    private readonly SceneObject m_throw = null!;
    private readonly Label m_throwText = null!;

    private string? m_currencyID;
    private (bool CanRoll, bool IsPending)? m_state;

    /// <summary>Null when nothing is being refilled.</summary>
    private DateTime? NextRefill => Session.GetCurrencyTemplate(m_currencyID) is RegeneratingCurrencyTemplate throws
        && Session.GetBalance(m_currencyID) < throws.GetCapacity(Session)
            ? Session.UtcNow.AddSeconds(throws.GetTimeRemainingForRestore(Session))
            : null;

    /// <param name="cost">Null: throws are free on this board.</param>
    public void Initialize(CurrencyAmount? cost)
    {
        (m_currencyID, m_state) = (cost?.ID, null);
        m_balance.IsActive = m_currencyID is not null;
        if (m_currencyID is not null)
            SKUTravel.RegisterTravelTarget(m_currencyID, m_balance);
        HideThrow();
        Refresh(m_currencyID);
    }

    public void SetState(bool canRoll, bool isPending)
    {
        if (m_state == (canRoll, isPending))
            return;
        m_state = (canRoll, isPending);
        m_rollButton.IsInteractable = m_glow.IsActive = canRoll;
        (m_dice.IsActive, m_pendingIcon.IsActive) = (!isPending, isPending);
        m_dice.Box!.Alpha = canRoll ? 1 : 0.4f;
        m_caption.SetText(isPending ? "TABLE_FIGHT" : "TABLE_ROLL");
    }

    public void ShowThrow(int total)
    {
        m_throwText.SetNumber(total);
        m_throw.IsActive = true;
        AudioManager.PlaySound("dice-result");
    }

    public void HideThrow() => m_throw.IsActive = false;

    protected override void OnCreated() => m_refill.OnCountdownComplete = () => Refresh(m_currencyID);

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCurrencyUpdated), Refresh);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshQueue), OnRefreshQueue);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshCurrency), OnRefreshCurrency);
    }

    protected override void OnDeactivated()
    {
        if (m_currencyID is not null)
            SKUTravel.UnregisterTravelTarget(m_currencyID, m_balance);
    }

    private void OnRefreshQueue(string sku, string? reason) => Refresh(sku);

    private void OnRefreshCurrency(string sku, SceneObject? target) => Refresh(sku);

    private void Refresh(string? currencyID)
    {
        if (currencyID != m_currencyID)
            return;
        m_refill.Owner.IsActive = NextRefill is not null;
        m_refill.SetEndTime(NextRefill ?? default);
        if (currencyID is not null)
            m_balanceText.SetText("TABLE_THROWS",
                MadlibBlock.With("AMT", CurrencyHelpers.GetCurrencyBalance(Session.GetCurrencyTemplate(currencyID))));
    }
}
