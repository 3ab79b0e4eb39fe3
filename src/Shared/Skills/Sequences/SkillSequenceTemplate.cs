namespace MORV.Shared;

/// <summary>The timed steps with which a skill is staged on screen.</summary>
[CreateETLObjectType("skillsequence")]
public sealed class SkillSequenceTemplate : TemplateObject
{
    private readonly SkillSequenceStepList m_stepList = [];

    public SkillSequenceStepList StepList => m_stepList;
}
