namespace MORV.Client;

/// <summary>The list of the tower's sections from the bottom up, with their rewards and the time until the tower closes.</summary>
public sealed class TowerUI : Component
{
    private const string INV_ITEM_UI_MARKER = "TowerInfo";

    [FromLayout] private readonly CullToRect m_entryCullToRect = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_tierRewards = null!;
    [FromLayout] private readonly CountdownTimer m_closesInCountdown = null!;
    [FromLayout] private readonly Label m_sweepingNote = null!;

    /// <summary>Blocks all clicks while a section is being won at once.</summary>
    [FromLayout] private readonly SceneObject m_clickBlocker = null!;

    [FromLayout, TemplateIDField] private readonly int m_sectionEntryTID;

    /// <summary>The first floor of the highest section that is open to the player.</summary>
    public static int NextSection =>
        Settings.GetStartingFloorOfSection(Math.Min(Session.BoardSaveData.FarthestTowerFloorUnlocked + 1, Settings.NumFloors - 1));

    private static TowerSettings Settings => Session.TowerSettings;
    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    public static TowerUI? OpenUI()
    {
        var screen = GameManager.ShuttingDown ? null : UIManager.OpenTracked<TowerUI>(MORVUISettings.Instance.TowerUITID);
        screen?.Initialize();
        return screen;
    }

    public void SetClickblockerEnabled(bool isOn) => m_clickBlocker.IsActive = isOn;

    public static void OnCharacterSelectionOpened(bool isOpen)
    {
        if (!isOpen)
            TowerClimb.CheckForFirstClearReward();
    }

    public void Initialize()
    {
        SetClickblockerEnabled(false);
        RecreateFloorSectionEntries();
        m_tierRewards.Initialize(AccountingHelpers.GetDisplayInfos(Session, Settings.Rewards), INV_ITEM_UI_MARKER);
        m_sweepingNote.SetMadlibArgs("AMT", VipProgressionCostTemplate.GetLevelTowerAutoWinEnabled(Session));
        Refresh();
        m_entryCullToRect.Owner.GetAbove<ScrollView>().CenterToRow(m_entryCullToRect.GetCullNodeData(NextSection)?.CullNodeRect);
        LoadingScreen.DelayWhileLoading(TowerClimb.CheckForFirstClearReward);
    }

    public void RecreateFloorSectionEntries()
    {
        DestroyFloorSectionEntries();
        CreateFloorSectionEntries();
    }

    public void DestroyFloorSectionEntries() => m_entryCullToRect.Clear();

    public void CreateFloorSectionEntries()
    {
        var size = Settings.NumBoardsPerSection;
        var floors = Session.Loader.LoadAsset<TowerEnemyDifficultyList>(Settings.EnemyDifficultyTID);
        for (var floor = 0; size > 0 && floor + size < floors?.ProgresionList.Count; floor += size)
            m_entryCullToRect.AddCullNode(new TowerCullNodeData(m_sectionEntryTID, this, floor));
    }

    /// <summary>Updates everything, or closes the screen if the tower has closed.</summary>
    /// <returns>False if the tower has closed.</returns>
    public bool Refresh()
    {
        var end = Tower.GetTowerEndTime(Settings, Session.UtcNow);
        if (!Tower.TowerOpen || end <= Session.UtcNow)
        {
            UIManager.CloseUI(this);
            return false;
        }

        m_closesInCountdown.SetEndTime(end);
        foreach (var section in m_entryCullToRect.GetCullNodes<TowerCullNodeData>())
            section.Refresh();
        return true;
    }

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.TowerInfoUITID);

    protected override void OnCreated() => m_closesInCountdown.OnCountdownComplete = OnTowerChanged;

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.ActivityResourcesState);
        Listen(Session, nameof(Session.OnTowerDataUpdated), OnTowerChanged);
        Listen(typeof(TowerCharacterSelectionUI), nameof(TowerCharacterSelectionUI.OnOpen), OnCharacterSelectionOpened);
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        DestroyFloorSectionEntries();
    }

    private void OnTowerChanged()
    {
        if (!Refresh())
            TowerClimb.ShowClosed();
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
