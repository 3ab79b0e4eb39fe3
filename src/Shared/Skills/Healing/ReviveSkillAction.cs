namespace MORV.Shared;

/// <summary>Revives each dead target.</summary>
public sealed class ReviveSkillAction : SkillAction
{
    public const string HEALTH_PREC_GDS_NAME = "param2";

    /// <summary>The fraction of its full health with which a target is revived.</summary>
    [DataSheetField(HEALTH_PREC_GDS_NAME)] public float m_healthPercent;

    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            context.ApplyRevive(context.Caster, target, HealthFor(target));
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddPercent(HEALTH_PREC_GDS_NAME, m_healthPercent);
    }

    public override void FillExecuteArgsDict(SkillActionInstanceInfo context, SkillTextArgs args)
    {
        using var fallen = Targets(context).Gather();
        if (fallen.Items is [var first, ..])
            args.Add(EXECUTE_AMT, HealthFor(first));
    }

    private int HealthFor(CombatantInstance target) => CombatEquations.Round(m_healthPercent * target.MaxHealth);
}
