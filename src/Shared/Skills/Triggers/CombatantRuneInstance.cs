namespace MORV.Shared;

/// <summary>A rune that one fighter carries; it is undone and gone when that fighter falls.</summary>
public sealed class CombatantRuneInstance(CombatantInstance combatant, RuneTemplate template, CombatInstance combat,
    CombatTeamID optionalTeamID) : RuneInstance(template, combat, optionalTeamID)
{
    /// <summary>Enemies share one inventory id, so a rune knows its carrier itself.</summary>
    public CombatantInstance Carrier => combatant;

    public string? CombatantID => combatant.InventoryID;
    public CombatTeamID OriginatingTeam => combatant.OriginalTeam;
}
