using System.Globalization;

namespace MORV.Shared;

/// <summary>What one fighter did and suffered in a battle.</summary>
public sealed class CombatantStatistics
{
    public CombatantStatistics(CombatantInstance combatant) => Combatant = combatant;

    /// <summary>Creates statistics without a fighter, such as the maximum for the summary's bars.</summary>
    public CombatantStatistics(long damageDealt, long damageTaken, long healGiven)
    {
        DamageDealt = damageDealt;
        DamageTaken = damageTaken;
        HealGiven = healGiven;
    }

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

    /// <summary>Reports the fighter's stats, equipment and actions to the analytics.</summary>
    public void SendAnalytic(string battleGUID, AnalyticsReporting analytics)
    {
        if (Combatant is not { StatsContainer: { } stats } fighter)
            return;
        analytics.SubmitCharacterEquipped(
            battleGUID, CombatantTID, PowerRating, stats.ProgressState.m_level, stats.ProgressState.HeroRank, fighter.PositionIndex,
            Join(stats.CachedStats.Select(stat => $"{stat.Key}:{Number(stat.Value)}")), Added(StatModification.SourceAllItems),
            (SkillLevel(0), SkillLevel(1), SkillLevel(2)), Added(StatModification.Source.Talent),
            Join(fighter.Talents.Select(talent => $"{talent.Template.TID}")), $"{Team}",
            Join(fighter.ActivatableSkills.SelectMany(skill => skill.Dice?.Dice ?? []).Select(die => $"{die.Template.TID}")),
            Join(fighter.Items.Select(item => $"{item.Template.TID}")), DamageDealt, DamageTaken, HealGiven);

        int SkillLevel(int index) => fighter.ActivatableSkills.ElementAtOrDefault(index)?.SaveData?.Progress.m_level ?? 0;

        string Added(StatModification.Source source) => Join(
            from stat in stats.CachedStats
            let added = stats.GetTotalModification(stat.Key, source)
            where added != 0
            select $"{stat.Key}:{Number(added)}");
    }

    private static string Join(IEnumerable<string> values) => string.Join(',', values);

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
