namespace MORV.Service;

/// <summary>Opens and closes the tower by its schedule.</summary>
[Polls]
internal sealed class TowerUpdater(Call call)
{
    public UpdateTowerResponseMessage PollForTowerModeUpdate()
    {
        return new() { CurrentTowerFloor = FloorOf(Update(call)) };
    }

    internal static (bool IsValid, int FloorIndex) FloorOf(TowerStateSaveData tower) => (tower.SessionActive, tower.CurrentSessionFloorIndex);

    /// <summary>Brings the player's tower up to date. A run ends with the opening period in which it began.</summary>
    internal static TowerStateSaveData Update(Call call)
    {
        var settings = call.Session.TowerSettings;
        var tower = call.Changes.ChangeTower();
        tower.m_lastTowerModeReset = ClockBounds.ClampPast(tower.m_lastTowerModeReset, call.UtcNow.ToUnixSeconds());
        var opened = settings.Schedule.GetStartTime(call.UtcNow);
        if (tower.LastTowerModeResetDate < opened)
            BeginOpening(call, unchecked((int)opened.ToUnixSeconds()));
        tower.m_towerOpen = !tower.m_csrClosed && call.UtcNow < tower.GetTowerEndTime(settings, call.UtcNow);
        if (tower.SessionActive && !tower.TowerOpen)
            EndRun(call);
        return tower;
    }

    /// <summary>Starts an opening period with new floors and first-clear rewards. Old rewards that weren't collected are sent by mail.</summary>
    internal static void BeginOpening(Call call, int seed)
    {
        var settings = call.Session.TowerSettings;
        var tower = call.Changes.ChangeTower();
        if (tower.SessionActive)
            EndRun(call);
        tower.m_lastTowerModeReset = call.UtcNow.ToUnixSeconds();
        tower.m_version = TowerStateSaveData.CURRENT_VERSION;
        tower.m_csrClosed = false;
        UnclaimedRewards.Send(call, tower.m_firstClearUnclaimedFloors.Select(settings.GetFirstClearReward).OfType<SKUAmount>());
        tower.m_firstClearUnclaimedFloors.ToList().ForEach(floor => tower.SetFirstClearRewardClaimed(floor, settings));
        tower.m_firstClearClaimedFloors.Clear();
        tower.m_towerSectionData = GenerateSections(call.Session, new RNGContainer(seed));
        if (!settings.IsTowerUnlocked(call.Session))
            return;

        var missing = settings.ResetCurrencies.Select(sku => new SKUAmount(sku.ID, sku.Amount - call.Session.GetBalance(sku.ID)));
        call.Changes.Grant(missing, AccountingHelpers.RESET_TOWER);
    }

    internal static void EndRun(Call call)
    {
        UnclaimedRewards.SendStash(call, call.Session.CurrentTowerBoardTID);
        call.Session.BoardSaveData.TowerState.m_enemyHealthPerc.Clear();
        call.Session.EndTowerSession();
        TowerParty.Disband(call.Changes);
    }

    // The seed depends only on the opening period, so all players climb the same tower.
    private static Dictionary<int, TowerSectionSaveData> GenerateSections(GameSession session, RNGContainer random)
    {
        var settings = session.TowerSettings;
        var sections = new Dictionary<int, TowerSectionSaveData>();
        for (var floor = 0; settings.GetFinalFloorOfSection(floor) < settings.NumFloors; floor += settings.NumBoardsPerSection)
        {
            var boards = settings.BoardTIDs.Distinct().ToList();
            boards.Shuffle(random.SystemRNG);
            var top = settings.TopFloorBoardTIDs[random.Next(settings.TopFloorBoardTIDs.Count)];
            sections[floor] = new TowerSectionSaveData
            {
                m_floorData = [.. boards.Take(settings.NumBoardsPerSection - 1).Append(top)
                    .Select(boardTID => new TowerFloorData { m_boardTID = boardTID, m_seed = random.Next(int.MaxValue) })],
                m_bossEncounterTID = FindBossEncounter(session, top),
            };
        }

        return sections;
    }

    private static int FindBossEncounter(GameSession session, int boardTID) =>
        session.Loader.Require<BoardTemplate>(boardTID).BoardStorySteps[^1].Tiles
            .Select(session.Loader.LoadAsset<TileTemplate>)
            .FirstOrDefault(tile => tile?.DescriptorTIDs.Contains(session.BoardSettings.TowerBossTileDescriptorTID) == true)
            ?.GetFirstCardTID(session.Loader) ?? 0;
}
