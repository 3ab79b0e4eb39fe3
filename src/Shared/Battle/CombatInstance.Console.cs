namespace MORV.Shared;

// What the console can do to a running battle. Every command marks the battle, even if it has no effect.
public sealed partial class CombatInstance
{
    public bool CSRCommandUsed { get; set; }

    /// <summary>Whether the battle is won at the start of the next turn.</summary>
    public bool CSRAutoWin { get; set; }

    public CombatantInstance? AlwaysThisCombatantsTurn { get; set; }

    public void CSRWinCombat()
    {
        CSRCommandUsed = true;
        SetEndState(CombatEndState.Victory);
    }

    public void CSRLoseCombat()
    {
        CSRCommandUsed = true;
        SetEndState(CombatEndState.Defeat);
    }

    public void CSRSpawnCombatant(int combatantTID, int positionIndex)
    {
        CSRCommandUsed = true;
        WaveManager.SummonEnemyCombatant(combatantTID, positionIndex, null);
    }

    public void CSRAddAugmentToCombatant(
        int augmentTID, CombatTeamID targetTeamID, int targetPositionIndex, CombatTeamID casterTeam, int casterTeamIndex, int duration,
        bool forceApply)
    {
        if (CSRFind(casterTeam, casterTeamIndex) is { } caster && duration > 0)
        {
            var augment = GameSession.Loader.LoadAsset<AugmentTemplate>(augmentTID);
            CSRFind(targetTeamID, targetPositionIndex)?.ApplyAugment(caster, augment, duration, forceApply: forceApply);
        }
    }

    /// <param name="health">Negative values count as 0.</param>
    public void CSRSetCombatantHealth(CombatTeamID teamID, int position, int health)
    {
        health = Math.Max(health, 0);
        if (CSRFind(teamID, position) is not { } fighter || fighter.CurrentHealth == health)
            return;
        if (fighter.CurrentHealth < health)
            fighter.ApplyHeal(health - fighter.CurrentHealth, fighter);
        else
            fighter.RemoveHealth(fighter.CurrentHealth - health, fighter, DamageSourceType.None);
        fighter.PostHealthBarUpdate();
        CheckForDeadCombatants();
    }

    /// <summary>
    /// Sets the initiative of one fighter after the other, and stops at the first one who already has it. Lowering it counts as a drain, to
    /// which the usual limit applies.
    /// </summary>
    /// <param name="teamID"><c>All</c> for both teams.</param>
    /// <param name="position">A negative value means every position.</param>
    public void CSRSetCombatantInitiative(CombatTeamID teamID, int position, int initiative)
    {
        CSRCommandUsed = true;
        foreach (var fighter in AllCombatants)
        {
            if ((teamID != CombatTeamID.All && fighter.OriginalTeam != teamID) || (position >= 0 && fighter.PositionIndex != position))
                continue;
            if (fighter.CurrentInitiative == initiative)
                break;
            if (initiative < fighter.CurrentInitiative)
                fighter.RemoveInitiative(fighter.CurrentInitiative - initiative, fighter);
            else
                fighter.ApplyInitiative(initiative - fighter.CurrentInitiative, fighter);
            fighter.PostHealthBarUpdate();
        }
    }

    public void CSRAddShieldToCombatant(CombatTeamID teamID, int position, int shieldValue)
    {
        var fighter = CSRFind(teamID, position);
        fighter?.ApplyShields(shieldValue, null);
        fighter?.PostHealthBarUpdate();
    }

    private CombatantInstance? CSRFind(CombatTeamID team, int position)
    {
        CSRCommandUsed = true;
        return GetCombatantAtPosition(team, position);
    }
}
