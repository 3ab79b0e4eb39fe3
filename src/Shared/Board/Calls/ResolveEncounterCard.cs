namespace MORV.Shared;

/// <summary>Enters the battle that the turn offers.</summary>
public sealed class ResolveEncounterCardRequestMessage : BoardTurnRequestMessage
{
    /// <summary>The heroes' inventory ids.</summary>
    public List<string> Team { get; set; } = [];

    public int GameModeTID { get; set; }
}

public class EnterCombatResponseMessage : BoardResponseMessage
{
    /// <summary>The seed of the battle. The game itself uses the one in the changes to the teams.</summary>
    public int Seed { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board) => board.State.CurrentTurn?.CombatSeed = Seed;
}
