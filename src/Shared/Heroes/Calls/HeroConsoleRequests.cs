namespace MORV.Shared;

/// <summary>Gives the player heroes, or mercenaries of a game mode.</summary>
public sealed class CSRAddCombatantsRequestMessage
{
    public int CombatantTID { get; set; }
    public int Count { get; set; }
    public int AllowedTeamTypeTID { get; set; }
}

public sealed class CSRRemoveCombatantRequestMessage
{
    public string InventoryID { get; set; } = "";
}

public sealed class CSRSetCombatantXPRequestMessage
{
    public string InventoryID { get; set; } = "";
    public int XP { get; set; }
}

public sealed class CSRSetCombatantProgressRequestMessage
{
    /// <summary>Null if the call applies to all heroes.</summary>
    public string? InventoryID { get; set; }

    public ProgressionType ForProgression { get; set; }
    public int Progress { get; set; }
}

public sealed class CSRProgressAllSkillsRequestMessage
{
    public int LevelIndex { get; set; }
}

public sealed class CSRAddTalentPointsRequestMessage
{
    public string CombatantInvID { get; set; } = "";
    public int NumPoints { get; set; }
}

public sealed class AdjustPlayerXPRequestMessage
{
    public int XP { get; set; }
}

public sealed class AdjustVipXPRequestMessage
{
    public int XP { get; set; }
}

/// <summary>Removes all heroes of a template.</summary>
public sealed record CSRRemoveCombatantsRequestMessage(int CombatantTID);

public sealed record CSRUnlockCombatantRequestMessage(int CombatantTID);

/// <param name="InventoryID"><see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/> for all heroes.</param>
/// <param name="HealthPerc">From 0 to 1.</param>
public sealed record CSRSetCombatantHealthPercRequestMessage(string InventoryID, float HealthPerc);

/// <param name="Team">The inventory ids by position. Empty positions contain <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/>.</param>
public sealed record CSRSetBoardTeamRequestMessage(List<string> Team);

/// <param name="TeamTypeTID">The game mode that the team belongs to.</param>
/// <inheritdoc cref="CSRSetBoardTeamRequestMessage"/>
public sealed record CSRSetTeamByTypeRequestMessage(int TeamTypeTID, List<string> Team);

/// <param name="LevelDisplay">The level as shown to players, counted from 1.</param>
public sealed record CSRSetPlayerLevelRequestMessage(int LevelDisplay);

/// <inheritdoc cref="CSRSetPlayerLevelRequestMessage"/>
public sealed record CSRSetVipLevelRequestMessage(int LevelDisplay);
