namespace MORV.Client;

/// <summary>Shows a currency in detail: what it is, how much the player has, when it refills, and where to get more.</summary>
public class CurrencyInspectorUI : Component
{
    private const string UI_MARKER = "CurrencyInspectorUI";

    [FromLayout] private readonly AppearanceVisualPanel m_appearancePanel = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_currencyBalance = null!;

    /// <summary>The parent of the currency's own entry, if it has one. The panel's picture isn't needed then.</summary>
    [FromLayout] private readonly SceneObject? m_entryParent;

    [FromLayout] private readonly SceneObject m_regenTimerAnchor = null!, m_findButtonAnchor = null!;
    [FromLayout] private readonly CountdownTimer m_timeTilNextRegen = null!;
    [FromLayout] private readonly ButtonObjects m_findButtonsObjects = null!;

    /// <summary>Shown in place of the countdown when the currency is full.</summary>
    [FromLayout] private readonly Label? m_maxedOutText;

    private EntryVisual? m_entry;

    protected CurrencyTemplate? Template { get; private set; }

    /// <returns>Null if there is no template, or the screen couldn't be opened.</returns>
    public static CurrencyInspectorUI? OpenUI(CurrencyTemplate? template, int uiTID)
    {
        var screen = template is null ? null : UIManager.OpenTracked<CurrencyInspectorUI>(uiTID);
        screen?.Initialize(template!);
        return screen;
    }

    public virtual void Initialize(CurrencyTemplate template)
    {
        Template = template;
        Refresh();
    }

    public virtual void Refresh()
    {
        m_appearancePanel.Initialize(Template?.Appearance);
        RefreshBalance();
        RecreateEntry();
        m_findButtonAnchor.IsActive = FindAnyItemUI.MayBeOffered && !ITutorialService.IsTeaching;
        m_findButtonsObjects.SetInteractable(FindSettings.Instance.HasDisplayableLocations(Template?.TID ?? tid.NULL));
    }

    public void RecreateEntry()
    {
        DestroyEntry();
        CreateEntry();
    }

    public void OnFindButtonClicked()
    {
        FindAnyItemUI.OpenUI(Template);
        OnCloseClicked();
    }

    [FromLayout]
    public void OnCloseClicked() => UIManager.CloseUI(this);

    protected virtual void CreateEntry() => LayEntry<EntryVisual>(Template?.Appearance?.ScaledEntryVisualTID ?? tid.NULL)
        ?.Initialize(Template!.CreateDisplayInfo(MORVDisplayInfo.NO_AMOUNT), UI_MARKER);

    /// <summary>Shows an entry in place of the currency's picture. It is returned to its pool automatically.</summary>
    protected T? LayEntry<T>(int entryTID) where T : EntryVisual
    {
        var entry = GameObjectPool.GetFromPool<T>(entryTID, m_entryParent);
        m_entry = entry;
        entry?.ObjectTransform.FullReset(resetAnchor: true);
        entry?.Owner.IsActive = true;
        return entry;
    }

    protected override void OnCreated()
    {
        m_findButtonsObjects.Initialize(interactable: OnFindButtonClicked);
        m_timeTilNextRegen.OnCountdownComplete = RefreshBalance;
    }

    protected override void OnActivated()
    {
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshCurrency), OnTravel);
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnRefreshQueue), OnTravelQueue);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), RefreshBalance);
    }

    protected override void OnDeactivated()
    {
        DestroyEntry();
        Template = null;
    }

    private void RefreshBalance()
    {
        if (Template is not { } currency)
            return;

        var balance = CurrencyHelpers.GetCurrencyBalance(currency);
        m_currencyBalance.Initialize(currency, balance, BalanceDisplayType.On, showAmtOnly: true, colorize: false);
        var refilling = currency as RegeneratingCurrencyTemplate;
        var isFull = balance >= refilling?.GetCapacity(Session);
        var wait = isFull ? 0 : refilling?.GetTimeRemainingForRestore(Session) ?? 0;
        m_regenTimerAnchor.IsActive = wait > 0;
        m_timeTilNextRegen.SetEndTime(Session.UtcNow.AddSeconds(wait));
        m_maxedOutText?.Owner.IsActive = isFull;
        m_maxedOutText.SetText(refilling?.m_maxedOutText);
    }

    private void DestroyEntry()
    {
        GameObjectPool.ReleaseToPool(m_entry);
        m_entry = null;
    }

    private void OnTravel(string sku, SceneObject? target) => OnTravelQueue(sku, null);

    private void OnTravelQueue(string sku, string? reason)
    {
        if (sku == Template?.ProductID)
            Refresh();
    }
}

internal sealed class CurrencyOnScreen(CurrencyTemplate rule) : OnScreen<CurrencyTemplate>(rule), IInspectable
{
    public void ShowGenericInspector() => CurrencyInspectorUI.OpenUI(
        Rule, Rule.AssociatedCombatant == tid.NULL
            ? MORVUISettings.Instance.CurrencyInspectorUITID
            : MORVUISettings.Instance.ShardInspectorUITID);
}
