namespace MORV.Shared;

/// <summary>Takes a bounty on, or goes back to one.</summary>
public sealed class EnterBountyBoardRequest
{
    public string? BountyID { get; set; }
}

public sealed class EnterBountyBoardResponse : GoalsModifyingResponseMessage
{
    public BountyBoardSaveData.BountySaveData? BountyData { get; set; }
    public int AttemptsRemaining { get; set; }

    /// <summary>Null for a bounty that was begun before.</summary>
    public GameBoardStateSaveData? NewBoardData { get; set; }

    public override bool IsWhole => BountyData is not null;

    public override void Apply(GameSession session, AnsweredCall call)
    {
        session.BoardSaveData.UpdateBounty(BountyData!);
        session.BoardSaveData.SetBountyAttemptsRemaining(AttemptsRemaining);
        if (NewBoardData is not null)
            session.AddBoardState(NewBoardData);
        base.Apply(session, call);
    }
}

/// <summary>Asks for the notices as they are now.</summary>
[Tagged]
public sealed class BountyBoardUpdatePollRequest
{
    /// <summary>The board being played, whose bounty must not be taken away; 0: none.</summary>
    public int CurrentBoardTID { get; set; }
}

public sealed class UpdateBountyBoardStateResponse : InventoryModifyingResponseMessage
{
    public BountyBoardSaveData? NewBountyBoardData { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        session.UpdateBountyBoardData(NewBountyBoardData);
        base.Apply(session, call);
    }
}
