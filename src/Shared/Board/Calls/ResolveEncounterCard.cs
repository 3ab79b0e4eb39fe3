namespace MORV.Shared;

/// <summary>Enters the fight that the turn offers.</summary>
public sealed class ResolveEncounterCardRequestMessage : BoardTurnRequestMessage
{
    /// <summary>Inventory ids of heroes.</summary>
    public List<string> Team { get; set; } = [];

    public int GameModeTID { get; set; }
}

public class EnterCombatResponseMessage : BoardResponseMessage
{
    /// <summary>The battle's. The game takes it from the changes of the teams.</summary>
    public int Seed { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board) => board.State.m_currentTurn?.CombatSeed = Seed;
}
