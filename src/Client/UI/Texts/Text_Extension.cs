namespace MORV.Client;

/// <summary>Sets texts on developer screens, which don't use string tables.</summary>
public static class Text_Extension
{
    /// <summary>Not an extension method, because <c>label.SetText("UI_CLOSE")</c> must keep referring to a key.</summary>
    public static void SetText(Label? textComponent, string? text) => textComponent.OrNone()?.Text = text ?? "";
}
