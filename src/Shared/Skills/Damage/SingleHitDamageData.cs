namespace MORV.Shared;

/// <summary>
/// A hit while it is being calculated and applied. Runes, talents and augments can access it through the participant and change it.
/// </summary>
public sealed class SingleHitDamageData(CombatantInstance? caster, CombatantInstance? target, bool isCritical,
    float bypassShieldsPerc, float boostAmount, int damageSourceIconTID, DamageSourceType damageSource, int baseDamage)
    : EventData
{
    private float m_bypassShieldsPerc = bypassShieldsPerc;
    private float m_boostAmount = boostAmount;

    public CombatantInstance? Caster { get; private set; } = caster;
    public CombatantInstance? Target { get; private set; } = target;
    public bool Critical { get; private set; } = isCritical;
    public DamageSourceType DamageSource { get; private set; } = damageSource;
    public int DamageSourceIconTID { get; private set; } = damageSourceIconTID;

    /// <summary>The total damage, before it is divided between health and shields.</summary>
    public int BaseDamage { get; set; } = baseDamage;

    [PublicAPI] public int HealthDamage => CalculateDamage().Health;
    public int ShieldDamage => CalculateDamage().Shields;

    /// <summary>Calculates what the target would lose in its current state.</summary>
    public (int Health, int Shields) CalculateDamage() =>
        Target?.CalculateDamage(BaseDamage, m_bypassShieldsPerc, m_boostAmount) ?? (0, 0);

    public void Reinitialize(bool critical, float boost, int damage)
    {
        Critical = critical;
        m_boostAmount = boost;
        BaseDamage = damage;
    }

    public void MultiplyDamage(float multiplier) => BaseDamage = CombatEquations.Round(BaseDamage * multiplier);

    public void ReplaceTarget(CombatantInstance combatant)
    {
        Target = combatant;
        combatant.HasTakenHitForOtherCombatant = true;
    }

    public override EventData Clone() => new SingleHitDamageData(
        Caster, Target, Critical, m_bypassShieldsPerc, m_boostAmount, DamageSourceIconTID, DamageSource, BaseDamage);

    /// <summary>Creates a hit without any damage. PERF: reuses one of the battle's finished hits if possible.</summary>
    internal static SingleHitDamageData Begin(SkillActionInstanceInfo context, CombatantInstance? caster,
        CombatantInstance target, float bypassShieldsPerc, DamageSourceType source)
    {
        if (!context.Combat.HitPool.TryPop(out var hit))
            return new SingleHitDamageData(caster, target, false, bypassShieldsPerc, 0, context.SourceIconTID, source, 0);

        hit.Caster = caster;
        hit.Target = target;
        hit.m_bypassShieldsPerc = bypassShieldsPerc;
        hit.DamageSource = source;
        hit.DamageSourceIconTID = context.SourceIconTID;
        hit.Reinitialize(critical: false, boost: 0, damage: 0);
        return hit;
    }
}
