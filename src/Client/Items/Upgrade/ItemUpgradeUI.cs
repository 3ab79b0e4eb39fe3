namespace MORV.Client;

/// <summary>
/// A screen that upgrades an item by any number of levels at once. A slider selects the level, counted from 1 as players see it, and a
/// details panel previews the item at that level.
/// </summary>
public abstract class ItemUpgradeUI : Component
{
    private const string MAX_LEVEL_BOOL = "bMaxLevel";

    [FromLayout] private readonly List<InventoryItemDetailsPanel> m_upgradePreviewDetailsPanels = [];
    [FromLayout] private readonly CurrencyButtonObjects m_upgradeButtonObjects = null!;
    [FromLayout] private readonly TooltipArea? m_upgradeDisabledTooltip;
    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly LevelSlider? m_levelSlider;
    [FromLayout] private readonly Label? m_currentLevelText, m_currentSliderValueText, m_minLevelText, m_maxLevelText;
    [FromLayout] private readonly List<SceneObject> m_selectLevelLabel = [];
    [FromLayout] private readonly SceneObject? m_itemMaxLevelLabel;

    /// <summary>One for each currency other than gold that any of the item's levels costs.</summary>
    [FromLayout] private readonly List<CurrencyBalanceVisual> m_otherCostVisuals = [];

    [FromLayout] private readonly DescriptorVisual? m_firstChip, m_secondChip;
    [FromLayout] private readonly DescriptorVisual m_wearerChip = null!;
    [FromLayout] private readonly Image? m_largePicture;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private readonly List<string> m_currenciesIDsInProgresion = [];
    private UpgradeProgressionCostTemplate? m_progressCostTemplate;
    private BasicProgressionCost? m_totalUpgradeCosts;
    private InventoryItemDetailsPanel? m_activeUpgradePreviewDetailsPanel;
    private List<int>? m_overrideStatOrder;
    private ProgressionSaveData? m_previewState;

    /// <summary>How many levels were selected when the button was pressed. Retries of the request keep this number.</summary>
    private int m_levelsBought;

    /// <summary>The item that is being upgraded, with its current record.</summary>
    public InventoryItemEntry.EntryInitData? ItemUpgrading { get; private set; }

    /// <summary>The item as it was when the screen opened.</summary>
    public InventoryItemEntry.EntryInitData? UpgradeItemPreview { get; private set; }

    /// <summary>True from the click until the end of the animation. Meanwhile, neither the costs nor the preview are refreshed.</summary>
    public bool UpgradeInProgress { get; private set; }

    public int ItemUpgradingLevel => Item?.Progress.m_level ?? 0;

    [PublicAPI] public int PreviewLevel => SliderCurrent - 1;

    [PublicAPI] public bool ShowLevelUpgrade => ItemUpgradingLevel < m_previewState?.m_level;

    public bool IsItemMaxLevel => Item?.Progress.LevelDisplay >= m_progressCostTemplate?.ProgressCount;

    public int SliderMin { get; set; }

    public int SliderMax { get; set; }

    public int SliderCurrent => m_levelSlider?.Value ?? SliderMin;

    [PublicAPI] protected abstract string InvItemUIMarker { get; }

    protected ItemSaveData? Item => ItemUpgrading?.SaveData;

    /// <summary>How many levels would be bought. The slider starts at the next level.</summary>
    private int LevelDelta => SliderCurrent - SliderMin + 1;

    public virtual void Initialize(InventoryItemEntry.EntryInitData? item)
    {
        ItemUpgrading = item;
        UpgradeItemPreview = item;
        m_progressCostTemplate = item?.SaveData?.CostTable;
        if (item?.SaveData is null || m_progressCostTemplate is null)
        {
            MessageBox.NetworkOK(Session.LocSettings.DataLoadErrorText);
            CloseUI();
            return;
        }

        m_levelSlider?.Show(min: 0, max: 0, value: 0);
        ScanForCurrencyIDs();
        m_activeUpgradePreviewDetailsPanel =
            InventoryItemDetailsPanel.FindPanelOfCorrectRarity(m_upgradePreviewDetailsPanels, item.SaveData.ItemTID);
        UIUtils.SetBool(m_animator, MAX_LEVEL_BOOL, IsItemMaxLevel);
        Refresh();
    }

