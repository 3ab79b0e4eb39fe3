namespace MORV.Client;

/// <summary>The screen for buying levels of a skill. A slider selects the level, and the details show what changes up to there.</summary>
public sealed class SkillUpgradeUI : Component
{
    private const string MAX_LEVEL_BOOL = "bMaxLevel";

    [FromLayout] private readonly SkillDetailsPanel? m_upgradeDetailsPanel;
    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly EntryListElement m_previewEntryAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_skillUpgradePreviewEntryTID;
    [FromLayout] private readonly CurrencyButtonObjects m_currencyButton = null!;
    [FromLayout] private readonly TooltipArea m_upgradeDisabledTooltip = null!;
    [FromLayout] private readonly SceneObject m_rankRequiredAnchor = null!;
    [FromLayout] private readonly SkillRankProgressionVisual m_rankRequiredRankVisual = null!;
    [FromLayout] private readonly List<CurrencyBalanceVisual> m_otherCostVisuals = [];
    [FromLayout] private readonly LevelSlider m_levelSlider = null!;
    [FromLayout] private readonly Label m_currentSliderValueText = null!, m_minLevelText = null!, m_maxLevelText = null!;
    [FromLayout] private readonly SceneObject m_selectLevelLabel = null!, m_itemMaxLevelLabel = null!;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private SkillEntry.EntryInitData? m_initData;
    private SkillTemplate? m_skillTemplate;
    private ProgressionSaveData m_skillProgress = new();
    private SkillProgressionCostTemplate? m_skillProgressionCostTemplate;

    /// <summary>The total cost of the selected levels. Null if there is no further level.</summary>
    private BasicProgressionCost? m_totalUpgradeCosts;

    /// <summary>Everything that the levels of the table cost, except gold.</summary>
    private List<CurrencyAmount> m_currenciesOfTable = [];

    /// <summary>True from the click until the player has seen the new level. Meanwhile, costs and details stay as they are.</summary>
    private bool m_upgradeInProgress;

    /// <summary>The selected level, counted from 1.</summary>
    public int SliderCurrent
    {
        get => m_levelSlider.Value;
        set
        {
            m_levelSlider.Show(SliderMin, SliderMax, value);
            OnLevelChosen();
        }
    }

    public int SliderMin => Math.Min(m_skillProgress.LevelDisplay + 1, SliderMax);

    public int SliderMax => Table.ProgressCount;

    /// <summary>The selected level, counted from 0.</summary>
    public int PreviewLevel => SliderCurrent - 1;

    /// <summary>How many levels would be bought.</summary>
    public int LevelDelta => SliderCurrent - SliderMin + 1;

    public bool IsSkillMaxLevel => m_skillProgress.LevelDisplay >= Table.ProgressCount;

    private CombatantInstance Hero => m_initData!.Combatant!;
    private SkillTemplate Skill => m_skillTemplate!;
    private SkillProgressionCostTemplate Table => m_skillProgressionCostTemplate!;

    /// <summary>How many slots the selected level requires.</summary>
    private int SlotsRequired => Table.GetCostForIndex(PreviewLevel)?.m_unlockedSlotsRequired ?? 0;

    /// <summary>How many dice slots the hero has unlocked for this skill. The ranks of other skills don't count.</summary>
    private int SlotsUnlocked =>
        Hero.ProgressState?.NumSlotsUnlocked(Hero.Skills?.GetSkillIndex(Skill.TID) ?? MORVConsts.INVALID_INDEX) ?? 0;

    private bool LacksSlots => SlotsUnlocked < SlotsRequired;

    /// <returns>Null if the skill has no table of levels, or doesn't belong to a hero.</returns>
    public static SkillUpgradeUI? OpenUI(SkillEntry.EntryInitData? data)
    {
        if (data is not { Combatant: not null, SaveData: { } saved }
            || Session.Loader.LoadAsset<SkillTemplate>(saved.SkillTID) is not { } skill
            || ProgressionHelpers.GetSkillCostTable(skill.TID, Session.Loader) is not SkillProgressionCostTemplate table)
            return null;

        var screen = UIManager.OpenTracked<SkillUpgradeUI>(MORVUISettings.Instance.SkillUpgradeUITID);
        screen?.Initialize(data, skill, table);
        return screen;
    }

