namespace MORV.Shared;

/// <summary>Asks for a roll that picks one of several outcomes.</summary>
public class OutcomeTableRollRequestMessage : BoardTurnRequestMessage
{
    public string? ForcedDieRoll { get; set; }
}

public sealed class OutcomeTableRollResponseMessage : InventoryModifyingResponseMessage
{
    public int OutcomeIndex { get; set; }

    /// <summary>The face index of each die.</summary>
    public List<int> DieRolls { get; set; } = [];
}
