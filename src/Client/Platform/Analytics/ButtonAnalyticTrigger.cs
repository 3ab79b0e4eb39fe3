namespace Platform.Reporting;

/// <summary>On a button: tells the analytics of its clicks, and on which screen it stands. It needs no wiring.</summary>
public sealed class ButtonAnalyticTrigger : Component
{
    public const string BUTTON_CLICK = "BUTTONCLICK";

    /// <param name="buttonID">Null: it has none.</param>
    public void OnClick(string? buttonID)
    {
        var screen = Owner.GetAbove<TemplateID>();
        LoginAnalytics.LogEvent(BUTTON_CLICK, buttonID ?? "", Owner.Name, screen?.TID ?? 0, screen?.Owner.Name ?? "");
    }

    protected override void OnCreated() => Owner.Get<Button>()?.Clicked += () => OnClick(Owner.Name);
}
