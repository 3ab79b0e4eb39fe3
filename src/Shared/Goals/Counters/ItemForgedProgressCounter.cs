using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts items that are forged on a board.</summary>
public sealed class ItemForgedProgressCounter : ProgressCounterT<ItemForgedData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, ItemForgedData data) => 1;
}

public sealed class ItemForgedData : EventData;
