namespace MORV.Client;

/// <summary>Active if there is an activity that the player hasn't looked at, and whose introduction they have never seen.</summary>
public abstract class UnseenActivityAlertHandler : BasicAlertHandler
{
    public override void Initialize()
    {
        ActivityManager.OnActivitiesUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public virtual bool ShouldAlert() => Session.ActivityState.Activities.Any(
        activity => activity is { IsActive: true, AlertSeen: false } and not MORVActivityInstance { IntroSeen: true });

    private void UpdateState() => SetAlertActive(null, ShouldAlert());
}

public sealed class AnyActivityActiveAlertHandler : UnseenActivityAlertHandler
{
    public override string AlertName => "AnyActivityActive";
}
