namespace MORV.Shared;

/// <summary>Takes an attempt, and enters a dungeon's fight.</summary>
public sealed class EnterDungeonDifficultyLevelRequestMessage
{
    public int DungeonTID { get; set; }

    /// <summary>Counted from 0.</summary>
    public int DifficultyLevel { get; set; }

    /// <summary>Inventory ids of heroes.</summary>
    public List<string> Team { get; set; } = [];

    /// <summary>False is a developer's wish: the service may follow it only with its own developer switch.</summary>
    public bool EnforceSchedule { get; set; } = true;

    /// <summary>The runes that a developer would like to meet; 0: those of the week.</summary>
    public int CSRRuneSetTID { get; set; }
}

public sealed class EnterDungeonDifficultyLevelResponseMessage : EnterCombatResponseMessage
{
    public DungeonEncounterSaveData? DungeonEncounter { get; set; }
}
