namespace MORV.Service;

/// <summary>Opens the tower and its floors to a developer.</summary>
[Api(BOARD_SERVICE, Developer = true)]
internal sealed class TowerConsoleCalls(Call call)
{
    private GameBoardSaveData Boards => call.Session.BoardSaveData;

    /// <summary>Resets the tower as if it had just opened by its schedule, but with other boards.</summary>
    public UpdateTowerResponseMessage CSRResetTowerMode()
    {
        TowerUpdater.BeginOpening(call, call.RNG.Next(int.MaxValue));
        return Answer();
    }

    /// <summary>Closes an open tower until its schedule opens it again, or opens a closed one for as long as usual.</summary>
    public UpdateTowerResponseMessage CSRFlipTowerModeActiveState()
    {
        var tower = TowerUpdater.Update(call);
        tower.m_csrClosed = tower.TowerOpen;
        tower.m_csrStartTime = tower.m_csrClosed ? 0 : call.UtcNow.ToUnixSeconds();
        return Answer();
    }

    /// <summary>If the floors are completed as well, their first-clear rewards are waiting for the player.</summary>
    public CSRUnlockTowerFloorsResponse CSRUnlockAllTowerFloors(CSRUnlockTowerFloorsRequest asked)
    {
        var tower = TowerUpdater.Update(call);
        Boards.CSRUnlockAllTowerFloors();
        if (asked.CompleteAllFloors)
        {
            var current = tower.CurrentSessionFloorIndex;
            for (var floor = 0; floor < call.Session.TowerSettings.NumFloors; floor++)
            {
                tower.SetNewFloorIndex(floor);
                Boards.UpdateTowerBoardComplete();
            }
            tower.SetNewFloorIndex(current);
        }

        return new() { CurrentTowerFloor = TowerUpdater.FloorOf(tower) };
    }

    /// <summary>Enters a section for free, even if it is still locked.</summary>
    public GenericTowerResponseMessage CSREnterTowerSection(GenericTowerRequestMessage asked)
    {
        var tower = TowerUpdater.Update(call);
        Refusal.Unless(tower.TowerSectionsData.ContainsKey(asked.TowerFloor), PlayerDataResponseStatus.InvalidTowerFloor);
        return TowerCalls.BeginRun(call, asked.TowerFloor);
    }

    private UpdateTowerResponseMessage Answer() => new() { CurrentTowerFloor = TowerUpdater.FloorOf(TowerUpdater.Update(call)) };
}