    public virtual void Refresh()
    {
        SetSliderValues();
        RefreshSliderButtons();
        RefreshUpgradePreviewDetailsPanel();
        RefreshVisuals();
        RefreshLabels();

        var wearer = Item?.Wearer?.GetTemplate(Session.Loader)?.Appearance;
        ItemKinds.Show(m_firstChip, m_secondChip, Item?.Template.Descriptors);
        m_wearerChip.Initialize(wearer?.SpriteTID ?? tid.NULL, wearer?.Name);
        m_largePicture?.ApplySprite(Item?.Template.Appearance?.SpriteTID ?? tid.NULL);
    }

    /// <summary>Sets a trigger of the screen's own animator.</summary>
    public void SetAnimatorTrigger(string name) => UIUtils.SetTrigger(Owner.Get<Animator>(), name);

    public void SetSliderValues()
    {
        var level = Item?.Progress.LevelDisplay ?? 0;
        SliderMax = m_progressCostTemplate?.ProgressCount ?? 0;
        SliderMin = Math.Min(level + 1, SliderMax);
        m_levelSlider?.Show(SliderMin, SliderMax, SliderCurrent);
        m_minLevelText.SetNumber(SliderMin);
        m_maxLevelText.SetNumber(SliderMax);
        m_currentLevelText.SetNumber(level);
        UpdateSliderCurrentLabel();
    }

    public void RefreshSliderButtons() => SetSliderButtonsInteractive(!IsItemMaxLevel);

    public void SetSliderButtonsInteractive(bool interactive) => m_levelSlider?.SetButtonsInteractive(interactive);

    public void UpdateSliderCurrentLabel() => m_currentSliderValueText.SetNumber(SliderCurrent);

    public void RefreshLabels()
    {
        m_selectLevelLabel.ForEach(label => label.IsActive = !IsItemMaxLevel);
        m_itemMaxLevelLabel?.IsActive = IsItemMaxLevel;
    }

    public void RefreshVisuals()
    {
        if (UpgradeInProgress)
            return;
        RefreshPreviewState();
        RefreshUpgradeCost();
    }

    public void RefreshPreviewState() => m_previewState = ProgressionHelpers.CreatePreviewProgressionState(
        Item?.Progress, ProgressionType.Level, SliderCurrent - (Item?.Progress.LevelDisplay ?? 0));

    /// <returns>Null if the levels cost fewer currencies than that.</returns>
    public string? GetCurrencyForIndex(int index) => m_currenciesIDsInProgresion.ElementAtOrDefault(index);

    public void OnSliderValueChanged()
    {
        RefreshVisuals();
        UpdateSliderCurrentLabel();
    }

    public void DoUpgradeItem()
    {
        if (Item is { } item && m_totalUpgradeCosts?.CanPurchase(Session) == true)
        {
            PlayerDataManager.Instance.UpgradeItem(item.InventoryID, m_levelsBought, UpgradeItemResponseHandler,
                new CancelCallbackNetworkErrorHandler(DoUpgradeItem, UpgradeItemCancelAction));
        }
        else
        {
            UpgradeItemCancelAction();
        }
    }

    public void UpgradeItemCancelAction()
    {
        UpgradeInProgress = false;
        Refresh();
    }

    public void UpgradeItemResponseHandler(InventoryModifyingResponseMessage _)
    {
        if (!IsLive)
            return;
        AudioManager.PlaySound("upgrade");
        AnimateUpgrade();
        OnUpgradeComplete();
    }

    public void OnDetailsPanelAnimationComplete()
    {
        UpgradeInProgress = false;
        Refresh();
        if (IsItemMaxLevel)
            UIUtils.SetBool(m_animator, MAX_LEVEL_BOOL, true);
    }

    public void OnInsufficentCurrency(string currencyID, int _) => NotEnoughCurrencyUI.OpenUI(currencyID, numTimesToBuy: 1);

    public void OnUpgradeBtnDisabledClicked()
    {
        if (!UpgradeInProgress)
            m_upgradeDisabledTooltip?.ShowTooltip();
    }

    public void OnCurrencyCacheUpdated() => RefreshVisuals();

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseClicked()
    {
        if (!UpgradeInProgress)
            CloseUI();
    }

    public void RefreshUpgradePreviewDetailsPanel()
    {
        if (m_activeUpgradePreviewDetailsPanel is not { } panel || UpgradeInProgress)
            return;
        panel.Initialize(ItemUpgrading, overrideStatOrder: m_overrideStatOrder, isUpgradePanel: true);
        m_overrideStatOrder = panel.SeenStats;
        panel.ShowUpgrades(LevelDelta, overrideInit: false, showPreview: true);
    }

