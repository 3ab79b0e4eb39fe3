namespace MORV.Client;

/// <summary>
/// The tab with the hero's stats, and a slider for previewing and buying levels. For a hero whom the player doesn't own, it shows how to get
/// them.
/// </summary>
public sealed partial class CharacterSheetStatsTab : CharacterSheetTab
{
    [FromLayout, TemplateIDField] private readonly int m_statEntryTID;
    [FromLayout] private readonly SceneObject m_unlockedAnchor = null!, m_lockedAnchor = null!;

    /// <summary>Where the text with the number of purchased levels rises, if the details panel has no place for it.</summary>
    [FromLayout] private readonly SceneObject m_levelGain = null!;

    [FromLayout] private readonly EntryListElement m_statAnchor = null!;

    /// <summary>For the first skill with a dice slot that a level opens.</summary>
    [FromLayout] private readonly LevelUpUnlockDieSlotEntry m_unlockEntry = null!;

    [FromLayout] private readonly LevelSlider m_levelSlider = null!;
    [FromLayout] private readonly Label m_minLevelText = null!, m_maxLevelText = null!;
    [FromLayout] private readonly Label m_currentSliderValueText = null!, m_cantSurpassPlayerLabel = null!;

    /// <summary>Explains the slider while no level is selected.</summary>
    [FromLayout] private readonly Label m_sliderNote = null!;

    [FromLayout] private readonly CurrencyBalanceVisual m_xpVisual = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_levelUpButtonGroup = null!;

    /// <summary>Shows on the slider's plus button that another level can be bought.</summary>
    [FromLayout] private readonly SceneObject m_plusAlert = null!;

    /// <summary>Shows on the button for buying levels that another level can be bought, once one is selected.</summary>
    [FromLayout] private readonly SceneObject m_levelUpAlert = null!;

    [FromLayout] private readonly List<ShardBalanceVisual> m_shardBalances = [];
    [FromLayout] private readonly ButtonObjects m_unlockButton = null!;
    [FromLayout] private readonly Label m_unlockText = null!;
    [FromLayout] private readonly SceneObject m_canUnlockAlert = null!;

    private string? m_shownHero;

    static CharacterSheetStatsTab() => AppStatics.OnReset(() => OnPurchasableLevelUpSeen = null);

    /// <summary>Raised when the player has been shown that this hero's next level can be bought.</summary>
    public static event Action<CombatantSaveData>? OnPurchasableLevelUpSeen;

    /// <summary>The selected level, counted from 1.</summary>
    public int SliderCurrent
    {
        get => m_levelSlider.Value;
        set
        {
            m_levelSlider.Show(SliderMin, SliderMax, value);
            OnSliderValueChanged();
        }
    }

    public int SliderMin => Math.Min(Hero.ProgressState!.LevelDisplay, SliderMax);

    /// <summary>The highest level that can be selected, which never exceeds the last one.</summary>
    public int SliderMax => Math.Max(Hero.ProgressState!.LevelDisplay, Math.Min(CombatantCappedLevelDisplay, Levels?.ProgressCount ?? 0));

    public int LevelDelta => SliderCurrent - SliderMin;

    /// <summary>Counted from 0.</summary>
    public int PreviewLevelIndex => SliderCurrent - 1;

    /// <summary>
    /// The highest level that heroes can have at the player's own level. A new player level only counts once the player has been told of
    /// it.
    /// </summary>
    private static int CombatantCappedLevelDisplay => 1 + Math.Max(
        Session.UserSaveData.DisplayedPlayerProgression.Level, Session.GameSettings.CombatantsLockedAtPlayerLevelStart);

    private bool IsCombatantMaxLevel => Hero.ProgressState!.LevelDisplay >= Levels?.ProgressCount;

    private IProgressionCost? Levels =>
        ProgressionMappingTemplate.GetCostTable(Hero.Template!.m_progressionMappingTID, ProgressionType.Level, Session.Loader);

    public override void Refresh()
    {
        if (!IsLive)
            return;
        if (m_shownHero != Hero.InventoryID)
        {
            StopStaggerCR();
            m_shownHero = Hero.InventoryID;
            m_skipRecreatingStatEntries = false;
            m_levelSlider.Show(SliderMin, SliderMax, SliderMin);
        }

        var isUnlocked = Hero.SaveData!.m_unlocked;
        m_unlockedAnchor.IsActive = isUnlocked;
        m_lockedAnchor.IsActive = !isUnlocked;
        m_levelSlider.Show(SliderMin, SliderMax, SliderCurrent);
        if (!m_skipRecreatingStatEntries)
        {
            RecreateStatEntries();
            ShowUnlock();
            RefreshStatEntries();
        }

        if (isUnlocked)
        {
            RefreshLevelUp();
        }
        else
        {
            RefreshUnlockCost(Hero.SaveData, m_shardBalances, m_unlockButton);
            m_canUnlockAlert.IsActive = m_unlockButton.Interactable;
            m_unlockText.SetText(m_unlockButton.Interactable ? "SHEET_CAN_STAND_UP" : "SHEET_HOW_TO_UNLOCK");
        }
    }

    public void ResetSliderValues()
    {
        m_levelSlider.Show(SliderMin, SliderMax, SliderMin);
        Refresh();
    }

