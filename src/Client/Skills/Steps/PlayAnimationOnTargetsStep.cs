namespace MORV.Client;

/// <summary>Plays an animation on each target, unless the target replaces it with one of its own.</summary>
public sealed class PlayAnimationOnTargetsStep : SkillSequenceStep
{
    [EnumFlag] public CombatTargetSelectionFlags m_targets;
    public SerializedAnimationTrigger m_animation = new();

    public override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        if (player.Caster == null)
            return StepResult.Failed;

        var inverses = new Dictionary<AnimatorWrapper, SerializedAnimationTrigger>();
        foreach (var target in new TargetEnumerable(player.CurrentTargets, m_targets))
        {
            if (target.Figure()?.AnimatorWrapper is not { } animator)
                continue;

            var animation = target.Template?.GetReplacementAnimation(m_animation, player.Participant) ?? m_animation;
            if (SerializedAnimationTrigger.GetInverseTrigger(animation, animator.ObjectAnimator) is { } inverse)
                inverses[animator] = inverse;
            animator.SetAnimationTrigger(animation);
        }
        player.SetStepData(this, inverses);
        return StepResult.Succeeded;
    }

    public override void Invert(SkillSequenceStepPlayer player)
    {
        foreach (var (animator, inverse) in player.GetStepData<Dictionary<AnimatorWrapper, SerializedAnimationTrigger>>(this) ?? [])
            animator.SetAnimationTrigger(inverse, forReset: true);
    }
}
