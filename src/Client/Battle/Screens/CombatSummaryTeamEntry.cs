namespace MORV.Client;

/// <summary>What one hero dealt, took and healed, as bars that fill one after the other.</summary>
public sealed class CombatSummaryTeamEntry : Component
{
    private const float SECONDS_BETWEEN_STATS = 0.1f;

    private static readonly CombatantStatistics sm_nothing = new(0, 0, 0);

    private readonly Image m_portrait = null!;
    private readonly Label m_nameText = null!, m_stateText = null!;
    private readonly StatBar m_damageDealt = null!, m_damageTaken = null!, m_healGiven = null!;

    /// <param name="best">The most that anybody of its side has of each.</param>
    public void Initialize(CombatantInstance hero, CombatantStatistics best) =>
        Show(hero.Template!, hero.ProgressState!.LevelDisplay, hero.IsAlive, hero.Statistics ?? sm_nothing, best);

    /// <summary>For somebody of whom only a record is left.</summary>
    /// <inheritdoc cref="Initialize(CombatantInstance, CombatantStatistics)"/>
    public void Initialize(TournamentCombatRecord.CombatantData record, CombatantStatistics best)
    {
        if (Session.Loader.LoadAsset<CombatantTemplate>(record.m_tid) is { } hero)
            Show(hero, record.m_level + 1, !record.m_dead, record.CreateStatistics(), best);
    }

    /// <param name="delay">Until the first begins, in seconds.</param>
    public void FillBars(float delay, float secondsBetweenStats = SECONDS_BETWEEN_STATS)
    {
        m_damageDealt.Fill(delay);
        m_damageTaken.Fill(delay + secondsBetweenStats);
        m_healGiven.Fill(delay + 2 * secondsBetweenStats);
    }

    public void FinishBars() => Owner.All<StatBar>().ForEach(bar => bar.Finish());

    private void Show(CombatantTemplate hero, int level, bool isAlive, CombatantStatistics own, CombatantStatistics best)
    {
        m_damageDealt.Initialize(own.DamageDealt, best.DamageDealt);
        m_damageTaken.Initialize(own.DamageTaken, best.DamageTaken);
        m_healGiven.Initialize(own.HealGiven, best.HealGiven);
        m_portrait.ApplySprite(hero.GetAvatarSpriteTID());
        m_nameText.SetText(hero.m_appearance?.m_name);
        m_stateText.SetText(isAlive ? "BATTLE_STANDING" : "BATTLE_FALLEN", MadlibBlock.With("AMT", level));
        m_stateText.Color = Theme.Color(isAlive ? "creamSoft" : "creamFaint");
    }
}
