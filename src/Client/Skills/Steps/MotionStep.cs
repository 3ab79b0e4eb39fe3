namespace MORV.Client;

/// <summary>Moves or turns a figure. The sequence can wait until that has finished.</summary>
public abstract class MotionStep : SkillSequenceStep
{
    public CombatTargetSelector m_moverSelector;
    public float m_duration = 1;
    public bool m_waitForComplete = true;

    public sealed override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        if (player.GetStepData<Motion>(this) is not { } motion)
        {
            if (player.Fighter(m_moverSelector).Figure() is not { } mover)
                return StepResult.Failed;

            player.SetStepData(this, motion = new Motion());
            Start(player, mover, () => motion.Complete = true);
        }
        return motion.Complete || !m_waitForComplete ? StepResult.Succeeded : StepResult.InProgress;
    }

    /// <summary>Starts the motion. If there is no place to go to, it finishes at once.</summary>
    protected abstract void Start(SkillSequenceStepPlayer player, CombatantAppearanceVisual mover, Action done);

    private sealed class Motion
    {
        public bool Complete { get; set; }
    }
}

/// <summary>A motion towards a fighter, or towards a place on that fighter's side.</summary>
public abstract class AimedMotionStep : MotionStep
{
    public CombatTargetSelector m_targetSelector;
    public CombatLocationType m_targetLocation;

    /// <summary>Another place on the target's side, counted from 1, or 0 for the target's own.</summary>
    public int m_targateLocationOverridePosition;

    protected SceneObject? Goal(SkillSequenceStepPlayer player) => player.Fighter(m_targetSelector) is { } target
        ? player.Location(target, m_targetLocation, m_targateLocationOverridePosition)
        : null;
}
