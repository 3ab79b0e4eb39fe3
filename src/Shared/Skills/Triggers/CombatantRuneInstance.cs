namespace MORV.Shared;

/// <summary>A rune that one fighter carries. When that fighter dies, the rune is removed and its changes are undone.</summary>
public sealed class CombatantRuneInstance(CombatantInstance combatant, RuneTemplate template, CombatInstance combat,
    CombatTeamID optionalTeamID) : RuneInstance(template, combat, optionalTeamID)
{
    public string? CombatantID => combatant.InventoryID;
    [PublicAPI] public CombatTeamID OriginatingTeam => combatant.OriginalTeam;
}
