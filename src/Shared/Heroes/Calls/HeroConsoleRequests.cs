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
    /// <summary>Null in the call for all heroes.</summary>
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
