namespace MORV.Client;

/// <summary>An alert that is on or off as a whole. Viewing it turns it off until it is next set.</summary>
public abstract class BasicAlertHandler : AlertHandler
{
    protected bool AlertActive { get; set; }

    protected Action<string>? Listeners { get; private set; }

    public override bool IsAlertActive(object? optionalData) => AlertActive;

    public override void MarkViewed(object? optionalData) => SetAlertActive(optionalData, false);

    public override void NotifyListeners(object? optionalData) => Listeners?.Invoke(AlertName);

    public override void RegisterListener(Action<string>? listener, object? optionalData) => Listeners += listener;

    public override void UnregisterListener(Action<string>? listener, object? optionalData) => Listeners -= listener;

    public virtual void SetAlertActive(object? optionalData, bool active)
    {
        if (active == AlertActive)
            return;

        AlertActive = active;
        NotifyListeners(optionalData);
    }
}
