namespace MORV.Shared;

/// <summary>How a skill is played out on the table: steps, each at its time.</summary>
[CreateETLObjectType("skillsequence")]
public sealed class SkillSequenceTemplate : TemplateObject
{
    private readonly SkillSequenceStepList m_stepList = [];

    public SkillSequenceStepList StepList => m_stepList;
}
