namespace MORV.Shared;

/// <summary>One step of a sequence. All battles share it, so the <see cref="SkillSequenceStepPlayer"/> keeps the state of each use.</summary>
public abstract class SkillSequenceStep : PolymorphicListEntry
{
    public enum StepResult { NotStarted, InProgress, Succeeded, Failed }

    private readonly float m_executeAtTime;

    /// <summary>Seconds from the start of the sequence.</summary>
    public float ExecuteAtTime => m_executeAtTime;

    /// <summary>Whether the step also runs in a simulation, which nobody watches.</summary>
    public virtual bool ShouldSimulate => false;

    public virtual void Init(SkillSequenceStepPlayer player) { }

    /// <summary>Called every frame from the step's time on, for as long as it returns InProgress.</summary>
    public virtual StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence) => StepResult.Succeeded;

    public virtual void CleanUp(SkillSequenceStepPlayer player) { }

    public virtual void Invert(SkillSequenceStepPlayer player) { }
}
