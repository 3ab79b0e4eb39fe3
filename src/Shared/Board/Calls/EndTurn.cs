namespace MORV.Shared;

/// <summary>Asks to end a turn. No call takes it: a turn ends by itself with its last state.</summary>
public sealed class EndTurnRequestMessage
{
    public int BoardTID { get; set; }
    public string? TurnID { get; set; }
}
