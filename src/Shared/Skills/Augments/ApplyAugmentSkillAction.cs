namespace MORV.Shared;

/// <summary>Puts an effect on the targets.</summary>
public class ApplyAugmentSkillAction : SkillAction, IHasAugmentTID
{
    public const string AUGMENT_GDS_NAME = "param1";
    public const string TURN_COUNT_GDS_NAME = "param2";
    public const string APPLY_COUNT_GDS_NAME = "param3";

    [TemplateIDField(typeof(AugmentTemplate), Required = true), DataSheetField(AUGMENT_GDS_NAME)] private readonly int m_augmentTID;
    [DataSheetField(TURN_COUNT_GDS_NAME)] private readonly List<int> m_turnCountList = [];

    /// <summary>On how many of the targets, by level; empty or -1 means all.</summary>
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

            // Who is immune or resists uses up a place; who blocks the effect leaves it to the next.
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

    /// <summary>Decides who comes first when the effect isn't for all.</summary>
    protected virtual void Order(SkillActionInstanceInfo context, List<CombatantInstance> targets) { }
}

/// <summary>Puts an effect on some of the targets, chosen at random.</summary>
public sealed class ApplyAugmentRandomlySkillAction : ApplyAugmentSkillAction
{
    public const string MAX_NUMBER_OF_TARGETS = "param4";

    protected override void Order(SkillActionInstanceInfo context, List<CombatantInstance> targets) =>
        targets.Shuffle(context.Combat.RNG.SystemRNG);
}

/// <summary>For a die's special face: the more dice show it, the harder it is to resist.</summary>
public sealed class DiceFaceBoostedApplyAugmentSkillAction : ApplyAugmentSkillAction
{
    public override float GetCasterAccuracyBoost(SkillActionInstanceInfo context, CombatantInstance caster,
        CombatantInstance target) => context.GetDiceFaceAccuracyBoost(caster, this);
}
