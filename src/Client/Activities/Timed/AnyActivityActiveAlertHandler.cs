namespace MORV.Client;

/// <summary>An activity runs that the player hasn't looked at.</summary>
public sealed class AnyActivityActiveAlertHandler : BasicAlertHandler
{
    public override string AlertName => "AnyActivityActive";

    public override void Initialize()
    {
        ActivityManager.OnActivitiesUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    private void UpdateState() =>
        SetAlertActive(null, Session.ActivityState.Activities.Any(activity => activity.IsActive && !activity.AlertSeen));
}
