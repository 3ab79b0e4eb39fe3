namespace MORV.Shared;

/// <summary>A request about one floor of the tower: the first of a section to enter it, or the last to claim its reward.</summary>
public class GenericTowerRequestMessage
{
    public int TowerFloor { get; set; }
}

/// <summary>Wins a section without playing it. It must have been cleared before.</summary>
public sealed class TowerAutoWinReqestMessage : GenericTowerRequestMessage
{
    public List<string> CombatTeam { get; set; } = [];
}

public sealed class GenericTowerResponseMessage : InventoryModifyingResponseMessage
{
    public List<GameBoardStateSaveData> NewBoardStates { get; set; } = [];

    public override void Apply(GameSession session, AnsweredCall call)
    {
        NewBoardStates.ForEach(session.AddBoardState);
        base.Apply(session, call);
    }
}

public sealed class RestoreActiveTowerSessionResponseMessage : InventoryModifyingResponseMessage
{
    public int CurrentTowerFloorIndex { get; set; }

    /// <summary>The boards of the floors that are left.</summary>
    public List<GameBoardStateSaveData> BoardStates { get; set; } = [];

    /// <summary>The floor below, if the game doesn't know yet that it was completed. The service always leaves this null.</summary>
    public GameBoardStateSaveData? CompletedBoard { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        // This comes first, while the tower's state still points to the completed floor.
        if (CompletedBoard is not null)
        {
            session.AddBoardState(CompletedBoard);
            session.BoardSaveData.UpdateTowerBoardComplete();
        }

        base.Apply(session, call);
        session.BoardSaveData.TowerState.SetNewFloorIndex(CurrentTowerFloorIndex);
    }
}

public class UpdateTowerResponseMessage : InventoryModifyingResponseMessage
{
    /// <summary>Not valid if there is no run.</summary>
    public (bool IsValid, int FloorIndex) CurrentTowerFloor { get; set; }

    /// <summary>The service leaves this null, because it sends the state with the board's modifications.</summary>
    public TowerStateSaveData? NewTowerState { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        session.UpdateTowerData(NewTowerState);
        if (CurrentTowerFloor.IsValid)
            session.BoardSaveData.TowerState.SetNewFloorIndex(CurrentTowerFloor.FloorIndex);
    }
}

/// <summary>Unlocks all floors for a developer.</summary>
public sealed class CSRUnlockTowerFloorsRequest
{
    /// <summary>Whether the floors also count as completed.</summary>
    public bool CompleteAllFloors { get; set; }
}

public sealed class CSRUnlockTowerFloorsResponse : UpdateTowerResponseMessage
{
    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        session.BoardSaveData.CSRUnlockAllTowerFloors();
    }
}
