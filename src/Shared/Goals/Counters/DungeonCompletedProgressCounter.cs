using Platform.Goals;

namespace MORV.Shared;

/// <summary>Waits until one level of a dungeon is completed.</summary>
public sealed class DungeonCompletedProgressCounter : AutoCompleteProgressCounter<DungeonCompletedEventData>
{
    [TemplateIDField(Required = true)] public int m_dungeonTID;
    public int m_difficultyIndex;

    protected override int GetProgressForEventInternal(GoalInstance goal, DungeonCompletedEventData data) =>
        m_dungeonTID != tid.NULL && (data.DungeonTID, data.DifficultyIndexCompleted) == (m_dungeonTID, m_difficultyIndex) ? 1 : 0;
}

public sealed class DungeonCompletedEventData(int dungeonTID, int difficultyIndexCompleted) : EventData
{
    public int DungeonTID { get; } = dungeonTID;
    public int DifficultyIndexCompleted { get; } = difficultyIndexCompleted;
}
