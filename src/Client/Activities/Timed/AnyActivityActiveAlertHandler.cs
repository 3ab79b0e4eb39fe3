namespace MORV.Client;

/// <summary>An activity runs that the player hasn't looked at.</summary>
public abstract class UnseenActivityAlertHandler : BasicAlertHandler
{
    public override void Initialize()
    {
        ActivityManager.OnActivitiesUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public virtual bool ShouldAlert() => Session.ActivityState.Activities.Any(activity => activity.IsActive && !activity.AlertSeen);

    private void UpdateState() => SetAlertActive(null, ShouldAlert());
}

public sealed class AnyActivityActiveAlertHandler : UnseenActivityAlertHandler
{
    public override string AlertName => "AnyActivityActive";
}
