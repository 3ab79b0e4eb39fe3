namespace MORV.Shared;

/// <summary>Applies an augment to the targets.</summary>
public class ApplyAugmentSkillAction : SkillAction, IHasAugmentTID
{
    public const string AUGMENT_GDS_NAME = "param1";
    public const string TURN_COUNT_GDS_NAME = "param2";
    public const string APPLY_COUNT_GDS_NAME = "param3";

    [TemplateIDField(typeof(AugmentTemplate), Required = true), DataSheetField(AUGMENT_GDS_NAME)] private readonly int m_augmentTID;
    [DataSheetField(TURN_COUNT_GDS_NAME)] private readonly List<int> m_turnCountList = [];

    /// <summary>How many of the targets get the augment, by level. Empty or -1 for all.</summary>
    [DataSheetField(APPLY_COUNT_GDS_NAME)] private readonly List<int> m_applyCount = [];

    public int AugmentTID => m_augmentTID;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var turns = m_turnCountList.AtLevel(context.Progress);
        if (turns < 1 || context.Session.Loader.LoadAsset<AugmentTemplate>(m_augmentTID) is not { } augment)
            return;

        var caster = context.Caster;
        var roll = context.Participant.GetDataByType<DieRollOutcomeSet>();
        var left = m_applyCount.AtLevel(context.Progress, -1);
        using var targets = Targets(context).Gather();
        Order(context, targets.Items);
        foreach (var target in targets.Items)
        {
            if (left == 0)
                break;

            // Targets that are immune or resist count towards the limit. If a target blocks the augment, the next one can get it instead.
            if (target.CheckAugmentImmunity(augment) || Resists(context, caster, target)
                || target.ApplyAugment(caster, augment, turns, roll, null, forceApply: false))
            {
                left--;
            }
        }
    }

    public override float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets, CombatInstance? battle) =>
        AugmentPriority.OfApplying(session, new TargetEnumerable(targets, ActionTarget).AnyWithAugment(m_augmentTID, carries: false));

    public override float GetTargetingPriorityModifier(GameSession session, CombatantInstance? candidate) =>
        candidate == null ? 0 : AugmentPriority.OfTarget(session, lacksIt: !candidate.HasAugmentOfType(m_augmentTID));

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddTemplate(AUGMENT_GDS_NAME, m_augmentTID);
        args.Add(TURN_COUNT_GDS_NAME, m_turnCountList.AtLevel(args.Progress));
        args.Add(APPLY_COUNT_GDS_NAME, m_applyCount.AtLevel(args.Progress, -1));
    }

    /// <summary>Sorts the targets in case only some of them get the augment.</summary>
    protected virtual void Order(SkillActionInstanceInfo context, List<CombatantInstance> targets) { }
}

/// <summary>Applies an augment to some of the targets, chosen at random.</summary>
public sealed class ApplyAugmentRandomlySkillAction : ApplyAugmentSkillAction
{
    [PublicAPI] public const string MAX_NUMBER_OF_TARGETS = "param4";

    protected override void Order(SkillActionInstanceInfo context, List<CombatantInstance> targets) =>
        targets.Shuffle(context.Combat.RNG.SystemRNG);
}

/// <summary>Used for the special face of a die. The more dice show it, the harder the augment is to resist.</summary>
public sealed class DiceFaceBoostedApplyAugmentSkillAction : ApplyAugmentSkillAction
{
    public override float GetCasterAccuracyBoost(SkillActionInstanceInfo context, CombatantInstance caster,
        CombatantInstance target) => context.GetDiceFaceAccuracyBoost(caster, this);
}
