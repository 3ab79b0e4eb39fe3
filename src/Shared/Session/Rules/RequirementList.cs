namespace MORV.Shared;

/// <summary>
/// A list of requirements, evaluated from left to right without precedence: "A or B and C" means "(A or B) and C". An empty list is always
/// met.
/// </summary>
public sealed class RequirementList : PolymorphicListBase<Requirement>
{
    public bool ValidateRequirement(EventParticipant participant)
    {
        foreach (var requirement in this)
        {
            if (requirement?.ValidateRequirement(participant) == false)
                return false;
        }
        return true;
    }

    public bool TestRequirement(EventParticipant participant)
    {
        var result = true;
        var joinedBy = Requirement.OperatorType.And;
        foreach (var requirement in this)
        {
            // Null entries occur if a data sheet has extended the list.
            if (requirement is null)
                continue;
            var decides = joinedBy == Requirement.OperatorType.And ? result : !result;
            if (decides)
                result = requirement.ValidateRequirement(participant)
                    && requirement.TestRequirement(participant) != requirement.ApplyNOT;
            joinedBy = requirement.Operator;
        }
        return result;
    }

    public void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList)
    {
        foreach (var requirement in this)
            requirement?.GetDisplayInfo(participant, inOutList);
    }
}

/// <summary>A nested list, which acts like a pair of brackets.</summary>
[DataSheetObject(AllFields = true)]
public sealed class RequirementListRequirement : Requirement
{
    private readonly RequirementList m_requirements = [];

    public RequirementList Requirements => m_requirements;

    public override bool ValidateRequirement(EventParticipant participant) => m_requirements.ValidateRequirement(participant);

    public override bool TestRequirement(EventParticipant participant) => m_requirements.TestRequirement(participant);

    public override void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList) =>
        m_requirements.GetDisplayInfo(participant, inOutList);
}
