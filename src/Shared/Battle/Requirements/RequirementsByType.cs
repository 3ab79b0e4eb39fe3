namespace MORV.Shared;

public static class RequirementsByType
{
    extension(RequirementsHelper)
    {
        /// <summary>Tests only the requirements of one class, nested ones too: all must pass, whatever joins or negates them.</summary>
        public static bool TestRequirementByType<T>(int requirementsTID, EventParticipant? participant) where T : Requirement =>
            participant?.LoadAsset<RequirementListTemplate>(requirementsTID) is not { } list || AllPass<T>(list.Requirements, participant);
    }

    private static bool AllPass<T>(RequirementList requirements, EventParticipant participant) where T : Requirement =>
        requirements.TrueForAll(requirement => requirement switch
        {
            T => requirement.TestRequirement(participant),
            RequirementListRequirement nested => AllPass<T>(nested.Requirements, participant),
            _ => true,
        });
}
