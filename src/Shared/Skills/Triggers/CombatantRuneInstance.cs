namespace MORV.Shared;

/// <summary>A rune that one fighter carries; it is undone and gone when that fighter falls.</summary>
public sealed class CombatantRuneInstance(CombatantInstance combatant, RuneTemplate template, CombatInstance combat,
    CombatTeamID optionalTeamID) : RuneInstance(template, combat, optionalTeamID)
{
    public string? CombatantID => combatant.InventoryID;
    public CombatTeamID OriginatingTeam => combatant.OriginalTeam;
}
