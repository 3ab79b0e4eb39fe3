using static MORV.Shared.SerializedAnimationTrigger;

namespace MORV.Client;

/// <summary>Plays an animation on each target, or the one that the target has in its place.</summary>
public sealed class PlayAnimationOnTargetsStep : SkillSequenceStep
{
    public CombatTargetSelectionFlags m_targets;
    public SerializedAnimationTrigger m_animation = new();

    public override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        if (player.Caster == null)
            return StepResult.Failed;

        var inverses = new Dictionary<AnimatorWrapper, SerializedAnimationTrigger>();
        foreach (var target in new TargetWalk(player.CurrentTargets, m_targets))
        {
            if (target.Figure()?.AnimatorWrapper is not { } animator)
                continue;

            var animation = target.Template?.GetReplacementAnimation(m_animation, player.Participant) ?? m_animation;
            inverses[animator] = Inverse(animation, animator);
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

    /// <summary>The same parameter with the value that it has now.</summary>
    private static SerializedAnimationTrigger Inverse(SerializedAnimationTrigger animation, AnimatorWrapper animator)
    {
        var inverse = new SerializedAnimationTrigger { m_varType = animation.m_varType, m_varName = animation.m_varName };
        switch (animation.m_varType)
        {
            case VariableType.Int: inverse.m_intVarValue = animator.GetInteger(animation.m_varName); break;
            case VariableType.Float: inverse.m_floatVarValue = animator.GetFloat(animation.m_varName); break;
            case VariableType.Bool: inverse.m_boolVarValue = animator.GetBool(animation.m_varName); break;
        }
        return inverse;
    }
}
