namespace MORV.Shared;

/// <summary>Requests the end of a turn. No call accepts this message: turns end by themselves after their last state.</summary>
[PublicAPI]
public sealed class EndTurnRequestMessage
{
    public int BoardTID { get; set; }
    public string? TurnID { get; set; }
}
