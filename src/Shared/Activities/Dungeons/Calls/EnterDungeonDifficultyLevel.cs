namespace MORV.Shared;

/// <summary>Uses up an attempt and enters a dungeon's battle.</summary>
public sealed class EnterDungeonDifficultyLevelRequestMessage
{
    public int DungeonTID { get; set; }

    /// <summary>Counted from 0.</summary>
    public int DifficultyLevel { get; set; }

    /// <summary>The heroes' inventory ids.</summary>
    public List<string> Team { get; set; } = [];

    /// <summary>Whether the dungeon must be open today. The service allows false only if its own developer switch is on.</summary>
    public bool EnforceSchedule { get; set; } = true;

    /// <summary>The rune set that a developer has chosen; 0 for this week's.</summary>
    public int CSRRuneSetTID { get; set; }
}

public sealed class EnterDungeonDifficultyLevelResponseMessage : EnterCombatResponseMessage
{
    public DungeonEncounterSaveData? DungeonEncounter { get; set; }
}
