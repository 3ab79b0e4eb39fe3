namespace MORV.Shared;

/// <summary>Resets journeys to their beginning.</summary>
public sealed class ResetBoardJourneyRequestMessage
{
    public List<int> BoardTIDs { get; set; } = [];
}

public sealed class ResetBoardJourneyResponseMessage : GoalsModifyingResponseMessage
{
    public List<GameBoardStateSaveData> NewBoardStates { get; set; } = [];
    public TowerStateSaveData? NewTowerState { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        NewBoardStates.ForEach(session.AddBoardState);
        session.UpdateTowerData(NewTowerState);
    }
}
