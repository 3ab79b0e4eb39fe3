namespace MORV.Client;

/// <summary>The levels of one dungeon, to fight or to win at once, and the attempts that are left today.</summary>
public class DungeonDifficultyListUI : Component
{
    public const string INV_ITEM_UI_MARKER = "DungeonDifficultyList";

    [FromLayout] protected readonly Label m_titleText = null!;
    [FromLayout] protected readonly Image? m_icon;
    [FromLayout] private readonly DisplayInfoListVisual? m_lootDisplay;
    [FromLayout] private readonly Label m_attemptsRemainingText = null!;
    [FromLayout] private readonly CountdownTimer m_attemptsRefreshText = null!;
    [FromLayout] private readonly CoreButton m_back = null!, m_addAttemptsButton = null!, m_infoButton = null!, m_heroesButton = null!;

    /// <summary>The rows are in one of these two. In the second one, only visible rows exist.</summary>
    [FromLayout] private readonly EntryListElement? m_listRoot;
    [FromLayout] private readonly CullToRect? m_entryCullToRect;

    [FromLayout] private readonly int m_dungeonDifficultyLevelEntryTID;

    private readonly List<DungeonDifficultyItemCullNodeData> m_entries = [];
    private int m_recommendedHeroesTID;

    protected DungeonTemplate? Template { get; set; }

    private IEnumerable<DungeonDifficultyLevelEntry> Rows =>
        m_listRoot?.GetEntryList<DungeonDifficultyLevelEntry>() ?? m_entries.Select(node => node.Instance).OfType<DungeonDifficultyLevelEntry>();

    /// <param name="recommendedHeroesTID">0 for the dungeon's own list.</param>
    public static DungeonDifficultyListUI? OpenUI(int uiTID, DungeonTemplate? template, int recommendedHeroesTID)
    {
        var screen = template is null ? null : UIManager.OpenTracked<DungeonDifficultyListUI>(uiTID);
        screen?.Initialize(template!, recommendedHeroesTID);
        return screen;
    }

    public virtual void Initialize(DungeonTemplate template, int recommendedHeroesTID)
    {
        Template = template;
        m_recommendedHeroesTID = tid.IsNull(recommendedHeroesTID) ? template.RecommendedHeroesSetTID : recommendedHeroesTID;
        m_heroesButton.Owner.IsActive = !tid.IsNull(m_recommendedHeroesTID);
        PlayerDataManager.Instance.MarkDungeonGroupSeen(template.GroupID, seen: true);
        Refresh(recreateEntries: true);
        ShowNextLevel();
    }

    public virtual void Refresh(bool recreateEntries)
    {
        if (Template is not { } dungeon)
            return;
        m_titleText.SetText(dungeon.DisplayName);
        m_attemptsRefreshText.SetEndTime(FindNextTries(dungeon));
        RefreshAttemptsDisplay();
        m_addAttemptsButton.Owner.IsActive =
            VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(Session, dungeon) != VipProgressionCostTemplate.NO_LEVEL;
        if (recreateEntries)
            RecreateEntries();
    }

    public void RefreshAttemptsDisplay()
    {
        Template?.ShowTries(m_attemptsRemainingText);
    }

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void CreateEntries()
    {
        CreateDifficultyLevelEntries();
        CreateLootEntries();
    }

    public void DestroyEntries()
    {
        DestroyDifficultyLevelEntries();
        DestroyLootEntries();
    }

    public void CreateDifficultyLevelEntries()
    {
        foreach (var index in Enumerable.Range(0, Template!.DifficultyLevelCount))
        {
            if (Template.GetDifficultyLevel(index, Session.Loader) is null)
                continue;
            if (m_entryCullToRect is not null)
                CreateCullDifficultyEntry(index);
            else
                CreateNonCullDifficultyEntry(index);
        }
    }

    public void CreateCullDifficultyEntry(int index)
    {
        var node = new DungeonDifficultyItemCullNodeData(
            m_dungeonDifficultyLevelEntryTID, Template!, this, index, OnAutoWinSuccess, m_recommendedHeroesTID);
        m_entries.Add(node);
        m_entryCullToRect!.AddCullNode(node);
    }

    public void CreateNonCullDifficultyEntry(int index) =>
        m_listRoot?.AddEntry<DungeonDifficultyLevelEntry>(m_dungeonDifficultyLevelEntryTID)
            ?.Initialize(this, Template!, index, OnAutoWinSuccess, m_recommendedHeroesTID);

    public void DestroyDifficultyLevelEntries()
    {
        m_listRoot?.ClearEntries();
        m_entryCullToRect?.Clear();
        m_entries.Clear();
    }

    public void CreateLootEntries() =>
        m_lootDisplay?.Initialize(AccountingHelpers.GetDisplayInfos(Session, Template!.RewardPanelInfoTIDs), INV_ITEM_UI_MARKER);

    public void DestroyLootEntries() => m_lootDisplay?.Clear();

    public void OnAutoWinSuccess() => RefreshAttemptsDisplay();

    public void OnIncreaseAttemptsButtonClicked() => Template?.OfferVipForAttempts();

    public void OnInfoButtonClicked()
    {
        if (Template is not null)
            DungeonInfoUI.OpenUI(Template);
    }

    public void OnRecommendedHeroClicked()
    {
        if (Template is { RecommendedHeroesSetTID: not tid.NULL and var own })
            CharacterLibraryRecommendedUI.OpenUI(own);
        else if (Rows.FirstOrDefault()?.RuneSet is { } runes)
            CharacterLibraryRecommendedUI.OpenUI(runes.RecommendedHeroesSetTID);
    }

    protected override void OnCreated()
    {
        m_attemptsRefreshText.OnCountdownComplete = () => Refresh(recreateEntries: false);
        m_back.Clicked += OnCloseButtonClicked;
        m_addAttemptsButton.Clicked += OnIncreaseAttemptsButtonClicked;
        m_infoButton.Clicked += OnInfoButtonClicked;
        m_heroesButton.Clicked += OnRecommendedHeroClicked;
    }

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnDungeonsUpdated), OnDungeonsUpdated);

        // An event with additional attempts may have begun or ended.
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnDungeonsUpdated);
    }

    protected override void OnDeactivated()
    {
        DestroyEntries();
        Template = null;
    }

    /// <summary>Returns when the daily attempts are renewed.</summary>
    protected virtual DateTime FindNextTries(DungeonTemplate dungeon) => dungeon.GetDailyAttemptsResetTime(Session);

    protected virtual void OnCloseButtonClicked()
    {
        var dungeon = Template;
        UIManager.CloseUI(this);
        dungeon?.KindOnScreen()?.OpenUI();
    }

    /// <summary>Scrolls to the highest unlocked level.</summary>
    private void ShowNextLevel()
    {
        var next = Session.GetDungeonGroupSaveData(Template!)?.HighestUnlockedDifficultyLevel ?? 0;
        if (m_entryCullToRect?.GetCullNodeData(next)?.CullNodeRect is { } row)
            row.Owner.GetAbove<ScrollView>().CenterToRow(row);
    }

    private void OnDungeonsUpdated()
    {
        Refresh(recreateEntries: false);
        foreach (var row in Rows)
            row.Refresh();
    }
}
