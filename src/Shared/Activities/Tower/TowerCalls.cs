namespace MORV.Shared;

/// <summary>Names a floor of the tower: the first of a section to enter, or the last for its reward.</summary>
public class GenericTowerRequestMessage
{
    public int TowerFloor { get; set; }
}

/// <summary>Wins a section that was cleared before without playing it.</summary>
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

    /// <summary>Of the floors that are still to play.</summary>
    public List<GameBoardStateSaveData> BoardStates { get; set; } = [];

    /// <summary>The floor below, where the game hasn't heard yet that it is done; null: it has.</summary>
    public GameBoardStateSaveData? CompletedBoard { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        // First, while the tower still stands at the floor that was completed.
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
    /// <summary>Not valid: no run is under way.</summary>
    public (bool IsValid, int FloorIndex) CurrentTowerFloor { get; set; }

    /// <summary>Null: it comes with the board's modifications, or is as it was.</summary>
    public TowerStateSaveData? NewTowerState { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        session.UpdateTowerData(NewTowerState);
        if (CurrentTowerFloor.IsValid)
            session.BoardSaveData.TowerState.SetNewFloorIndex(CurrentTowerFloor.FloorIndex);
    }
}

/// <summary>A developer opens all floors.</summary>
public sealed class CSRUnlockTowerFloorsRequest
{
    /// <summary>They count as climbed, too.</summary>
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
