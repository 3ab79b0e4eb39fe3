namespace MORV.Shared;

/// <summary>Reports the token's move, and requests the effects of its landing.</summary>
public sealed class FinalizePlayerMovementRequestMessage : BoardTurnRequestMessage
{
    public MoveInfo? MoveInfo { get; set; }
}

public sealed class FinalizePlayerMovementResponseMessage : BoardResponseMessage
{
    /// <summary>The token's final tile, which is the destination if it was teleported.</summary>
    public int PlayerTileIndex { get; set; }

    public int LastStashSeed { get; set; }
    public List<DynamicStateSaveData>? DynamicStateChanges { get; set; }

    /// <summary>Animates rewards only if the board is still shown.</summary>
    public override void Apply(GameSession session, AnsweredCall call) =>
        base.Apply(session, call with { QueueCurrencyTravel = call.QueueCurrencyTravel && BoardOf(session, call)?.Game is not null });

    protected override void ApplyToBoard(AnsweredBoard board)
    {
        // If the player has left the board meanwhile, only the rewards are applied. The rest is loaded on the next visit.
        if (board is { Game: { } game, Request: FinalizePlayerMovementRequestMessage { MoveInfo: { } move } })
            board.State.ApplyFinalizedMove(game, move, this);
        else
            board.State.AddStashXP(BoardMods?.ActualTotalStashXPChange ?? 0, board.Session);
    }
}
