namespace MORV.Client;

/// <summary>The tower while it is open: its sections from the bottom up, what they pay, and how long it stays so.</summary>
public sealed class TowerUI : Component
{
    private readonly EntryListElement m_entries = null!;
    private readonly DisplayInfoListVisual m_tierRewards = null!;
    private readonly CountdownTimer m_closesInCountdown = null!;
    private readonly int m_sectionEntryTID;

    private static TowerSettings Settings => Session.TowerSettings;
    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    public static void OpenUI() => UIManager.OpenTracked<TowerUI>(MORVUISettings.Instance.m_towerUITID)?.Initialize();

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_activityResourcesState);
        Listen(Session, nameof(Session.OnTowerDataUpdated), Refresh);
    }

    protected override void OnDeactivated() => ResourcesUI.PopResourcesState(this);

    private void Initialize()
    {
        Refresh();
        LoadingScreen.DelayWhileLoading(() => TowerClimb.ClaimFirstClearRewards());
    }

    private void Refresh()
    {
        if (!Tower.m_towerOpen)
        {
            UIManager.CloseUI(this);
            return;
        }

        m_closesInCountdown.SetEndTime(Tower.GetTowerEndTime(Settings, Session.UtcNow));

        // The section to climb next is the one under way, or else the highest that is open.
        var reached = Tower.m_sessionActive ? Tower.m_currentSessionFloorIndex : Session.BoardSaveData.m_farthestTowerFloorUnlocked + 1;
        var next = Settings.GetStartingFloorOfSection(Math.Min(reached, Settings.NumFloors - 1));
        m_tierRewards.Initialize(
            Settings.GetRewardsByName(TowerSettings.TOWER_ENCOUNTER_REWARD_SET_NAME, next), nameof(TowerUI));
        m_entries.ClearEntries();
        foreach (var startingFloor in Tower.m_towerSectionData.Keys.Order())
            m_entries.AddEntry<TowerSectionEntry>(m_sectionEntryTID)?.Initialize(startingFloor, isNext: startingFloor == next);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
