namespace MORV.Service;

/// <summary>For developers: checks whether generated teams match their league's settings.</summary>
internal static class GeneratedTeamCheck
{
    /// <summary>How many teams of each kind are generated.</summary>
    public const int TEAMS = 3;

    public static void Count(GameSession session, PvPDefenseTeam? team, TournamentTeamGenerator wanted, TeamGenerationStats stats)
    {
        stats.NoTeamCount += team is null ? 1 : 0;
        foreach (var hero in team?.Combatants ?? [])
        {
            if (hero is null)
                stats.MissingCombatantCount++;
            else if (hero.GetTemplate(session.Loader) is null)
                stats.InvalidCombatantCount++;
            else
                Count(hero, team!, wanted, stats);
        }
    }

    private static void Count(CombatantSaveData hero, PvPDefenseTeam team, TournamentTeamGenerator wanted, TeamGenerationStats stats)
    {
        List<ItemSaveData> gear = [], dice = [];
        foreach (var item in team.Inventory.Where(item => item.EquippedToCombatant == hero.InventoryID))
            (item.CombatDieData is null ? gear : dice).Add(item);
        var faults = (
            Level: !wanted.m_level!.Contains(hero.Progress.m_level),
            Stars: !wanted.m_stars!.Contains(hero.Progress.m_stars),
            NoSkills: hero.Skills.Count == 0,
            Skills: hero.Skills.Any(skill => !wanted.m_skillLevel!.Contains(skill.Progress.m_level)),
            NoGear: gear.Count == 0,
            Gear: gear.Exists(item => !wanted.m_gearLevel!.Contains(item.Progress.m_level)),
            NoDice: dice.Count == 0,
            Dice: dice.Exists(item => !wanted.m_dieLevel!.Contains(item.Progress.m_level)));
        stats.CombatantWrongLevelCount += faults.Level ? 1 : 0;
        stats.CombatantWrongStarsCount += faults.Stars ? 1 : 0;
        stats.CombatantMissingSkillProgressionCount += faults.NoSkills ? 1 : 0;
        stats.CombatantWrongSkillLevelCount += faults.Skills ? 1 : 0;
        stats.CombatantMissingGearCount += faults.NoGear ? 1 : 0;
        stats.CombatantWrongGearLevelCount += faults.Gear ? 1 : 0;
        stats.CombatantMissingDiceCount += faults.NoDice ? 1 : 0;
        stats.CombatantWrongDieLevelCount += faults.Dice ? 1 : 0;
        stats.GoodCombatantCount += faults == default ? 1 : 0;
    }
}