    public void Initialize(SkillEntry.EntryInitData data, SkillTemplate skill, SkillProgressionCostTemplate table)
    {
        m_initData = data;
        m_skillTemplate = skill;
        m_skillProgressionCostTemplate = table;
        m_skillProgress = data.SaveData!.Progress;
        m_currenciesOfTable = Others(ProgressionHelpers.AccumulateProgressionCosts(table, 0, table.ProgressCount - 1));
        m_levelSlider.Show(SliderMin, SliderMax, SliderMin);
        Refresh();

        // The list is still scrolled to where it was for the previous skill.
        m_previewEntryAnchor.Owner.GetAbove<ScrollView>()!.Position = Vector2.UnitY;
    }

    public void Refresh()
    {
        // It's activated before it receives its skill.
        if (m_initData is null)
            return;

        m_levelSlider.Show(SliderMin, SliderMax, SliderCurrent);
        m_minLevelText.SetMadlibArgs("AMT", SliderMin);
        m_maxLevelText.SetMadlibArgs("AMT", SliderMax);
        RefreshDetailsPanels();
        CreatePreviewEntries();
        RefreshVisuals();
        RefreshLabels();
    }

    public void CloseUI() => UIManager.CloseUI(this);

    public void OnUpgradeBtnClicked()
    {
        if (m_upgradeInProgress || m_totalUpgradeCosts is not { } total)
            return;

        if (LacksSlots)
        {
            m_upgradeDisabledTooltip.ShowTooltip();
        }
        else if (CanPay(total, insufficentCurrency: OnInsufficentCurrency))
        {
            m_upgradeInProgress = true;
            m_currencyButton.SetInteractable(false);
            TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
            DoUpgradeSkill(Hero.InventoryID!, Skill.TID, LevelDelta);
        }
    }

