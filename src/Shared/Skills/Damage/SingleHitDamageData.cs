namespace MORV.Shared;

/// <summary>
/// One hit while it is worked out and dealt. Runes, talents and effects find it in the participant and may change it.
/// </summary>
public sealed class SingleHitDamageData(CombatantInstance? caster, CombatantInstance? target, bool isCritical,
    float bypassShieldsPerc, float boostAmount, int damageSourceIconTID, DamageSourceType damageSource, int baseDamage)
    : EventData
{
    private float m_boostAmount = boostAmount;

    public CombatantInstance? Caster => caster;
    public CombatantInstance? Target { get; private set; } = target;
    public bool Critical { get; private set; } = isCritical;
    public DamageSourceType DamageSource => damageSource;
    public int DamageSourceIconTID => damageSourceIconTID;

    /// <summary>Before it is split between health and shields.</summary>
    public int BaseDamage { get; set; } = baseDamage;

    public int HealthDamage => CalculateDamage().Health;
    public int ShieldDamage => CalculateDamage().Shields;

    /// <summary>What the hit would take from its target as that stands now.</summary>
    public (int Health, int Shields) CalculateDamage() =>
        Target?.CalculateDamage(BaseDamage, bypassShieldsPerc, m_boostAmount) ?? (0, 0);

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
        caster, Target, Critical, bypassShieldsPerc, m_boostAmount, damageSourceIconTID, damageSource, BaseDamage);
}
