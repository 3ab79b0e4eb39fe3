using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts summons.</summary>
public sealed class UseSummonPortalProgressCounter : ProgressCounterT<UseSummonPortalData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, UseSummonPortalData data) => data.UseCount;
}

public sealed class UseSummonPortalData(int useCount) : EventData
{
    public int UseCount { get; } = useCount;
}
