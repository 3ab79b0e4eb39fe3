namespace MORV.Client;

/// <summary>Who will probably act next.</summary>
public static class TurnForecast
{
    /// <summary>Each living fighter once: whose turn it is, those who are owed one, then by how soon their bars will be full.</summary>
    public static IEnumerable<CombatantInstance> Of(CombatInstance battle)
    {
        var waiting = battle.AllCombatants
            .OrderBy(fighter => Math.Max(0, battle.Settings.m_maxInitiative - fighter.CurrentInitiative) / Math.Max(1, fighter.Speed))
            .ThenByDescending(fighter => fighter.Speed);
        return battle.NextForcedCombatants.Concat(waiting).Prepend(battle.ActiveCombatant)
            .OfType<CombatantInstance>().Where(fighter => fighter.IsAlive).Distinct();
    }
}
