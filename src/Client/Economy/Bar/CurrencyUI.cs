namespace MORV.Client;

/// <summary>The counter of one currency. It leaves out what is still flying to it, and says when a refill comes.</summary>
public sealed class CurrencyUI : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_amtText = null!;
    private readonly CountdownTimer m_timeUntilRegen = null!;
    private readonly TooltipArea m_tooltip = null!;

    private string? m_currencyID;
    private CurrencyTemplate? m_currencyTemplate;

    /// <param name="currencyID">Null hides the counter.</param>
    public void SetDisplayCurrency(string? currencyID)
    {
        if (currencyID != m_currencyID)
            Owner.IsActive = false;
        m_currencyID = currencyID;
        Owner.IsActive = currencyID is not null;
    }

    protected override void OnCreated() => m_timeUntilRegen.OnCountdownComplete = Refresh;

    protected override void OnActivated()
    {
        m_currencyTemplate = GameManager.Session.GetCurrencyTemplate(m_currencyID);
        if (m_currencyTemplate is null)
            return;

        m_icon.ApplySprite(m_currencyTemplate.Appearance?.SpriteTID ?? 0);
        m_tooltip.Describe(m_currencyTemplate.Appearance?.Name, m_currencyTemplate.Appearance?.Desc);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshQueue), OnRefreshQueue);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshCurrency), OnRefreshCurrency);
        SKUTravel.RegisterTravelTarget(m_currencyTemplate.ProductID, m_icon.Owner);
        Refresh();
    }

    protected override void OnDeactivated()
    {
        StopListening();
        SKUTravel.UnregisterTravelTarget(m_currencyTemplate?.ProductID, m_icon.Owner);
    }

    private void Refresh()
    {
        var (due, wait) = m_currencyTemplate is RegeneratingCurrencyTemplate refilling ? Refilled(Session, refilling) : (0, 0);
        var shown = CurrencyHelpers.GetCurrencyBalance(m_currencyTemplate) + due;
        m_amtText.SetWords(() => Session.LocSettings.GetTextForNumber(shown));
        m_timeUntilRegen.Owner.IsActive = wait > 0;
        m_timeUntilRegen.SetEndTime(Session.UtcNow.AddSeconds(wait));
    }

    /// <summary>The service books a refill with the next call; the counter shows it as soon as it is due.</summary>
    /// <returns>What is due, and the seconds to the next refill; 0: it is full.</returns>
    private static (int Due, double Wait) Refilled(GameSession session, RegeneratingCurrencyTemplate currency)
    {
        int stored = session.GetBalance(currency.ProductID);
        var (record, capacity) = (currency.GetRegenCurrencySaveData(session), currency.GetCapacity(session));
        var (balance, lastRefill) = currency.Restore(record, stored, capacity, session.UtcNow.ToUnixSeconds());
        if (balance >= capacity)
            return (balance - stored, 0);

        return (balance - stored, Math.Max(1, currency.GetTimeRemainingForRestore(record.RestoredAt(lastRefill), session.UtcNow)));
    }

    private void OnRefreshQueue(string sku, string? reason)
    {
        if (sku == m_currencyID)
            Refresh();
    }

    private void OnRefreshCurrency(string sku, SceneObject? target)
    {
        OnRefreshQueue(sku, null);
        if (target != m_icon.Owner)
            return;

        target.Get<Animator>()?.SetTrigger("tCollect");
        AudioManager.PlaySound("coin");
    }

    private void OnCurrencyPressed()
    {
        if (m_currencyTemplate is { m_resourcesUIClickAction: CurrencyTemplate.ResourcesClickAction.NotEnoughCurrency })
        {
            if (!ResourcesUI.BlockingUIOperation)
                m_currencyTemplate.ShowNotEnough();
            return;
        }

        m_tooltip.ShowTooltip();
    }
}
