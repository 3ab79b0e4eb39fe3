namespace MORV.Shared;

/// <summary>Conditions that other templates name by id.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("requirementlist")]
public sealed class RequirementListTemplate : TemplateObject
{
    [RequirementListButton] private readonly RequirementList m_requirements = [];

    public RequirementList Requirements => m_requirements;

    public bool TestRequirement(EventParticipant participant) => m_requirements.TestRequirement(participant);
}
