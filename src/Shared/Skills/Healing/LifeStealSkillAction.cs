namespace MORV.Shared;

/// <summary>Heals the caster by a share of the health that this use has taken from the targets.</summary>
public sealed class LifeStealSkillAction : SkillAction
{
    public const string STEAL_PERC_GDS_NAME = "param2";

    [DataSheetField(STEAL_PERC_GDS_NAME)] public float m_stealPercent;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.DamageRecord is not { } record || context.Caster is not { } caster)
            return;

        var healing = (caster.StatsContainer?.Healing ?? 0) + 1;
        var total = 0;
        foreach (var target in Targets(context))
            total += CombatEquations.Round(m_stealPercent * record.GetHealthDamageForCombatant(target) * healing);
        if (total > 0)
            context.ApplyHeal(caster, caster, total, isCritical: false, healSourceIconTID: 0);
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddPercent(STEAL_PERC_GDS_NAME, m_stealPercent);
    }
}
