namespace MORV.Service;

/// <summary>The wounds that heroes carry from one fight of a tower run to the next.</summary>
internal static class TowerParty
{
    public static bool IsFallen(CombatantSaveData hero) => hero.m_remainingHealthPerc == 0;

    /// <param name="share">As a fraction of full health.</param>
    public static void SetHealth(PlayerChanges changes, CombatantSaveData hero, float share)
    {
        hero.m_remainingHealthPerc = share >= 1 ? CombatantSaveData.FULL_HEALTH : Math.Max(share, 0);
        changes.Update(hero, AccountingHelpers.ENTER_TOWER);
    }

    /// <summary>Heals all heroes except those who have fallen.</summary>
    public static void Heal(PlayerChanges changes, float share)
    {
        foreach (var hero in changes.Session.Combatants.Where(hero => hero.m_remainingHealthPerc > 0).ToList())
            SetHealth(changes, hero, hero.m_remainingHealthPerc + share);
    }

    /// <summary>Called at the end of a run: all heroes are fully healed, and the mercenaries leave.</summary>
    public static void Disband(PlayerChanges changes)
    {
        changes.RemoveMercenaries(changes.Session.TowerSettings.TowerModeDescriptor, AccountingHelpers.END_TOWER_SESSION);
        foreach (var hero in changes.Session.Combatants.Where(hero => hero.m_remainingHealthPerc != CombatantSaveData.FULL_HEALTH).ToList())
            SetHealth(changes, hero, 1);
    }
}
