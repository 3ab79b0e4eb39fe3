namespace MORV.Client;

/// <summary>A command in the console's list.</summary>
public sealed class CSRCommandEntry : Component
{
    private Action<CSRCommandEntry>? m_onClick;

    /// <summary>The name, and what the command does.</summary>
    public string Info { get; private set; } = "";

    public CSRCommandProcessor.Command Command { get; private set; }

    public void Initialize(CSRCommandProcessor.Command command, Action<CSRCommandEntry> onClick)
    {
        Command = command;
        Owner.Name = command.CommandName;
        m_onClick = onClick;
        var description = Describe(command);
        Info = description.Length > 0 ? $"{Name} : {description}" : Name;
        Text_Extension.SetText(Owner.Find("Text")?.Get<Label>(), Name);
        Text_Extension.SetText(Owner.Find("text_description")?.Get<Label>(), description);
    }

    /// <summary>Returns the description without the command's name and the colon, with which many descriptions begin.</summary>
    private static string Describe(CSRCommandProcessor.Command command)
    {
        var text = (command.m_attribute.m_description ?? "").Trim();
        if (text.StartsWith(command.CommandName, StringComparison.OrdinalIgnoreCase))
            text = text[command.CommandName.Length..].Trim();
        return text.StartsWith(':') ? text[1..].Trim() : text;
    }

    [FromLayout]
    private void OnClicked() => m_onClick?.Invoke(this);
}
