namespace MORV.Shared;

/// <summary>A loss of initiative while it is being calculated. Talents can change its amount.</summary>
public sealed class InitiativeDamageData(CombatantInstance? caster, CombatantInstance target, DamageSourceType damageSource,
    int baseDamage) : EventData
{
    public CombatantInstance? Caster => caster;
    public CombatantInstance Target => target;
    public DamageSourceType DamageSource => damageSource;
    public int BaseDamage { get; set; } = baseDamage;

    public override EventData Clone() => new InitiativeDamageData(caster, target, damageSource, BaseDamage);
}
