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
        var parameters = command.m_parameters?.Select(it => CSRCommandsView.FormattedVariableName(it.ParamInfo!.Name!).ToLowerInvariant());
        Text_Extension.SetText(Owner.Find("text_parameters")?.Get<Label>(), string.Join("  ", parameters ?? []));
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

/// <summary>A group of commands in the console's list.</summary>
public sealed class CSRCategoryEntry : Component
{
    [FromLayout] private readonly SceneObject m_chosen = null!;

    private Action? m_onClick;

    /// <summary>Empty for the entry that stands for all commands.</summary>
    public string Category { get; private set; } = "";

    public bool IsChosen { set => m_chosen.IsActive = value; }

    public void Initialize(string category, int count, Action onClick)
    {
        Category = category;
        m_onClick = onClick;
        var label = Owner.Find("Text")?.Get<Label>();
        if (category.Length > 0)
            Text_Extension.SetText(label, Owner.Name = category);
        else
            label.SetText("CONSOLE_ALL");
        Text_Extension.SetText(Owner.Find("text_count")?.Get<Label>(), $"{count}");
        IsChosen = false;
    }

    [FromLayout]
    private void OnClicked() => m_onClick?.Invoke();
}
