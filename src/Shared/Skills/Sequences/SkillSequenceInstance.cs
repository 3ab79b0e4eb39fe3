namespace MORV.Shared;

/// <summary>One run of a sequence, with the progress of each step.</summary>
public sealed class SkillSequenceInstance
{
    private readonly Dictionary<SkillSequenceStep, SkillSequenceStep.StepResult> m_stepStatus = [];

    /// <summary>Null when there is nothing to play.</summary>
    public SkillSequenceStepList? StepList { get; private set; }

    public void Start(SkillSequenceTemplate? template)
    {
        StepList = template?.StepList;
        m_stepStatus.Clear();
    }

    public SkillSequenceStep.StepResult GetStepStatus(SkillSequenceStep step) => m_stepStatus.GetValueOrDefault(step);

    public void SetStepStatus(SkillSequenceStep step, SkillSequenceStep.StepResult result) => m_stepStatus[step] = result;
}
