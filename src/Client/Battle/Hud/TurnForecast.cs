namespace MORV.Client;

/// <summary>Predicts the order of turns.</summary>
public static class TurnForecast
{
    /// <summary>Returns each living fighter once: the active one, those with forced turns, then the others by their initiative.</summary>
    public static IEnumerable<CombatantInstance> Of(CombatInstance battle)
    {
        var waiting = battle.AllCombatants
            .OrderBy(fighter => Math.Max(0, battle.Settings.m_maxInitiative - fighter.CurrentInitiative) / Math.Max(1, fighter.Speed))
            .ThenByDescending(fighter => fighter.Speed);
        return battle.NextForcedCombatants.Concat(waiting).Prepend(battle.ActiveCombatant)
            .OfType<CombatantInstance>().Where(fighter => fighter.IsAlive).Distinct();
    }
}
