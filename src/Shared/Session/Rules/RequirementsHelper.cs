namespace MORV.Shared;

/// <summary>Tests conditions that are named by id.</summary>
public static class RequirementsHelper
{
    /// <summary>A list that can't be loaded passes.</summary>
    public static bool TestRequirement(int requirementsTID, EventParticipant? participant) =>
        participant?.LoadAsset<RequirementListTemplate>(requirementsTID)?.TestRequirement(participant) ?? true;
}
