namespace MORV.Shared;

/// <summary>Multiplies the damage of the current hit. Used by runes and talents that react to hits.</summary>
public sealed class ScaleDamageSkillAction : SkillAction
{
    public const string SCALAR_GDS_NAME = "param1";
    public const string EQUATION_GDS_NAME = "param2";
    public const string DAMAGE_SOURCE_GDS_NAME = "param3";

    [DataSheetField(SCALAR_GDS_NAME)] public float m_scalarValue = 1;

    /// <summary>If set, it is used instead of the scalar.</summary>
    [DataSheetField(EQUATION_GDS_NAME)] public SkillEquationComponent? m_overrideEquation;

    /// <summary>Only hits with this source are changed; None for all.</summary>
    [DataSheetField(DAMAGE_SOURCE_GDS_NAME)] public DamageSourceType m_damageSource;

    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.Participant.GetDataByType<SingleHitDamageData>() is not { } hit)
            return;
        if (m_damageSource != DamageSourceType.None && m_damageSource != hit.DamageSource)
            return;

        var computed = m_overrideEquation?.GetValue(context.Session, this, hit.Caster, hit.Target, context, null);
        hit.MultiplyDamage(computed ?? m_scalarValue);
    }
}
