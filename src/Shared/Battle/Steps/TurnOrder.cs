namespace MORV.Shared;

/// <summary>Decides who acts next. All initiative bars fill at the same time, each at its fighter's speed, until one is full.</summary>
internal sealed class TurnOrder(CombatInstance combat)
{
    private readonly List<(StatsContainer Stats, int Increment)> m_bars = [];

    private int Full => combat.Settings.m_maxInitiative;

    /// <returns>False if no bar can ever become full.</returns>
    public bool UpdateInitiative()
    {
        if (HasForcedTurn())
            return true;

        var anybodyMoves = false;
        m_bars.Clear();
        foreach (var fighter in combat.AllCombatants)
        {
            if (!fighter.IsAlive)
                continue;
            fighter.StatsContainer!.AddInitiative(combat.Settings.m_initiativePerTurn);
            m_bars.Add((fighter.StatsContainer, CombatEquations.Initiative(fighter)));
            anybodyMoves |= m_bars[^1].Increment > 0;
        }

        while (anybodyMoves && !IsAnyBarFull())
            Advance();

        foreach (var fighter in combat.AllCombatants)
        {
            if (fighter.IsAlive)
                fighter.PostHealthBarUpdate();
        }
        return IsAnyBarFull() || combat.Settings.m_initiativePerTurn > 0;
    }

    /// <summary>
    /// Returns the next fighter with a full bar. In the order of the list, each replaces the one before if it is faster, or if only it is
    /// controlled by the player.
    /// </summary>
    public CombatantInstance? GetNextCombatant()
    {
        if (HasForcedTurn())
        {
            combat.Log?.Invoke($"NextForcedCombatants : {string.Join(", ", combat.NextForcedCombatants.Select(fighter => fighter.DebugName))}");
            var forced = combat.NextForcedCombatants.Dequeue();
            forced.Visual?.FloatText(combat.Settings.m_extraTurnText);
            combat.Log?.Invoke($"Combatant Forced : {forced.DebugName}");
            return forced;
        }

        combat.Log?.Invoke(CombatLog.DescribeInitiative(combat));
        CombatantInstance? pick = null;
        foreach (var fighter in combat.AllCombatants)
        {
            if (fighter.IsAlive && fighter.CurrentInitiative >= Full
                && (pick is null || (fighter.IsUIControlled && !pick.IsUIControlled) || fighter.Speed > pick.Speed))
            {
                pick = fighter;
            }
        }
        return pick;
    }

    /// <summary>Whether there is a forced turn. Fighters who have died or left are removed from the queue.</summary>
    private bool HasForcedTurn()
    {
        var queue = combat.NextForcedCombatants;
        for (var left = queue.Count; left > 0; left--)
        {
            var fighter = queue.Dequeue();
            if (fighter.IsAlive && combat.AllCombatants.Contains(fighter))
                queue.Enqueue(fighter);
        }
        return queue.Count > 0;
    }

    private bool IsAnyBarFull()
    {
        foreach (var (stats, _) in m_bars)
        {
            if (stats.CurrentInitiative >= Full)
                return true;
        }
        return false;
    }

    /// <summary>Adds one increment to each bar. If that would overfill a bar, all get only the fraction that fills the nearest one.</summary>
    private void Advance()
    {
        var smallestNeed = int.MaxValue;
        float scale = 1;
        foreach (var (stats, increment) in m_bars)
        {
            var need = Full - stats.CurrentInitiative;
            if (increment > need && need < smallestNeed)
            {
                smallestNeed = need;
                scale = (float)need / increment;
            }
        }
        foreach (var (stats, increment) in m_bars)
            stats.AddInitiative(CombatEquations.Round(increment * scale), Full);
    }
}
