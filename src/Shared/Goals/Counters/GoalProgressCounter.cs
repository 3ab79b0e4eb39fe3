using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>
/// Counts goals of one type. Most goals of a new round are drawn at random, but those with this counter are always included, such as the
/// one for completing all others.
/// </summary>
public class GoalProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    public GoalType m_goalCategory;
    public GoalChangeEvent m_changeEvent = GoalChangeEvent.Collected;

    public virtual GoalType GoalCategory => m_goalCategory;

    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) =>
        data.Event == m_changeEvent && (data.Goal as MORVGoalInstance)?.Type == GoalCategory ? 1 : 0;
}

/// <summary>Counts daily goals. The goal with this counter is included, so it begins with a progress of 1.</summary>
public sealed class DailyGoalProgressCounter : GoalProgressCounter
{
    public override GoalType GoalCategory => GoalType.Daily;

    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) => 1;
}

/// <summary>Counts guild goals. The goal with this counter is included, so it begins with a progress of 1.</summary>
public sealed class GuildGoalProgressCounter : GoalProgressCounter
{
    public override GoalType GoalCategory => GoalType.Guild;

    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) => 1;
}

/// <summary>Counts goals of two types.</summary>
public sealed class GoalsProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    public GoalType m_goalCategory1, m_goalCategory2;
    public GoalChangeEvent m_changeEvent = GoalChangeEvent.Collected;

    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) =>
        data.Event == m_changeEvent && data.Goal is MORVGoalInstance { Type: var type } && (type == m_goalCategory1 || type == m_goalCategory2)
            ? 1
            : 0;
}

/// <summary>Counts guiding goals, except for the milestones.</summary>
public sealed class GuidingGoalProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) =>
        data is { Event: GoalChangeEvent.Collected, Goal: MORVGoalInstance { Type: GoalType.Guiding, Template.Featured: false } } ? 1 : 0;
}

/// <summary>Counts how often either of two goals is completed.</summary>
public sealed class GoalCompleteProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    [TemplateIDField(typeof(MORVGoalTemplate))] public int m_goal0TID, m_goal1TID;

    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) =>
        data is { Event: GoalChangeEvent.Completed, Goal: MORVGoalInstance { TemplateID: not tid.NULL and var id } }
            && (id == m_goal0TID || id == m_goal1TID)
            ? 1
            : 0;
}
