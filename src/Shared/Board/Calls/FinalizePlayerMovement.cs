namespace MORV.Shared;

/// <summary>Reports the walk, and asks what the landing brings.</summary>
public sealed class FinalizePlayerMovementRequestMessage : BoardTurnRequestMessage
{
    public MoveInfo? MoveInfo { get; set; }
}

public sealed class FinalizePlayerMovementResponseMessage : BoardResponseMessage
{
    /// <summary>After a teleport, its destination.</summary>
    public int PlayerTileIndex { get; set; }

    public int LastStashSeed { get; set; }
    public List<DynamicStateSaveData>? DynamicStateChanges { get; set; }

    /// <summary>Gains fly only while the board is there to show them.</summary>
    public override void Apply(GameSession session, AnsweredCall call) =>
        base.Apply(session, call with { QueueCurrencyTravel = call.QueueCurrencyTravel && BoardOf(session, call)?.Game is not null });

    protected override void ApplyToBoard(AnsweredBoard board)
    {
        // A player who has left the board meanwhile keeps the gains. The rest is fetched with the next visit.
        if (board is { Game: { } game, Request: FinalizePlayerMovementRequestMessage { MoveInfo: { } move } })
            board.State.ApplyFinalizedMove(game, move, this);
        else
            board.State.AddStashXP(BoardMods?.ActualTotalStashXPChange ?? 0, board.Session);
    }
}
