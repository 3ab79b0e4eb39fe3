namespace MORV.Shared;

/// <summary>A new period or visit begins, and with it the levels: what was never fetched has to go out before.</summary>
public sealed class ActivityProgressResetData(ActivityInstance activity) : EventData
{
    public ActivityInstance Activity { get; } = activity;
}
