using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>The calls for a run through a section of the tower.</summary>
[Api(BOARD_SERVICE)]
internal sealed class TowerCalls(Call call)
{
    private TowerSettings Settings => call.Session.TowerSettings;

    public GenericTowerResponseMessage EnterTowerSection(GenericTowerRequestMessage asked)
    {
        PayEntrance(call, asked.TowerFloor, AccountingHelpers.ENTER_TOWER);
        return BeginRun(call, asked.TowerFloor);
    }

    public RestoreActiveTowerSessionResponseMessage RestoreActiveTowerSession()
    {
        var tower = TowerUpdater.Update(call);
        Refusal.Unless(tower.TowerOpen, DungeonBlockedBySchedule);
        return new()
        {
            CurrentTowerFloorIndex = tower.CurrentSessionFloorIndex,
            BoardStates = [.. tower.GetRemainingFloors(Settings).Select(floor => call.Session.GetBoardState(floor.BoardTID)!)],
        };
    }

    public GenericTowerResponseMessage ClaimFirstClearReward(GenericTowerRequestMessage asked)
    {
        var tower = call.Changes.ChangeTower();
        Refusal.Unless(!tower.m_firstClearClaimedFloors.Contains(asked.TowerFloor), TowerFloorFirstRewardsAlreadyClaimed);
        Refusal.Unless(tower.m_firstClearUnclaimedFloors.Contains(asked.TowerFloor), InvalidTowerFloor);
        call.Changes.Grant([Settings.GetFirstClearReward(asked.TowerFloor)], AccountingHelpers.BOARD_COMPLETE_REWARD);
        tower.SetFirstClearRewardClaimed(asked.TowerFloor, Settings);
        return new();
    }

    public InventoryModifyingResponseMessage ClearActiveTowerSessionData()
    {
        TowerUpdater.Update(call);
        TowerUpdater.EndRun(call);
        return new();
    }

    internal static GenericTowerResponseMessage BeginRun(Call call, int startingFloor)
    {
        TowerUpdater.EndRun(call);
        call.Changes.StartTowerSession(startingFloor);
        call.Changes.Events.PostEvent(new GameModeEnteredData(GameModeEnteredProgressCounter.TOWER));
        var floors = call.Session.BoardSaveData.TowerState.GetRemainingFloors(call.Session.TowerSettings);
        return new() { NewBoardStates = [.. floors.Select(floor => BoardSetUp.LayOut(call.Changes, floor.BoardTID, floor.Seed))] };
    }

    /// <summary>Called when the story of the run's current floor is completed.</summary>
    internal static void CompleteFloor(BoardVisit visit)
    {
        var settings = visit.Session.TowerSettings;
        var floor = visit.Session.BoardSaveData.TowerState.CurrentSessionFloorIndex;
        // Because of this source, the quest's sheet shows the rewards.
        visit.Grant(settings.GetProgressionForTowerLevel(floor, visit.Session)?.BonusRewards, AccountingHelpers.BOARD_COLLECT_GOAL_REWARD);
        if (floor == settings.GetFinalFloorOfSection(floor))
            TowerParty.Disband(visit.Changes);
    }

    /// <summary>Charges the price of a section. It is open to players who have completed the one below.</summary>
    internal static TowerStateSaveData PayEntrance(Call call, int startingFloor, string source)
    {
        var session = call.Session;
        var tower = TowerUpdater.Update(call);
        Refusal.Unless(session.TowerSettings.IsTowerUnlocked(session), DungeonLocked);
        Refusal.Unless(tower.TowerOpen, DungeonBlockedBySchedule);
        Refusal.Unless(tower.TowerSectionsData.ContainsKey(startingFloor), InvalidTowerFloor);
        Refusal.Unless(startingFloor <= session.BoardSaveData.FarthestTowerFloorUnlocked + 1, DifficultyLevelLocked);
        Refusal.IfError(call.Changes.Charge([session.TowerSettings.SectionEntranceCost], source));
        return tower;
    }
}
