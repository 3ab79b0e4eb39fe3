namespace MORV.Client;

/// <summary>Buys levels of one skill: a slider chooses how many, and the details show the result.</summary>
public sealed class SkillUpgradeUI : Component
{
    private const string ENDPOINT = nameof(PlayerDataManager.ProgressSkill);

    [TemplateIDField] private readonly int m_skillUpgradePreviewEntryTID, m_costTID;
    private readonly SkillDetailsPanel m_upgradeDetailsPanel = null!;
    private readonly LevelSlider m_levelSlider = null!;
    private readonly Label m_targetText = null!, m_noteText = null!;
    private readonly EntryListElement m_previewEntryAnchor = null!, m_otherCosts = null!;
    private readonly CurrencyButtonObjects m_currencyButton = null!;
    private readonly TooltipArea m_upgradeDisabledTooltip = null!;

    private string m_heroID = "";
    private SkillTemplate? m_skillTemplate;
    private bool m_upgradeInProgress;

    private SkillTemplate Skill => m_skillTemplate!;
    private CombatantSaveData Hero => Session.GetCombatantSaveData(m_heroID)!;
    private ProgressionSaveData Progress => Hero.GetSkillSaveData(Skill.TID)!.Progress;
    private BaseProgressionCostTemplate<SkillProgressionCost> Table =>
        ProgressionHelpers.GetSkillCostTable(Skill.TID, Session.Loader)!;

    /// <summary>0 at the highest level.</summary>
    private int LevelDelta => m_levelSlider.Value - Progress.LevelDisplay;

    private PlayerDataResponseStatus Verdict =>
        ProgressionHelpers.CanPurchaseSkillLevelIncrease(Hero, Skill.TID, LevelDelta, Session);

    /// <summary>For a skill of that hero which has a table of levels.</summary>
    public static void OpenUI(string heroInventoryID, SkillTemplate skill)
    {
        if (UIManager.OpenTracked<SkillUpgradeUI>(MORVUISettings.Instance.m_skillUpgradeUITID) is not { } screen)
            return;
        (screen.m_heroID, screen.m_skillTemplate) = (heroInventoryID, skill);
        screen.ChooseNextLevel();
    }

    protected override void OnCreated() =>
        m_currencyButton.Initialize(interactable: OnUpgradeBtnClicked, nonInteractable: OnUpgradeBtnClicked);

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);

    protected override void OnDeactivated() => (m_skillTemplate, m_upgradeInProgress) = (null, false);

    private void ChooseNextLevel()
    {
        m_upgradeInProgress = false;
        if (!IsLive)
            return;
        int next = Math.Min(Progress.LevelDisplay + 1, Table.ProgressCount);
        m_levelSlider.Show(next, Table.ProgressCount, next);
        Refresh();
    }

    private void Refresh()
    {
        if (m_upgradeInProgress)
            return;

        int slots = Hero.Progress.NumSlotsUnlocked(Hero.GetSkillIndex(Skill.TID));
        m_upgradeDetailsPanel.Initialize(Skill, Progress, At(Progress.m_level + LevelDelta));
        m_previewEntryAnchor.ClearEntries();
        for (int level = Progress.m_level + 1; level < Table.ProgressCount; level++)
        {
            int required = Table.GetCostForIndex(level)!.m_unlockedSlotsRequired;
            m_previewEntryAnchor.AddEntry<SkillUpgradePreviewEntry>(m_skillUpgradePreviewEntryTID)
                ?.Initialize(Skill, At(level), At(level - 1), required, slots < required, isChosen: level < m_levelSlider.Value);
        }

        var others = ChosenCosts();
        var gold = others.Find(cost => cost.ID == AccountingHelpers.GOLD_CURRENCY);
        others.RemoveAll(cost => cost == gold);
        m_otherCosts.ClearEntries();
        others.ForEach(cost => m_otherCosts.AddEntry<CurrencyBalanceVisual>(m_costTID)?.Initialize(cost, showAmtOnly: false));

        // Too little gold leaves the button on: the click says where gold is found.
        bool needsSlots = Verdict == PlayerDataResponseStatus.NextSkillLevelLocked;
        m_currencyButton.Initialize(
            "SHEET_UPGRADE", gold,
            LevelDelta > 0 && !needsSlots && others.TrueForAll(cost => Session.CanSpendAmount(cost.ID, cost.Amount)));
        m_upgradeDisabledTooltip.Text = needsSlots ? Session.LocSettings.m_increaseRank : null;
        m_targetText.SetText(
            LevelDelta > 0 ? "SHEET_FROM_LEVEL_TO" : "SHEET_HIGHEST_LEVEL",
            MadlibBlock.With("CUR", Progress.LevelDisplay).AddArg("AMT", m_levelSlider.Value));
        m_noteText.SetText(
            needsSlots ? new("SHEET_NEEDS_SLOTS_NOTE") : null,
            MadlibBlock.With("AMT", Table.GetCostForIndex(m_levelSlider.Value - 1)!.m_unlockedSlotsRequired));
    }

    private ProgressionSaveData At(int level) => new(Progress) { m_level = level };

    private List<CurrencyAmount> ChosenCosts() => Hero.GetTemplate(Session.Loader)!.CostsOf(
        ProgressionHelpers.AccumulateProgressionCosts(Table, Progress.m_level, LevelDelta));

    private void OnUpgradeBtnClicked()
    {
        if (m_upgradeInProgress || LevelDelta < 1)
            return;
        if (Verdict == PlayerDataResponseStatus.NextSkillLevelLocked)
        {
            m_upgradeDisabledTooltip.ShowTooltip();
        }
        else if (HeroPurchases.Passes(Verdict, ChosenCosts(), ENDPOINT))
        {
            m_upgradeInProgress = true;
            DoUpgradeSkill(m_heroID, Skill.TID, LevelDelta);
        }
    }

    private void DoUpgradeSkill(string heroID, int skillTID, int levels) => PlayerDataManager.Instance.ProgressSkill(
        heroID, skillTID, ProgressionType.Level, levels, _ => OnUpgraded(levels),
        new CancelCallbackNetworkErrorHandler(() => DoUpgradeSkill(heroID, skillTID, levels), ChooseNextLevel));

    private void OnUpgraded(int levels)
    {
        AudioManager.PlaySound("upgrade");
        m_upgradeDetailsPanel.AnimateUpgrade(levels);
        ChooseNextLevel();
    }

    private void OnCloseClicked()
    {
        if (!m_upgradeInProgress)
            UIManager.CloseUI(this);
    }
}
