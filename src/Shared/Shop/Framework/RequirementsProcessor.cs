namespace MORV.Shared;

/// <summary>Tests what stores and their things ask of the player.</summary>
public class RequirementsProcessor(GameSession session)
{
    /// <summary>By which dates are tested.</summary>
    public virtual DateTime UtcNow => session.UtcNow;

    public IReadOnlyList<string> ActiveSegments => session.Identity.Segments;

    /// <summary>Nothing named passes. A list that can't be loaded fails: better closed than open to everybody.</summary>
    public bool TestRequirements(int templateID) =>
        tid.IsNull(templateID) || LoadRequirements(templateID)?.TestRequirement(CreateParticipant()) == true;

    protected virtual RequirementListTemplate? LoadRequirements(int templateID) =>
        session.Loader.LoadAsset<RequirementListTemplate>(templateID);

    protected virtual EventParticipant CreateParticipant() => new(session);
}
