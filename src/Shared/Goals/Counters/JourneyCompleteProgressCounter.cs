using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts the boards that are complete in one mode of the map.</summary>
public sealed class JourneyCompleteProgressCounter : ProgressCounterT<JourneyCompleteEventData>
{
    public MapMode m_mapModeCompleted;

    public MapMode MapModeCompleted => m_mapModeCompleted;

    /// <summary>Those that were complete before the goal began count too: the map shows them as stars.</summary>
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        goalState is MORVClientGoalSystemState { Session: var session }
            ? session.AdventureMapSettings.CountCompleted(session, m_mapModeCompleted)
            : 0;

    protected override int GetProgressForEventInternal(GoalInstance goal, JourneyCompleteEventData data) =>
        data.MapModeCompleted == m_mapModeCompleted ? 1 : 0;
}

/// <summary>A board was completed for the first time in this mode.</summary>
public sealed class JourneyCompleteEventData(MapMode mapModeCompleted) : EventData
{
    public MapMode MapModeCompleted { get; } = mapModeCompleted;
}
