namespace MORV.Client;

/// <summary>A hero's stats, with a slider that previews and buys levels; below them its next star, or its unlocking.</summary>
public sealed class CharacterSheetStatsTab : CharacterSheetTab
{
    private const string ENDPOINT = nameof(PlayerDataManager.BulkProgressCombatantLevel);

    [TemplateIDField] private readonly int m_statEntryTID, m_dieEntryTID, m_upgradeFloatTextTID;
    private readonly float m_staggerStatUpgradeTime = 0.1f;
    private readonly SceneObject m_unlockedAnchor = null!, m_lockedAnchor = null!;
    private readonly Label m_levelText = null!, m_targetText = null!, m_noteText = null!;
    private readonly LevelSlider m_levelSlider = null!;
    private readonly CurrencyBalanceVisual m_xpVisual = null!;
    private readonly CurrencyButtonObjects m_levelUpButton = null!;
    private readonly EntryListElement m_statAnchor = null!, m_dice = null!;
    private readonly NextStarPanel m_nextStar = null!;

    /// <summary>Whose stats fill the bars: all heroes without their gear.</summary>
    private List<StatsContainer> m_yardsticks = [];

    private string? m_shownHero;

    /// <summary>From the click to the end of the count the rows keep their old values.</summary>
    private bool m_isRaising;

    static CharacterSheetStatsTab() => AppStatics.OnReset(() => OnPurchasableLevelUpSeen = null);

    /// <summary>The player has been shown that this hero's next level can be bought.</summary>
    public static event Action<CombatantSaveData>? OnPurchasableLevelUpSeen;

    public int PreviewLevelIndex => m_levelSlider.Value - 1;

    /// <summary>Levels are counted from 1 on the slider.</summary>
    private int LevelDelta => m_levelSlider.Value - Hero.ProgressState!.LevelDisplay;

    private IProgressionCost? Levels =>
        ProgressionMappingTemplate.GetCostTable(Hero.Template!.m_progressionMappingTID, ProgressionType.Level, Session.Loader);

    /// <summary>A new level of the player counts once they have been told of it.</summary>
    private static int CappedLevelDisplay => 1 + Math.Max(
        Session.UserSaveData.DisplayedPlayerProgression.m_level, Session.GameSettings.m_combatantsLockedAtPlayerLevelStart);

    public override void Refresh()
    {
        bool isAnother = m_shownHero != Hero.InventoryID;
        if (isAnother)
            (m_shownHero, m_isRaising) = (Hero.InventoryID, false);
        if (m_isRaising)
            return;

        CancelRoutines();
        bool unlocked = Hero.SaveData!.m_unlocked;
        int level = Hero.ProgressState!.LevelDisplay;
        int highest = unlocked ? Math.Max(level, Math.Min(CappedLevelDisplay, Levels?.ProgressCount ?? 0)) : level;
        (m_unlockedAnchor.IsActive, m_lockedAnchor.IsActive) = (unlocked, !unlocked);
        m_levelText.SetNumber(level);
        m_levelSlider.Show(level, highest, Math.Max(level + 1, isAnother ? 0 : m_levelSlider.Value));
        m_nextStar.Show(Hero);
        ShowDice();
        ShowChosenLevel();
        NoteLevelUpSeen(Hero.SaveData);
    }

    protected override void OnCreated()
    {
        m_levelUpButton.Initialize(interactable: OnLevelUpButtonClicked, nonInteractable: OnLevelUpButtonClicked);
        m_yardsticks =
            [.. Session.GameSettings.m_unlockableCombatants
                .Select(hero => Session.Loader.Require<CombatantTemplate>(hero).CreateCombatant(Session)!.StatsContainer!)];
    }

    protected override void OnDeactivated() => m_shownHero = null;

    private static void NoteLevelUpSeen(CombatantSaveData hero)
    {
        if (!AlertHelpers.CombatantCanLevelUp(hero) || hero.Progress.m_level < hero.m_highestPurchaseableLevelSeen)
            return;
        PlayerDataManager.Instance.MarkCombatantLevelUpSeen(hero.InventoryID);
        OnPurchasableLevelUpSeen?.Invoke(hero);
    }

    private void ShowDice()
    {
        m_dice.ClearEntries();
        foreach (var skill in Hero.ActivatableSkills)
        {
            foreach (var slot in DieSlot.AllOf(skill))
                m_dice.AddEntry<DieSlotEntry>(m_dieEntryTID)?.Initialize(slot, CharacterSheetSkillsTab.OnDieClicked);
        }
    }

