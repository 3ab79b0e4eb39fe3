using Platform.Goals;

namespace MORV.Shared;

/// <summary>A goal of this game.</summary>
[CreateETLObjectType("morvgoal")]
public sealed class MORVGoalTemplate : GoalTemplate
{
    /// <summary>While they fail, the goal counts but isn't shown, and can't be collected.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTID;

    /// <summary>A milestone of the guiding goals: it rewards the part that it closes, and is no step itself.</summary>
    public bool m_featured;

    /// <summary>The lowest comes first.</summary>
    public int m_sortPriority;

    /// <summary>More about a guiding goal, for whoever taps it.</summary>
    public LocalizationText? m_extendedDescription;

    public bool Featured => m_featured;
    public int SortPriority => m_sortPriority;
    public LocalizationText? ExtendedDescription => m_extendedDescription;

    public bool IsAvailable(EventParticipant participant) => RequirementsHelper.TestRequirement(m_requirementsTID, participant);

    /// <summary>The player has done it before the goal began to count.</summary>
    public bool ShouldAutoComplete(GameSession gameSession) =>
        m_progressCounter is IAutoCompleteProgressCounter counter && counter.ShouldAutoComplete(gameSession);
}
