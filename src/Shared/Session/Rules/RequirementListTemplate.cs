namespace MORV.Shared;

/// <summary>A list of requirements that other templates can refer to by id.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("requirementlist")]
public sealed class RequirementListTemplate : TemplateObject
{
    [RequirementListButton] private readonly RequirementList m_requirements = [];

    public RequirementList Requirements => m_requirements;

    public bool TestRequirement(EventParticipant participant) => m_requirements.TestRequirement(participant);
}
