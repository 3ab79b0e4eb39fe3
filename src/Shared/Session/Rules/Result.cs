namespace MORV.Shared;

/// <summary>An action that is defined in content files, with its conditions.</summary>
public abstract class Result : PolymorphicListEntry
{
    [RequirementListButton] private readonly RequirementList m_resultRequirements = [];
    private readonly int m_priority;

    public RequirementList ResultRequirements => m_resultRequirements;

    /// <summary>For code that sorts results. A <see cref="ResultList"/> ignores it, and runs them in their own order.</summary>
    public virtual int Priority => m_priority;

    /// <returns>Whether it succeeded.</returns>
    public virtual bool RunResult(EventParticipant participant) => true;

    public virtual bool TestConditions(EventParticipant participant) => m_resultRequirements.TestRequirement(participant);

    /// <summary>Finds the scene objects that the result will need, before it is run.</summary>
    public virtual void CacheSceneObjects() { }

    public virtual void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList) { }
}