    /// <summary>Shows what it costs to unlock a hero, and whether the player can pay.</summary>
    public static void RefreshUnlockCost(CombatantSaveData hero, IEnumerable<ShardBalanceVisual> shardVisuals, ButtonObjects unlockButton)
    {
        var template = hero.GetTemplate(Session.Loader);
        var cost = template?.CostsOf(template.GetUnlockCost(Session.Loader)).FirstOrDefault();
        unlockButton.SetInteractable(cost is not null && Session.CanSpendAmount(cost.ID, cost.Amount));
        if (cost is null)
            return;

        var limit = Session.GetCurrencyTemplate(cost.ID)?.GetConversionLimit(Session) ?? MORVConsts.INVALID_CONVERSION_LIMIT;
        var isFull = limit >= 0 && Session.GetBalance(cost.ID) >= limit;
        foreach (var visual in shardVisuals)
            visual.Initialize(cost, showAmtOnly: true, colorize: true, isFull ? BalanceDisplayType.Maxed : BalanceDisplayType.On);
    }

    public void RecreateStatEntries()
    {
        m_statAnchor.ClearEntries();
        foreach (var stat in StatEntry.ListedStats)
            m_statAnchor.AddEntry<StatEntry>(m_statEntryTID)?.Initialize(new StatEntry.EntryInitData(stat.TID, Hero.StatsContainer));
    }

    [FromLayout]
    public void OnSliderValueChanged()
    {
        RefreshStatEntries();
        RefreshLevelUp();
    }

    [PublicAPI]
    public void OnMinusButtonClicked() => SliderCurrent--;

    [PublicAPI]
    public void OnPlusButtonClicked() => SliderCurrent++;

    [FromLayout]
    public void OnStatInfoButtonClicked() => StatInfoUI.OpenUI(Hero);

    [FromLayout]
    public void OnFindShardButtonClicked() => FindAnyItemUI.OpenUI(Session.GetCurrencyTemplate(Hero.Template!.m_associatedCurrency));

    /// <summary>Shows each stat at the selected level, and whether that level would open the dice slot.</summary>
    public void RefreshStatEntries()
    {
        var preview = ProgressionHelpers.CreatePreviewProgressionState(Hero.ProgressState!, ProgressionType.Level, LevelDelta);
        foreach (var row in m_statAnchor.GetEntryList<StatEntry>())
        {
            row.Initialize(new StatEntry.EntryInitData(
                row.InitData!.StatTID, Hero.StatsContainer, showUpgradeText: true, row.InitData.ShowCompareText, preview, m_animateUpgradeChanges));
        }
        m_animateUpgradeChanges = false;
        m_unlockEntry.SetLockState(Hero.SaveData, PreviewLevelIndex);
    }

    /// <summary>Shows on the button for buying levels whether the selected ones can be bought, and for how much gold.</summary>
    public void CheckLevelButtonsInteractive()
    {
        m_levelUpButtonGroup.SetInitialState(LevelDelta == 0);
        m_levelUpButtonGroup.SetMaxed(IsCombatantMaxLevel);

        // The button stays enabled if only gold is missing, because the click then says where to get more.
        m_levelUpButtonGroup.Initialize(
            "SHEET_LEVEL_UP", ChosenCosts().Find(cost => cost.ID == AccountingHelpers.GOLD_CURRENCY),
            LevelDelta > 0 && CheckBulkLevelIncrease(AccountingHelpers.GOLD_CURRENCY) == PlayerDataResponseStatus.None);
        m_levelUpButtonGroup.SetLit(CheckBulkLevelIncrease(null) == PlayerDataResponseStatus.None);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_levelUpButtonGroup.Initialize(interactable: OnLevelUpButtonClicked, nonInteractable: OnLevelUpButtonClicked);
        m_unlockButton.Initialize(interactable: OnUnlockButtonClicked, nonInteractable: OnUnlockButtonClicked);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        StopStaggerCR();
        m_statAnchor.ClearEntries();
        m_skipRecreatingStatEntries = false;
        Owner.GetAbove<CharacterLibraryUI>()?.DetailsPanel?.BlockRefresh(false);
    }

    private static void NoteLevelUpSeen(CombatantSaveData hero)
    {
        if (hero.Progress.m_level < hero.m_highestPurchaseableLevelSeen)
            return;
        PlayerDataManager.Instance.MarkCombatantLevelUpSeen(hero.InventoryID);
        OnPurchasableLevelUpSeen?.Invoke(hero);
    }

    private void ShowUnlock()
    {
        var skill = Hero.ActivatableSkills.FirstOrDefault(
            skill => skill.SlotInfo?.HasDiceSlotsUnlockableByLevelUp(Hero.SaveData) == true);
        m_unlockEntry.Owner.IsActive = skill is not null;
        m_unlockEntry.Initialize(skill?.SlotInfo, Hero.SaveData);
    }

    private void RefreshLevelUp()
    {
        var delta = LevelDelta;
        var isCapped = Hero.ProgressState!.LevelDisplay >= CombatantCappedLevelDisplay;
        m_minLevelText.SetNumber(SliderMin);
        m_maxLevelText.SetNumber(SliderMax);
        m_currentSliderValueText.SetText("SHEET_TO_LEVEL", MadlibBlock.With("AMT", SliderCurrent));
        m_currentSliderValueText.Owner.IsActive = delta > 0;
        m_cantSurpassPlayerLabel.Owner.IsActive = isCapped && !IsCombatantMaxLevel;
        m_sliderNote.Owner.IsActive = delta == 0 && !isCapped && !IsCombatantMaxLevel;

        var canLevel = RefreshProgressionComponent(Hero.SaveData!, ProgressionType.Level);
        m_plusAlert.IsActive = canLevel && delta == 0;
        m_levelUpAlert.IsActive = canLevel && delta > 0;
        if (canLevel)
            NoteLevelUpSeen(Hero.SaveData!);

        m_xpVisual.Initialize(ChosenCosts().FirstOrDefault(), showAmtOnly: false);
        CheckLevelButtonsInteractive();
    }
}
