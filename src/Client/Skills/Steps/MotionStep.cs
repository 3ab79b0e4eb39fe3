namespace MORV.Client;

/// <summary>Moves or turns a figure, and can hold the sequence until that is over.</summary>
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

    /// <summary>A figure that is given no place to go to is done at once.</summary>
    protected abstract void Start(SkillSequenceStepPlayer player, CombatantAppearanceVisual mover, Action done);

    private sealed class Motion
    {
        public bool Complete { get; set; }
    }
}

/// <summary>A motion towards a fighter, or towards a place of its side.</summary>
public abstract class AimedMotionStep : MotionStep
{
    public CombatTargetSelector m_targetSelector;
    public CombatLocationType m_targetLocation;

    /// <summary>Another place of the target's side, counted from 1; 0 for its own.</summary>
    public int m_targateLocationOverridePosition;

    protected SceneObject? Goal(SkillSequenceStepPlayer player) => player.Fighter(m_targetSelector) is { } target
        ? player.Location(target, m_targetLocation, m_targateLocationOverridePosition)
        : null;
}
