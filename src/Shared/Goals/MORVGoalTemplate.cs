using Platform.Goals;

namespace MORV.Shared;

/// <summary>A goal of this game.</summary>
[CreateETLObjectType("morvgoal")]
public sealed class MORVGoalTemplate : GoalTemplate
{
    /// <summary>While these requirements aren't met, the goal counts, but isn't shown and can't be collected.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTID;

    /// <summary>Whether this is a milestone of the guiding goals: it rewards a completed section, and isn't a step itself.</summary>
    private readonly bool m_featured;

    /// <summary>The lowest value comes first.</summary>
    private readonly int m_sortPriority;

    /// <summary>More about a guiding goal, shown when the player taps it.</summary>
    private readonly LocalizationText? m_extendedDescription;

    public bool Featured => m_featured;
    public int SortPriority => m_sortPriority;
    public LocalizationText? ExtendedDescription => m_extendedDescription;

    public bool IsAvailable(EventParticipant participant) => RequirementsHelper.TestRequirement(m_requirementsTID, participant);

    /// <summary>Whether the player had already done what the goal requires before it began.</summary>
    public bool ShouldAutoComplete(GameSession gameSession) =>
        ProgressCounter is IAutoCompleteProgressCounter counter && counter.ShouldAutoComplete(gameSession);
}
