namespace MORV.Shared;

/// <summary>Requests a roll that selects one of several outcomes.</summary>
public class OutcomeTableRollRequestMessage : BoardTurnRequestMessage
{
    public string? ForcedDieRoll { get; set; }
}

public sealed class OutcomeTableRollResponseMessage : BoardResponseMessage
{
    public int OutcomeIndex { get; set; }

    /// <summary>The face index of each die.</summary>
    public List<int> DieRolls { get; set; } = [];

    protected override void ApplyToBoard(AnsweredBoard board)
    {
        if (board.Request is QueueStashRewardRollOutcomeRequestMessage)
            board.State.CurrentTurn?.MarkOutcomeSelected(OutcomeIndex);
    }

    protected override void ContinueTurn(AnsweredBoard board)
    {
        if (board.Request is ResolveSkillCheckCardRequestMessage)
            board.State.ApplyCardResult(BoardMods, board.Session, board.Game);
    }
}
