namespace MORV.Shared;

/// <summary>Tests conditions that are named by id.</summary>
public static class RequirementsHelper
{
    /// <summary>A list that can't be loaded passes.</summary>
    public static bool TestRequirement(int requirementsTID, EventParticipant? participant) =>
        participant?.LoadAsset<RequirementListTemplate>(requirementsTID)?.TestRequirement(participant) ?? true;

    /// <summary>Tests only the requirements of one class, nested ones too: all must pass, whatever joins or negates them.</summary>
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
