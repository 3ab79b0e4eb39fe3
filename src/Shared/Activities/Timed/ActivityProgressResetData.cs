namespace MORV.Shared;

/// <summary>Raised before a new period or session resets an activity's levels, so that unclaimed rewards can still be paid.</summary>
public sealed class ActivityProgressResetData(ActivityInstance activity) : EventData
{
    public ActivityInstance Activity { get; } = activity;
}
