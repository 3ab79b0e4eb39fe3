namespace Platform.Reporting;

/// <summary>Attached to a button, reports its clicks and its screen to the analytics. It needs no further set-up.</summary>
public sealed class ButtonAnalyticTrigger : Component
{
    public const string BUTTON_CLICK = "BUTTONCLICK";

    /// <param name="buttonID">Null if the button has no id.</param>
    public void OnClick(string? buttonID)
    {
        var screen = Owner.GetAbove<TemplateID>();
        LoginAnalytics.LogEvent(BUTTON_CLICK, buttonID ?? "", Owner.Name, screen?.TID ?? 0, screen?.Owner.Name ?? "");
    }

    protected override void OnCreated() => Owner.Get<Button>()?.Clicked += () => OnClick(Owner.Name);
}
