namespace Platform.Reporting;

/// <summary>On a button: tells the analytics of its clicks, and on which screen it stands.</summary>
public sealed class ButtonAnalyticTrigger : Component
{
    public const string BUTTON_CLICK = "BUTTONCLICK";

    /// <summary>For the layout to wire to the click.</summary>
    public void OnClick(string? buttonID)
    {
        var screen = Owner.GetAbove<TemplateID>();
        LoginAnalytics.LogEvent(BUTTON_CLICK, buttonID ?? "", Owner.Name, screen?.TID ?? 0, screen?.Owner.Name ?? "");
    }
}
