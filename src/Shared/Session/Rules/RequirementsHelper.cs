namespace MORV.Shared;

/// <summary>Tests requirement lists by their ids.</summary>
public static class RequirementsHelper
{
    /// <summary>Returns true if there is no such list.</summary>
    public static bool TestRequirement(int requirementsTID, EventParticipant? participant) =>
        participant?.LoadAsset<RequirementListTemplate>(requirementsTID)?.TestRequirement(participant) ?? true;

    /// <summary>Only tests requirements of a certain type, including nested ones. All of them must be met, regardless of operators and NOT.</summary>
    public static bool TestRequirementByType<T>(int requirementsTID, EventParticipant? participant) where T : Requirement =>
        participant?.LoadAsset<RequirementListTemplate>(requirementsTID) is not { } list
            || AllPass<T>(list.Requirements, participant);

    private static bool AllPass<T>(RequirementList requirements, EventParticipant participant) where T : Requirement =>
        requirements.TrueForAll(requirement => requirement switch
        {
            T => requirement.TestRequirement(participant),
            RequirementListRequirement nested => AllPass<T>(nested.Requirements, participant),
            _ => true,
        });
}
