using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts how often the stash of a board gives something.</summary>
public sealed class ItemForgedProgressCounter : ProgressCounterT<ItemForgedData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, ItemForgedData data) => 1;
}

public sealed class ItemForgedData : EventData;
