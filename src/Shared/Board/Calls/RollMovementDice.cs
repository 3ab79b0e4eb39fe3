namespace MORV.Shared;

/// <summary>Pays for a movement roll, and starts a turn.</summary>
public sealed class RollMovementDiceRequestMessage : BoardRequestMessage
{
    /// <summary>The name of a dice result that the service has saved for this player.</summary>
    public string? ForcedDieRoll { get; set; }
}

public sealed class RollMovementDiceResponseMessage : BoardResponseMessage
{
    public TurnRecord? NewTurn { get; set; }

    public override bool IsWhole => NewTurn is not null;

    protected override void ApplyToBoard(AnsweredBoard board) => board.State.m_currentTurn = NewTurn;
}
