namespace MORV.Shared;

/// <summary>Starts a bounty, or returns to one.</summary>
public sealed class EnterBountyBoardRequest
{
    public string? BountyID { get; set; }
}

public sealed class EnterBountyBoardResponse : GoalsModifyingResponseMessage
{
    public BountyBoardSaveData.BountySaveData? BountyData { get; set; }
    public int AttemptsRemaining { get; set; }

    /// <summary>Null if the bounty had already been started.</summary>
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

/// <summary>Requests the current bounties.</summary>
[Tagged]
public sealed class BountyBoardUpdatePollRequest
{
    /// <summary>The board being played, whose bounty must not be removed; 0 for none.</summary>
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
