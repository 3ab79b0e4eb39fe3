namespace MORV.Shared;

/// <summary>An authored effect, with the conditions under which it happens.</summary>
public abstract class Result : PolymorphicListEntry
{
    [RequirementListButton] private readonly RequirementList m_resultRequirements = [];
    private readonly int m_priority;

    public RequirementList ResultRequirements => m_resultRequirements;

    /// <summary>For whoever sorts results; a <see cref="ResultList"/> runs them as they stand.</summary>
    public virtual int Priority => m_priority;

    /// <returns>Whether it succeeded.</returns>
    public virtual bool RunResult(EventParticipant participant) => true;

    public virtual bool TestConditions(EventParticipant participant) => m_resultRequirements.TestRequirement(participant);

    /// <summary>Looks up what the result will need on the screen, ahead of its use.</summary>
    public virtual void CacheSceneObjects() { }

    public virtual void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList) { }
}
