namespace MORV.Shared;

/// <summary>What one fighter did and suffered in a battle.</summary>
public sealed class CombatantStatistics
{
    public CombatantStatistics(CombatantInstance combatant) => Combatant = combatant;

    /// <summary>Sums that belong to nobody, such as the scale of the summary's bars.</summary>
    public CombatantStatistics(long damageDealt, long damageTaken, long healGiven) =>
        (DamageDealt, DamageTaken, HealGiven) = (damageDealt, damageTaken, healGiven);

    public CombatantInstance? Combatant { get; }
    public CombatTeamID Team => Combatant?.OriginalTeam ?? CombatTeamID.Invalid;
    public int CombatantTID => Combatant?.CombatantTID ?? 0;
    public int PowerRating => Combatant?.PowerRating ?? 0;

    public int AbilityUsedCount { get; private set; }
    public long DamageDealt { get; private set; }
    public long DamageTaken { get; private set; }
    public long HealGiven { get; private set; }

    public void AddDamageDealt(int amount) => DamageDealt += amount;

    public void AddDamageTaken(int amount) => DamageTaken += amount;

    public void AddHealGiven(int amount) => HealGiven += amount;

    public void AbilityUsed() => AbilityUsedCount++;
}
