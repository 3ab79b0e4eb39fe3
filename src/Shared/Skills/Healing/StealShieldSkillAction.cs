namespace MORV.Shared;

/// <summary>Shields the caster by a share of the shields that this use has taken from the targets.</summary>
public class StealShieldSkillAction : SkillAction
{
    public const string STEAL_PERC_GDS_NAME = "param2";

    [DataSheetField(STEAL_PERC_GDS_NAME)] public List<float> m_stealPercentList = [];

    public float GetStealPercent(ProgressionSaveData? progress) => m_stealPercentList.AtLevel(progress);

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.DamageRecord is not { } record)
            return;

        var share = GetStealPercent(context.Progress);
        var total = 0;
        foreach (var target in Targets(context))
            total += TakenFrom(target, record, share);
        if (total > 0)
            context.ApplyShields(context.Caster, context.Caster, total);
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddPercent(STEAL_PERC_GDS_NAME, GetStealPercent(args.Progress));
    }

    protected virtual int TakenFrom(CombatantInstance target, SkillDamageRecord record, float share) =>
        CombatEquations.Round(share * record.GetShieldsDamageForCombatant(target));
}

/// <summary>Shields the caster by a share of all the damage, to health and shields, that this use has done to the targets.</summary>
public sealed class ConvertDamageToCasterShieldSkillAction : StealShieldSkillAction
{
    protected override int TakenFrom(CombatantInstance target, SkillDamageRecord record, float share) =>
        CombatEquations.Round(share * record.GetHealthDamageForCombatant(target)) + base.TakenFrom(target, record, share);
}
