namespace MORV.Shared;

/// <summary>One step of a sequence. It is shared by all battles: what belongs to one use of it lives in the player.</summary>
public abstract class SkillSequenceStep : PolymorphicListEntry
{
    public enum StepResult { NotStarted, InProgress, Succeeded, Failed }

    private readonly float m_executeAtTime;

    /// <summary>Seconds from the start of the sequence.</summary>
    public float ExecuteAtTime => m_executeAtTime;

    /// <summary>Whether the step also runs when nobody watches.</summary>
    public virtual bool ShouldSimulate => false;

    public virtual void Init(SkillSequenceStepPlayer player) { }

    /// <summary>Called once a frame, from the step's time on, as long as it answers InProgress.</summary>
    public virtual StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence) => StepResult.Succeeded;

    public virtual void CleanUp(SkillSequenceStepPlayer player) { }

    public virtual void Invert(SkillSequenceStepPlayer player) { }
}
