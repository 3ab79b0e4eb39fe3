namespace MORV.Shared;

/// <summary>Records everything that a single use of a skill, an augment, a talent or a rune has done to the fighters.</summary>
public sealed class SkillDamageRecord : EventData
{
    // PERF: these are created on demand, because every augment has a record, and most of them never do any damage.
    private DamageTally? m_health;
    private DamageTally? m_shields;
    private DamageTally? m_initiative;
    private Dictionary<CombatantInstance, int>? m_healing;

    public int CriticalHitCount { get; private set; }
    public int NonCriticalHitCount { get; private set; }
    public int TotalHitCount => CriticalHitCount + NonCriticalHitCount;
    public int Healing { get; private set; }
    public int Shielding { get; private set; }

    /// <summary>The excess damage of killing blows.</summary>
    public int SurplusDamage { get; private set; }

    /// <summary>The healing in excess of full health.</summary>
    public int SurplusHealing { get; private set; }

    public void RegisterHit(bool isCritical)
    {
        if (isCritical)
            CriticalHitCount++;
        else
            NonCriticalHitCount++;
    }

    public void AddHealthDamage(CombatantInstance target, DamageSourceType source, int amount, int surplus)
    {
        if (amount == 0)
            return;
        (m_health ??= new()).Add(target, source, amount);
        SurplusDamage += surplus;
    }

    public void AddShieldsDamage(CombatantInstance target, DamageSourceType source, int amount)
    {
        if (amount != 0)
            (m_shields ??= new()).Add(target, source, amount);
    }

    public void AddInitiativeDamage(CombatantInstance target, DamageSourceType source, int amount)
    {
        if (amount != 0)
            (m_initiative ??= new()).Add(target, source, amount);
    }

    public void ApplyShields(CombatantInstance target, int amount) => Shielding += amount;

    public void HealHealthDamage(CombatantInstance target, int amount, int surplus)
    {
        if (amount == 0)
            return;
        Healing += amount;
        SurplusHealing += surplus;
        m_healing ??= [];
        m_healing[target] = m_healing.GetValueOrDefault(target) + amount;
    }

    public int GetHealthDamageForCombatant(CombatantInstance? target) => m_health?.Sum(target) ?? 0;

    public int GetShieldsDamageForCombatant(CombatantInstance? target) => m_shields?.Sum(target) ?? 0;

    [PublicAPI]
    public int GetInitiativeDamageForCombatant(CombatantInstance? target) => m_initiative?.Sum(target) ?? 0;

    public int GetHealingAmountForCombatant(CombatantInstance? target) =>
        target == null ? 0 : m_healing?.GetValueOrDefault(target) ?? 0;

    /// <summary>Lists all living fighters who were damaged and have an augment that reacts after the skill.</summary>
    public void BuildOnDamageCombatantList(List<CombatantInstance> hurt) =>
        ListHurt(hurt, static fighter => fighter.IsAlive && fighter.HasDamageReceivedPostSkillAugment());

    public void BuildOnDamageOrDeathCombatantList(List<CombatantInstance> hurt) =>
        ListHurt(hurt, static fighter => fighter.HasOnDamageOrDeathActions());

    /// <summary>Rolls for counter-attacks: once for fighters who have lost health, once for shields, and once for initiative.</summary>
    public void BuildCounterCombatantList(List<CombatantInstance> countering, CombatantInstance active, RNGContainer rng)
    {
        Clean();
        countering.Clear();
        foreach (var tally in (ReadOnlySpan<DamageTally?>)[m_health, m_shields, m_initiative])
        {
            if (tally == null)
                continue;

            foreach (var fighter in tally.Fighters)
            {
                if (fighter.CurrentTeam == active.CurrentTeam || !fighter.IsAlive || fighter.IsStunned || fighter.IsAsleep)
                    continue;
                if (countering.Contains(fighter) || tally.From(fighter, DamageSourceType.Combatant) <= 0)
                    continue;

                var counter = fighter.StatsContainer?.Counter ?? 0;
                if (counter > 0 && counter > rng.Next(100))
                    countering.Add(fighter);
            }
        }
    }

    /// <summary>Clears the record, so that it can be reused.</summary>
    public void Clear()
    {
        m_health?.Clear();
        m_shields?.Clear();
        m_initiative?.Clear();
        m_healing?.Clear();
        CriticalHitCount = NonCriticalHitCount = Healing = Shielding = SurplusDamage = SurplusHealing = 0;
    }

    private void ListHurt(List<CombatantInstance> hurt, Predicate<CombatantInstance> wanted)
    {
        Clean();
        hurt.Clear();
        foreach (var tally in (ReadOnlySpan<DamageTally?>)[m_health, m_shields])
        {
            if (tally == null)
                continue;

            foreach (var fighter in tally.Fighters)
            {
                if (wanted(fighter) && !hurt.Contains(fighter))
                    hurt.Add(fighter);
            }
        }
    }

    private void Clean()
    {
        m_health?.Clean();
        m_shields?.Clean();
    }
}
