namespace MORV.Shared;

/// <summary>Queues the actions of the rolled special faces once more, for this action's targets.</summary>
public sealed class ExecuteSpecialFacesSkillAction : SkillAction
{
    public const string TARGETING_RULE_GDS_NAME = "param1";

    /// <summary>If set, all fighters who match the filters of this rule first become the action's targets.</summary>
    [TemplateIDField(typeof(TargetingRule)), DataSheetField(TARGETING_RULE_GDS_NAME)] public int m_targetingRuleTID;

    /// <summary>If this action has no targets, the actions of the faces keep their own.</summary>
    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context is not SkillSequenceStepPlayer { SpawningSkill: not null, CurrentTargets: { } targets } player)
            return;

        Retarget(player, targets);
        if (player.Participant.GetDataByType<DieRollOutcomeSet>() is not { } roll)
            return;

        using var handled = PooledList<int>.Rent();
        for (var die = 0; die < roll.NumOutcomes; die++)
        {
            if (roll.GetOutcomeForDieIndex(die) is not { } outcome || handled.Items.Contains(outcome.FaceTypeTID)
                || outcome.DieType is not { } dieType)
            {
                continue;
            }

            handled.Items.Add(outcome.FaceTypeTID);
            if (!dieType.IsBasicFace(outcome.FaceTypeTID))
                Queue(player, outcome.FaceTypeTID);
        }
    }

    private void Retarget(SkillSequenceStepPlayer player, CombatTargetData targets)
    {
        if (targets.Caster is not { } caster || player.Session.Loader.LoadAsset<TargetingRule>(m_targetingRuleTID) is not { } rule)
            return;

        using var fighters = PooledList<CombatantInstance>.CopyOf(player.Combat.AllCombatants);
        rule.FilterList(player.Session, caster, fighters.Items, targets);
        for (var group = CombatTargetSelector.PrimaryTargets; group <= CombatTargetSelector.DiceTargets; group++)
        {
            if (ActionTarget.ContainsSelector(group))
                targets.SetTargets(fighters.Items, group);
        }
    }

    private void Queue(SkillSequenceStepPlayer player, int faceTID)
    {
        if (DieFaceDescriptor.GetSkillActions(player.Session, faceTID) is not { } actions)
            return;

        // This queues the whole list once for each of its actions. It has to stay like this, because recorded battles depend on it.
        foreach (var action in actions)
        {
            player.OverrideTargets(action, ActionTarget);
            player.AddSkillActions(actions, faceTID);
        }
    }
}
