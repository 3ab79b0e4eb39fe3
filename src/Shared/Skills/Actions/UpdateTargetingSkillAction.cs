namespace MORV.Shared;

/// <summary>Chooses new targets for the action's target groups with a different rule. They are used by all later actions of the skill.</summary>
public sealed class UpdateTargetingSkillAction : SkillAction
{
    public const string TARGETING_RULE_GDS_NAME = "param1";

    [TemplateIDField(typeof(TargetingRule), Required = true), DataSheetField(TARGETING_RULE_GDS_NAME)] public int m_targetingRuleTID;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var session = context.Session;
        if (context is not SkillSequenceStepPlayer { SpawningSkill: not null, CurrentTargets: { Caster: { } caster } targets }
            || session.Loader.LoadAsset<TargetingRule>(m_targetingRuleTID) is not { } rule)
        {
            return;
        }

        using var candidates = PooledList<CombatantInstance>.CopyOf(context.Combat.AllCombatants);
        rule.FilterList(session, caster, candidates.Items, targets);

        for (var group = CombatTargetSelector.Caster; group <= CombatTargetSelector.EnvironmentVFX; group++)
        {
            if (!context.GetActionTarget(this).ContainsSelector(group))
                continue;

            using var picked = PooledList<CombatantInstance>.CopyOf(candidates.Items);
            rule.SelectTargets(session, caster, null, group, null, picked.Items);
            targets.SetTargets(picked.Items, group);
        }
    }
}
