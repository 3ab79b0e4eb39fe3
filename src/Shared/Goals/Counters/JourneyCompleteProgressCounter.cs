using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts the boards that are completed in one mode of the map.</summary>
public sealed class JourneyCompleteProgressCounter : ProgressCounterT<JourneyCompleteEventData>
{
    private readonly MapMode m_mapModeCompleted;

    public MapMode MapModeCompleted => m_mapModeCompleted;

    /// <summary>Includes boards completed before the goal began, because the map shows them as stars.</summary>
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        goalState is MORVClientGoalSystemState { Session: var session }
            ? session.AdventureMapSettings.CountCompleted(session, m_mapModeCompleted)
            : 0;

    protected override int GetProgressForEventInternal(GoalInstance goal, JourneyCompleteEventData data) =>
        data.MapModeCompleted == m_mapModeCompleted ? 1 : 0;
}

/// <summary>Posted when a board is completed for the first time in a mode.</summary>
public sealed class JourneyCompleteEventData(MapMode mapModeCompleted) : EventData
{
    public MapMode MapModeCompleted { get; } = mapModeCompleted;
}
