namespace MORV.Shared;

/// <summary>Applies an augment to the targets. It is randomly chosen for each of them.</summary>
public sealed class ApplyRandomAugmentSkillAction : SkillAction
{
    public const string AUGMENT_LIST_GDS_NAME = "param1";
    public const string TURN_COUNT_GDS_NAME = "param2";
    public const string APPLY_COUNT_GDS_NAME = "param3";
    public const string USE_TARGET_AS_RESIST_ALT = "param4";

    [TemplateIDField(typeof(AugmentTemplate)), DataSheetField(AUGMENT_LIST_GDS_NAME)] public List<int> m_possibleAugments = [];
    [DataSheetField(TURN_COUNT_GDS_NAME)] public List<int> m_turnCountList = [];

    /// <summary>How many of the targets get an augment, by level. Empty or -1 for all.</summary>
    [DataSheetField(APPLY_COUNT_GDS_NAME)] public List<int> m_applyCount = [];

    /// <summary>Whether targets can resist even if there is no caster. Their own accuracy is used in that case.</summary>
    [DataSheetField(USE_TARGET_AS_RESIST_ALT)] public bool m_useTargetAsAltResist;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var turns = m_turnCountList.AtLevel(context.Progress);
        if (turns < 1 || m_possibleAugments.Count == 0)
            return;

        var caster = context.Caster;
        var roll = context.Participant.GetDataByType<DieRollOutcomeSet>();
        var left = m_applyCount.AtLevel(context.Progress, -1);
        foreach (var target in Targets(context))
        {
            if (left == 0)
                break;

            var drawn = m_possibleAugments[context.Combat.RNG.Next(m_possibleAugments.Count)];
            var augment = context.Session.Loader.LoadAsset<AugmentTemplate>(drawn);
            if (augment == null || target.CheckAugmentImmunity(augment) || Resists(context, Opponent(caster, target), target)
                || target.ApplyAugment(caster, augment, turns, roll, null, forceApply: false))
            {
                left--;
            }
        }
    }

    public override float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets, CombatInstance? battle)
    {
        var isOfUse = false;
        foreach (var target in new TargetEnumerable(targets, ActionTarget))
            isOfUse |= LacksOne(target);
        return AugmentPriority.OfApplying(session, isOfUse);
    }

    public override float GetTargetingPriorityModifier(GameSession session, CombatantInstance? candidate) =>
        candidate == null ? 0 : AugmentPriority.OfTarget(session, LacksOne(candidate));

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(TURN_COUNT_GDS_NAME, m_turnCountList.AtLevel(args.Progress));
        args.Add(APPLY_COUNT_GDS_NAME, m_applyCount.AtLevel(args.Progress, -1));
    }

    private CombatantInstance? Opponent(CombatantInstance? caster, CombatantInstance target) => caster switch
    {
        null => m_useTargetAsAltResist ? target : null,
        { IsAlive: true } => caster,
        _ => target,
    };

    private bool LacksOne(CombatantInstance fighter)
    {
        foreach (var augmentTID in m_possibleAugments)
        {
            if (!fighter.HasAugmentOfType(augmentTID))
                return true;
        }
        return false;
    }
}
