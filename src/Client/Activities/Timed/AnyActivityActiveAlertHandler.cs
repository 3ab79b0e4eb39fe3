namespace MORV.Client;

/// <summary>
/// Active if there is an activity that the player hasn't looked at yet. This isn't saved, so the alert is back after each start of the game.
/// </summary>
public abstract class UnseenActivityAlertHandler : BasicAlertHandler
{
    public override void Initialize()
    {
        ActivityManager.OnActivitiesUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public virtual bool ShouldAlert() =>
        Session.ActivityState.Activities.Any(static activity => activity is { IsActive: true, AlertSeen: false });

    private void UpdateState() => SetAlertActive(null, ShouldAlert());
}

public sealed class AnyActivityActiveAlertHandler : UnseenActivityAlertHandler
{
    public override string AlertName => "AnyActivityActive";
}