    public void RefreshUpgradeCost()
    {
        m_totalUpgradeCosts = ProgressionHelpers.AccumulateProgressionCosts(m_progressCostTemplate, ItemUpgradingLevel, LevelDelta);
        foreach (var (index, visual) in m_otherCostVisuals.Index())
            ShowOtherCost(visual, GetCurrencyForIndex(index));
        m_upgradeButtonObjects.SetMaxed(m_totalUpgradeCosts is null);
        if (m_totalUpgradeCosts is not { } total)
            return;

        // If only gold is missing, the button stays enabled, because a click then shows where to get more.
        RefreshGoldAmount(total.CanPurchase(Session, ignoreCurrency: AccountingHelpers.GOLD_CURRENCY));
        m_upgradeButtonObjects.SetLit(total.CanPurchase(Session));
        m_activeUpgradePreviewDetailsPanel?.ShowUpgrades(LevelDelta, overrideInit: false, showPreview: true);
    }

    public void OnUpgradeBtnClicked()
    {
        if (UpgradeInProgress || LevelDelta < 1 || m_totalUpgradeCosts is not { } total
            || !total.CanPurchase(Session, insufficentCurrency: OnInsufficentCurrency))
        {
            return;
        }
        UpgradeInProgress = true;
        m_levelsBought = LevelDelta;
        RefreshGoldAmount(interactable: false);
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        DoUpgradeItem();
    }

    public void AnimateUpgrade()
    {
        if (m_activeUpgradePreviewDetailsPanel is not { } panel)
        {
            OnDetailsPanelAnimationComplete();
            return;
        }
        panel.ResetNumLevelsToUpgrade();
        panel.AnimateUpgrade(OnDetailsPanelAnimationComplete);
    }

    public void RecreateItemUpgrading()
    {
        if (Session.GetItemSaveData(Item?.InventoryID) is not { } item)
        {
            CloseUI();
            return;
        }
        ItemUpgrading = ItemUpgrading!.With(item);
        if (UpgradeInProgress)
            m_activeUpgradePreviewDetailsPanel?.SetWithoutRefresh(ItemUpgrading);
        else
            Refresh();
    }

    protected static T? Open<T>(int screenTID, InventoryItemEntry.EntryInitData? item) where T : ItemUpgradeUI
    {
        var screen = item?.SaveData is null ? null : UIManager.OpenTracked<T>(screenTID);
        screen?.Initialize(item);
        return screen;
    }

    /// <summary>Called when the service has upgraded the item.</summary>
    protected virtual void OnUpgradeComplete()
    {
    }

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        m_levelSlider?.Changed += OnSliderValueChanged;
        m_upgradeButtonObjects.Initialize(interactable: OnUpgradeBtnClicked, nonInteractable: OnUpgradeBtnDisabledClicked);
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.ItemUpgradeResourcesState);
        Listen(Session, nameof(Session.OnItemCacheUpdated), RecreateItemUpgrading);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), OnCurrencyCacheUpdated);
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
        UpgradeInProgress = false;
        m_overrideStatOrder = null;
        m_currenciesIDsInProgresion.Clear();
    }

    private void ScanForCurrencyIDs()
    {
        m_currenciesIDsInProgresion.Clear();
        m_currenciesIDsInProgresion.AddRange(Enumerable.Range(0, m_progressCostTemplate!.ProgressCount)
            .Select(m_progressCostTemplate.GetCostByIndex).OfType<BasicProgressionCost>().SelectMany(cost => cost.AdditionalCosts)
            .Where(cost => cost.Amount > 0 && cost.ID is not ("" or AccountingHelpers.GOLD_CURRENCY)).Select(cost => cost.ID).Distinct());
    }

    private void RefreshGoldAmount(bool interactable) => m_upgradeButtonObjects.Initialize(
        "BAG_RAISE_TO", m_totalUpgradeCosts?.GetCurrencyAmount(AccountingHelpers.GOLD_CURRENCY), interactable,
        MadlibBlock.With("AMT", SliderCurrent));

    private void ShowOtherCost(CurrencyBalanceVisual visual, string? currencyID)
    {
        visual.Owner.IsActive = currencyID is not null;
        if (currencyID is null)
            return;

        // Currencies that only other levels cost aren't needed now.
        var amount = m_totalUpgradeCosts?.GetCurrencyAmount(currencyID)?.Amount ?? 0;
        var isNeeded = amount > 0 || m_totalUpgradeCosts is null;
        visual.Initialize(
            new CurrencyAmount(currencyID, amount), showAmtOnly: false,
            balanceDisplay: isNeeded ? BalanceDisplayType.On : BalanceDisplayType.Off);
    }
}
