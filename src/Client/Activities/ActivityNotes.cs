namespace MORV.Client;

/// <summary>The hub's list of activities, which says what is open and who waits there.</summary>
public sealed class ActivityNotes : Component
{
    [FromLayout] private readonly ActivityNote m_ring = null!, m_bigTable = null!, m_halls = null!, m_league = null!;
    [FromLayout] private readonly ActivityNote m_bounties = null!;
    [FromLayout] private readonly ActivityNote m_cellars = null!;
    [FromLayout] private readonly ActivityNote m_tower = null!;
    [FromLayout] private readonly SceneObject m_towerModeRoot = null!;

    /// <summary>Raised after the list was refreshed, because different places may be open now.</summary>
    public event Action? OnRefreshed;

    protected override void OnCreated() => m_bounties.OnOutdated = m_cellars.OnOutdated = m_tower.OnOutdated =
        m_ring.OnOutdated = m_bigTable.OnOutdated = m_halls.OnOutdated = m_league.OnOutdated = Refresh;

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnBountyBoardDataUpdated), Refresh);
        Listen(Session, nameof(Session.OnDungeonsUpdated), Refresh);
        Listen(Session, nameof(Session.OnTowerDataUpdated), Refresh);
        Listen(Session, nameof(Session.OnUserDataUpdated), Refresh);
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonUpdated), Refresh);
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonUpdateInProgress), Refresh);
        Refresh();
    }

    public void Refresh()
    {
        ShowToday<HeroArenaData>(m_ring);
        ShowToday<BossBattleData>(m_bigTable);
        ShowToday<FactionStrongholdData>(m_halls);
        ShowLeague();
        m_towerModeRoot.IsActive = Session.GameSettings.ShowTowerMode;
        ShowBounties(Session.BoardSaveData.BountyBoardData);
        ShowCellars();
        ShowTower(Session.TowerSettings, Session.BoardSaveData.TowerState);
        OnRefreshed?.Invoke();
    }

    /// <summary>Shows a kind of dungeon of which different ones are open each day: either one, or two with separate attempts.</summary>
    private static void ShowToday<T>(ActivityNote note) where T : DungeonTypeData
    {
        var today = Session.DungeonSettings.GetAllDungeonsByType<T>(Session.Loader)
            .FindAll(dungeon => !dungeon.FutureUnlock && dungeon.EntryAllowed(Session, Session.UtcNow));
        var left = today.FindAll(dungeon => Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon) > 0);
        var tries = left.DistinctBy(dungeon => dungeon.GroupID).Sum(Session.GetStandardOrBonusAttemptsRemainingForDungeon);
        var faceTID = (left.FirstOrDefault() ?? today.FirstOrDefault())?.DisplaySpriteTID ?? tid.NULL;
        if (left.Count == 0)
            note.Show(true, "DUNGEON_TOMORROW_IN", until: Session.DungeonsResetTime, faceTID: faceTID, isDone: true);
        else if (left.Count == 1)
            note.Show(true, "DUNGEON_TODAY", MadlibBlock.With("NAME", left[0].DisplayName).AddArg("AMT", tries), Session.DungeonsResetTime, faceTID);
        else
            note.Show(true, "DUNGEON_TRIES_LEFT", MadlibBlock.With("AMT", tries), Session.DungeonsResetTime, faceTID);
    }

    private void ShowLeague()
    {
        if (PvPManager.Instance.IsSeasonUpdateInProgress)
            m_league.Show(true, "LEAGUE_BEING_COUNTED");
        else
            m_league.Show(true, "TOWER_TIME_LEFT", until: PvPManager.Instance.NextSeasonResetTime);
    }

    private void ShowBounties(BountyBoardSaveData data)
    {
        if (!Session.AreBountyBoardsUnlocked)
            m_bounties.Show(false, "BOUNTY_LOCKED");
        else if (data.IsRefreshDue(Session.UtcNow))
            m_bounties.Show(true, "BOUNTY_NEW_NOTICES");
        else if (data.m_bounties.Exists(bounty => bounty.IsUnderWay))
            m_bounties.Show(true, "BOUNTY_UNDER_WAY", until: data.NextRefreshTime);
        else
            m_bounties.Show(true, "BOUNTY_TRIES_LEFT", MadlibBlock.With("AMT", data.AttemptsRemaining), data.NextRefreshTime);
    }

    private void ShowCellars()
    {
        var dungeons = Session.DungeonSettings.GetAllDungeonsByType<RotatingDungeonData>(Session.Loader)
            .FindAll(dungeon => dungeon.IsUnlocked(Session));
        var tries = dungeons.Sum(dungeon => Math.Max(0, Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon)));
        if (dungeons.Count == 0)
            m_cellars.Show(false, "DUNGEON_CELLARS_LOCKED");
        else if (tries > 0)
            m_cellars.Show(true, "DUNGEON_TRIES_LEFT", MadlibBlock.With("AMT", tries), faceTID: dungeons[0].DisplaySpriteTID);
        else
            m_cellars.Show(true, "DUNGEON_TRIES_AGAIN_IN", until: Session.DungeonsResetTime, faceTID: dungeons[0].DisplaySpriteTID, isDone: true);
    }

    private void ShowTower(TowerSettings settings, TowerStateSaveData tower)
    {
        if (!settings.IsTowerUnlocked(Session))
            m_tower.Show(false, "TOWER_LOCKED");
        else if (tower.TowerOpen)
            m_tower.Show(true, "TOWER_TIME_LEFT", until: tower.GetTowerEndTime(settings, Session.UtcNow));
        else
            m_tower.Show(false, "TOWER_OPENS_IN", until: settings.Schedule.GetNextStartTime(Session.UtcNow));
    }
}
