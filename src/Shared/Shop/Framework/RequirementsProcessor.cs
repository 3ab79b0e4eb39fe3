namespace MORV.Shared;

/// <summary>Tests the requirements of stores and their contents.</summary>
public class RequirementsProcessor(GameSession session)
{
    /// <summary>The time that is compared with dates.</summary>
    public virtual DateTime UtcNow => session.UtcNow;

    public IReadOnlyList<string> ActiveSegments => session.Identity.Segments;

    /// <summary>
    /// Returns true if no list is set, but false if it can't be loaded, so that an error never makes something available to everybody.
    /// </summary>
    public bool TestRequirements(int templateID) =>
        tid.IsNull(templateID) || LoadRequirements(templateID)?.TestRequirement(CreateParticipant()) == true;

    protected virtual RequirementListTemplate? LoadRequirements(int templateID) =>
        session.Loader.LoadAsset<RequirementListTemplate>(templateID);

    protected virtual EventParticipant CreateParticipant() => new(session);
}
