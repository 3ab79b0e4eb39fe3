namespace MORV.Shared;

/// <summary>Plays the casino card.</summary>
public sealed class ResolveCasinoCardRequestMessage : BoardTurnRequestMessage
{
    public string? GamblerForcedRollID { get; set; }
    public string? PlayerForcedRollID { get; set; }
}

public sealed class ResolveCasinoCardResponseMessage : CardResolvedResponseMessage
{
    /// <summary>For each round, the face index of each die.</summary>
    public List<List<int>> GamblerRolls { get; set; } = [];

    public List<List<int>> PlayerRolls { get; set; } = [];

    public override bool IsWhole => GamblerRolls.Any(roll => roll.Count > 0) && PlayerRolls.Any(roll => roll.Count > 0);
}