    [FromLayout]
    public void OnCloseClicked()
    {
        if (!m_upgradeInProgress)
            CloseUI();
    }

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        m_currencyButton.Initialize(interactable: OnUpgradeBtnClicked, nonInteractable: OnUpgradeBtnClicked);
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);

    protected override void OnDeactivated()
    {
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
        m_initData = null;
        m_upgradeInProgress = false;
    }

    private void RefreshDetailsPanels()
    {
        if (m_upgradeInProgress)
            return;
        m_upgradeDetailsPanel?.Initialize(m_initData, m_skillProgress, IsSkillMaxLevel ? null : At(PreviewLevel));
        UIUtils.SetBool(m_animator, MAX_LEVEL_BOOL, IsSkillMaxLevel);
    }

    private void RefreshVisuals()
    {
        if (m_upgradeInProgress)
            return;

        m_currencyButton.SetMaxed(IsSkillMaxLevel);
        m_rankRequiredAnchor.IsActive = false;
        foreach (var (index, entry) in m_previewEntryAnchor.GetEntryList<SkillUpgradePreviewEntry>().Index())
            entry.SetChosen(index < LevelDelta);

        m_totalUpgradeCosts = IsSkillMaxLevel ? null
            : ProgressionHelpers.AccumulateProgressionCosts(Table, m_skillProgress.m_level, LevelDelta);
        ShowOtherCosts(Others(m_totalUpgradeCosts));
        if (m_totalUpgradeCosts is null)
            return;

        m_upgradeDetailsPanel?.ShowUpgradePreview(LevelDelta);
        RefreshUpgradeCost(m_totalUpgradeCosts);
    }

    private void RefreshUpgradeCost(BasicProgressionCost total)
    {
        var lacksSlots = LacksSlots;
        m_rankRequiredAnchor.IsActive = lacksSlots;
        m_rankRequiredRankVisual.Initialize(SlotsRequired, isMax: false);
        m_upgradeDisabledTooltip.Text = lacksSlots ? Session.LocSettings.IncreaseRank : Session.LocSettings.NotEnoughResources;

        // If only gold is missing, the button stays enabled, because the click tells the player where to get some.
        var canPay = CanPay(total, ignoreCurrency: AccountingHelpers.GOLD_CURRENCY);
        m_currencyButton.Initialize(
            "SHEET_UPGRADE", total.GetCurrencyAmount(AccountingHelpers.GOLD_CURRENCY), interactable: !lacksSlots && canPay);
        m_currencyButton.SetLit(CanPay(total));
        if (!lacksSlots && canPay)
            m_upgradeDisabledTooltip.Text = null;
    }

    /// <summary>Shows the costs of the selected levels with the player's balances, followed by currencies that only other levels require.</summary>
    private void ShowOtherCosts(List<CurrencyAmount> costs)
    {
        var others = m_currenciesOfTable.ExceptBy(costs.Select(cost => cost.ID), cost => cost.ID);
        var shown = costs.Select(cost => (cost, balance: BalanceDisplayType.On))
            .Concat(others.Select(cost => (cost, balance: BalanceDisplayType.Off))).ToList();
        foreach (var (index, visual) in m_otherCostVisuals.Index())
        {
            visual.Owner.IsActive = index < shown.Count;
            if (index < shown.Count)
                visual.Initialize(shown[index].cost, showAmtOnly: false, colorize: true, shown[index].balance);
        }
    }

    private List<CurrencyAmount> Others(BasicProgressionCost? costs) =>
        Hero.Template!.CostsOf(costs).FindAll(cost => cost.ID != AccountingHelpers.GOLD_CURRENCY);

    private void CreatePreviewEntries()
    {
        m_previewEntryAnchor.ClearEntries();
        for (var level = m_skillProgress.m_level + 1; level < Table.ProgressCount; level++)
        {
            var required = Table.GetCostForIndex(level)!.m_unlockedSlotsRequired;
            m_previewEntryAnchor.AddEntry<SkillUpgradePreviewEntry>(m_skillUpgradePreviewEntryTID)
                ?.Initialize(Skill, At(level), At(level - 1), required, isLocked: SlotsUnlocked < required);
        }
    }

    private void RefreshLabels()
    {
        m_currentSliderValueText.SetMadlibArgs("AMT", SliderCurrent);
        m_selectLevelLabel.IsActive = SliderCurrent < SliderMax;
        m_itemMaxLevelLabel.IsActive = SliderCurrent == SliderMax;
    }

    private ProgressionSaveData At(int level) => new(m_skillProgress) { m_level = level };

    [FromLayout]
    private void OnLevelChosen()
    {
        RefreshVisuals();
        RefreshLabels();
    }

    private bool CanPay(BasicProgressionCost total, string? ignoreCurrency = null, Action<string, int>? insufficentCurrency = null) =>
        total.CanPurchase(
            Session, null, Hero.Template?.m_associatedCurrency, Hero.Template?.GetGenericCurrencyID(Session), ignoreCurrency, insufficentCurrency);

    private void OnInsufficentCurrency(string currencyID, int _) => NotEnoughCurrencyUI.OpenUI(currencyID, numTimesToBuy: 1);

    /// <param name="levels">The number at the time of the click, even if the request is sent again.</param>
    private void DoUpgradeSkill(string heroID, int skillTID, int levels) => PlayerDataManager.Instance.ProgressSkill(
        heroID, skillTID, ProgressionType.Level, levels, _ => UpgradeSkillResponseHandler(levels),
        new CancelCallbackNetworkErrorHandler(() => DoUpgradeSkill(heroID, skillTID, levels), FinishUpgrade));

    private void UpgradeSkillResponseHandler(int levels)
    {
        if (!m_upgradeInProgress)
            return;

        AudioManager.PlaySound("upgrade");
        m_skillProgress = Session.GetCombatantSaveData(Hero.InventoryID)?.GetSkillSaveData(Skill.TID)?.Progress ?? m_skillProgress;
        if (m_upgradeDetailsPanel is not { IsLive: true } details)
        {
            FinishUpgrade();
            return;
        }

        details.PrepareForUpgrade(m_skillProgress);
        details.AnimateUpgrade(levels, FinishUpgrade);
    }

    private void FinishUpgrade()
    {
        m_upgradeInProgress = false;
        Refresh();
    }
}
