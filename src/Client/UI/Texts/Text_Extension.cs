namespace MORV.Client;

/// <summary>For the developer's screens, whose words are in no string table.</summary>
public static class Text_Extension
{
    /// <summary>No extension method: <c>label.SetText("UI_CLOSE")</c> must go on meaning a key.</summary>
    public static void SetText(Label? textComponent, string? text) => textComponent.OrNone()?.Text = text ?? "";
}
