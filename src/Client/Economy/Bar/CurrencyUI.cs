namespace MORV.Client;

/// <summary>
/// The counter of one currency. Amounts that are still flying to it aren't included. For a currency that refills, it also shows the
/// capacity, and when the next refill is due.
/// </summary>
public sealed class CurrencyUI : Component
{
    private const string COLLECT_TRIGGER = "tCollect";

    /// <summary>The currency that is shown until another one is set.</summary>
    [FromLayout] private readonly string? m_currencyID;

    [FromLayout] private readonly Label m_amtText = null!, m_minMaxText = null!;
    [FromLayout] private readonly SceneObject? m_plusAnchor, m_travelTarget, m_parentTarget;
    [FromLayout] private readonly PriceIcon? m_priceIcon;
    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly Image? m_progressBarFill;
    [FromLayout] private readonly CountdownTimer m_timeUntilRegen = null!;
    [FromLayout] private readonly TooltipArea? m_tooltip;

    private CurrencyTemplate? m_currencyTemplate;

    static CurrencyUI() => AppStatics.OnReset(() => OnOpenShop = null);

    /// <summary>Called before a click opens the shop.</summary>
    public static Action? OnOpenShop { get; set; }

    /// <summary>Null while the counter is inactive.</summary>
    public string? DisplayCurrency { get; private set; }

    /// <summary>Whether a click does anything.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>What a click opens. If it would be a store that has no layout or isn't open yet, the inspector is opened instead.</summary>
    private CurrencyTemplate.ResourcesClickAction ClickAction => m_currencyTemplate switch
    {
        { ResourcesUIClickAction: CurrencyTemplate.ResourcesClickAction.Store } when !ShopUI.CanOpen(m_currencyTemplate.AssociatedStoreTID) =>
            CurrencyTemplate.ResourcesClickAction.Inspector,
        { ResourcesUIClickAction: var action } => action,
        null => CurrencyTemplate.ResourcesClickAction.Inspector,
    };

    public void SetDisplayCurrency(string? currencyID)
    {
        if (!IsLive)
        {
            DisplayCurrency = currencyID;
        }
        else if (currencyID != DisplayCurrency)
        {
            UnregisterListeners();
            DisplayCurrency = currencyID;
            RegisterListeners();
        }
    }

    /// <summary>Does nothing if the counter is hidden, because it is refreshed when it is shown again.</summary>
    public void ForceRefresh()
    {
        if (IsLive)
            Refresh();
    }

    public void Refresh()
    {
        m_priceIcon?.Initialize(m_currencyTemplate, DisplayCurrency);
        m_plusAnchor?.IsActive = Interactable && ClickAction != CurrencyTemplate.ResourcesClickAction.Inspector;
        if (m_currencyTemplate is RegeneratingCurrencyTemplate refilling)
            ShowRefilling(refilling);
        else
            ShowBalance();
    }

    [PublicAPI]
    public void OnCurrencyChanged(int newTotal, int delta) => Refresh();

    public void OnRefreshCurrency(string sku, SceneObject? target)
    {
        OnRefreshQueue(sku, null);
        if (target is null || target != m_travelTarget)
            return;

        UIUtils.SetTrigger(m_animator, COLLECT_TRIGGER);
        AudioManager.PlaySound(sku == AccountingHelpers.GEMS_CURRENCY ? "amber" : "coin");
    }

    [FromLayout]
    public void OnCurrencyPressed()
    {
        if (m_currencyTemplate is not { } currency || !Interactable || ResourcesPanel.BlockingUIOperation
            || CoreManagers.FindManager<ITutorialService>()?.HasActiveTutorial == true)
            return;

        switch (ClickAction)
        {
            case CurrencyTemplate.ResourcesClickAction.Inspector:
                OnScreen.Of<IInspectable>(currency)?.ShowGenericInspector();
                break;
            case CurrencyTemplate.ResourcesClickAction.Store:
                OnOpenShop?.Invoke();
                ShopUI.OpenUI(currency.AssociatedStoreTID);
                break;
            case CurrencyTemplate.ResourcesClickAction.NotEnoughCurrency:
                currency.ShowNotEnough();
                break;
        }
    }

    public void RegisterListeners()
    {
        m_currencyTemplate = Session.GetCurrencyTemplate(DisplayCurrency);
        m_tooltip?.Describe(m_currencyTemplate?.Appearance?.Name, m_currencyTemplate?.Appearance?.Desc);
        Listen(typeof(SaveDataManager), nameof(SaveDataManager.OnPlayerDataLoaded), Refresh);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshQueue), OnRefreshQueue);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshCurrency), OnRefreshCurrency);
        SKUTravel.RegisterTravelTarget(DisplayCurrency, m_travelTarget);
        SKUTravel.RegisterParentTarget(DisplayCurrency, m_parentTarget);
    }

    public void UnregisterListeners()
    {
        StopListening();
        SKUTravel.UnregisterTravelTarget(DisplayCurrency, m_travelTarget);
        SKUTravel.UnregisterParentTarget(DisplayCurrency, m_parentTarget);
        m_currencyTemplate = null;
    }

    protected override void OnCreated() => m_timeUntilRegen.OnCountdownComplete = Refresh;

    protected override void OnActivated()
    {
        DisplayCurrency ??= m_currencyID;
        RegisterListeners();
        Refresh();
    }

    protected override void OnDeactivated()
    {
        UnregisterListeners();
        DisplayCurrency = null;
        Interactable = true;
    }

    private void ShowBalance()
    {
        // Two of the amounts belong to the guild, and aren't currencies.
        var guild = Session.Identity.PrivateGuildData;
        int? stored = DisplayCurrency switch
        {
            AccountingHelpers.GUILD_ACTIVITY_POINTS_SKU => guild?.ActivityPoints ?? 0,
            AccountingHelpers.GUILD_XP_SKU => guild?.Progress.m_xp ?? 0,
            _ => null,
        };
        var shown = stored is null
            ? CurrencyHelpers.GetCurrencyBalance(m_currencyTemplate)
            : Math.Max(stored.Value - SKUTravel.GetTotalAmount(DisplayCurrency!), 0);

        m_timeUntilRegen.Owner.IsActive = false;
        m_progressBarFill?.Owner.Parent?.IsActive = false;
        m_minMaxText.Owner.IsActive = false;
        m_amtText.Owner.IsActive = stored is not null || m_currencyTemplate is not null;
        m_amtText.SetWords(() => Session.LocSettings.GetTextForNumber(shown));
    }

    private void ShowRefilling(RegeneratingCurrencyTemplate currency)
    {
        var (due, wait) = CurrencyHelpers.GetRefill(currency);
        int balance = CurrencyHelpers.GetCurrencyBalance(currency) + due, capacity = currency.GetCapacity(Session);
        m_amtText.Owner.IsActive = false;
        m_minMaxText.Owner.IsActive = true;
        m_minMaxText.SetMadlibWords("MIN", () => Session.LocSettings.GetTextForNumber(balance));
        m_minMaxText.SetMadlibWords("MAX", () => Session.LocSettings.GetTextForNumber(capacity));
        m_progressBarFill?.Owner.Parent?.IsActive = true;
        m_progressBarFill?.Fill = capacity < 1 ? 1 : Math.Min((float)balance / capacity, 1);
        m_timeUntilRegen.Owner.IsActive = wait > 0;
        m_timeUntilRegen.SetEndTime(Session.UtcNow.AddSeconds(wait));
    }

    private void OnRefreshQueue(string sku, string? reason)
    {
        if (sku == DisplayCurrency)
            Refresh();
    }
}
