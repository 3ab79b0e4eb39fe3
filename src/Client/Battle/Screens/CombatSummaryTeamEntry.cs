namespace MORV.Client;

/// <summary>What one hero dealt, took and healed, as bars that fill one after the other.</summary>
public sealed class CombatSummaryTeamEntry : Component
{
    private const float SECONDS_BETWEEN_STATS = 0.1f;

    private readonly Image m_portrait = null!;
    private readonly Label m_nameText = null!, m_stateText = null!;
    private readonly StatBar m_damageDealt = null!, m_damageTaken = null!, m_healGiven = null!;

    /// <param name="best">The most that anybody of its side has of each.</param>
    public void Initialize(CombatantInstance hero, CombatantStatistics best, float delay)
    {
        m_portrait.ShowPortraitOf(hero);
        m_nameText.SetText(hero.Template!.m_appearance?.m_name);
        m_stateText.SetText(
            hero.IsAlive ? "BATTLE_STANDING" : "BATTLE_FALLEN", MadlibBlock.With("AMT", hero.ProgressState!.LevelDisplay));
        m_stateText.Color = Theme.Color(hero.IsAlive ? "creamSoft" : "creamFaint");

        var own = hero.Statistics ?? new CombatantStatistics(0, 0, 0);
        m_damageDealt.Fill(own.DamageDealt, best.DamageDealt, delay);
        m_damageTaken.Fill(own.DamageTaken, best.DamageTaken, delay + SECONDS_BETWEEN_STATS);
        m_healGiven.Fill(own.HealGiven, best.HealGiven, delay + 2 * SECONDS_BETWEEN_STATS);
    }

    public void FinishBars() => Owner.All<StatBar>().ForEach(bar => bar.Finish());
}