    private void ShowChosenLevel()
    {
        if (m_isRaising)
            return;

        var (stats, progress) = (Hero.StatsContainer!, Hero.ProgressState!);
        var preview = ProgressionHelpers.CreatePreviewProgressionState(progress, ProgressionType.Level, LevelDelta);
        m_statAnchor.ClearEntries();
        foreach (var stat in StatEntry.ListedStats)
        {
            var row = m_statAnchor.AddEntry<StatEntry>(m_statEntryTID)!;
            row.Initialize(new(stat, stats.GetStatValue(stat.TID, progress), stats.GetStatValue(stat.TID, preview)));
            row.CompareWith(m_yardsticks.Max(other => other.GetStatValue(stat.TID, progress)));
        }

        var costs = ChosenCosts();
        bool isMaxed = progress.LevelDisplay >= Levels?.ProgressCount;
        m_targetText.SetText(LevelDelta > 0 ? new("SHEET_TO_LEVEL") : null, MadlibBlock.With("AMT", m_levelSlider.Value));
        m_noteText.SetText(
            LevelDelta > 0 ? new LocalizationText()
            : isMaxed ? "SHEET_HIGHEST_LEVEL"
            : progress.LevelDisplay >= CappedLevelDisplay ? "SHEET_CAPPED"
            : "SHEET_CHOOSE_LEVEL");
        m_xpVisual.Initialize(costs.FirstOrDefault(), showAmtOnly: false);

        // Too little gold leaves the button on: the click says where gold is found.
        m_levelUpButton.Initialize(
            "SHEET_LEVEL_UP", costs.Find(cost => cost.ID == AccountingHelpers.GOLD_CURRENCY),
            CheckBulkLevelIncrease(AccountingHelpers.GOLD_CURRENCY) == PlayerDataResponseStatus.None);
    }

    /// <summary>The experience first; none while no level is chosen.</summary>
    private List<CurrencyAmount> ChosenCosts() =>
        ProgressionHelpers.AccumulateProgressionCosts(Levels, Hero.ProgressState!.m_level, LevelDelta) is { } total
            ? [new(Session.GameSettings.m_combatantXPCurrencyID, total.m_xpRequired), .. Hero.Template!.CostsOf(total)]
            : [];

    private PlayerDataResponseStatus CheckBulkLevelIncrease(string? ignoreCurrency) =>
        ProgressionHelpers.CanPurchaseBulkLevelIncreaseCombatant(
            Hero.ProgressState, Hero.Template!.m_progressionMappingTID, HeroPurchases.XPCurrency, Session,
            Session.UserSaveData.PlayerProgression, Hero.Template.m_associatedCurrency, Hero.Template.GetGenericCurrencyID(Session),
            ignoreXPCheck: false, LevelDelta, ignoreCurrency: ignoreCurrency);

    private void OnLevelUpButtonClicked()
    {
        if (m_isRaising || LevelDelta < 1 || !HeroPurchases.Passes(CheckBulkLevelIncrease(null), ChosenCosts(), ENDPOINT))
            return;
        m_isRaising = true;
        Library.DetailsPanel?.BlockRefresh(true);
        DoBulkLevelIncrease(Hero.InventoryID!, LevelDelta);
    }

    private void DoBulkLevelIncrease(string inventoryID, int levels) => PlayerDataManager.Instance.BulkProgressCombatantLevel(
        inventoryID, levels, _ => AnimateStatUpgrades(levels),
        new CancelCallbackNetworkErrorHandler(() => DoBulkLevelIncrease(inventoryID, levels), EndRaising));

    private void AnimateStatUpgrades(int levels)
    {
        if (!IsLive)
            return;
        AudioManager.PlaySound("level-up");
        Library.CharacterRender.PlayRankUpAnimation();
        Library.DetailsPanel?.PlayLevelUpAnimation();
        m_levelText.SetNumber(Hero.ProgressState!.LevelDisplay);
        FloatTextUI.OpenUI(m_upgradeFloatTextTID, m_levelText.Owner, MadlibBlock.With("AMT", levels));
        StartRoutine(Reveal());

        IEnumerator Reveal()
        {
            yield return StatEntry.RevealGains(m_statAnchor.GetEntryList<StatEntry>(), m_staggerStatUpgradeTime);
            EndRaising();
        }
    }

    private void EndRaising()
    {
        m_isRaising = false;
        if (!IsLive)
            return;
        Library.DetailsPanel?.BlockRefresh(false);
        Refresh();
    }

    private void OnStatInfoButtonClicked() => StatInfoUI.OpenUI(Hero);
}
