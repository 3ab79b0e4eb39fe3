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
    /// <summary>-1 when the section is over.</summary>
    public int CurrentTowerFloorIndex { get; set; }

    /// <summary>Of the floors that are still to play.</summary>
    public List<GameBoardStateSaveData> BoardStates { get; set; } = [];
}

/// <summary>The tower itself comes with the board's modifications.</summary>
public class UpdateTowerResponseMessage : InventoryModifyingResponseMessage
{
    public (bool IsValid, int FloorIndex) CurrentTowerFloor { get; set; }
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
