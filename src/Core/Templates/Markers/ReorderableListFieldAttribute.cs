/// <summary>Tells an editor how to show a list. A field whose object contains several lists has one such attribute for each list.</summary>
/// <param name="propertyName">The name of the list in that object. If null, the field itself is the list.</param>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public abstract class ListMarkerAttribute(string? propertyName) : FieldMarkerAttribute
{
    public string? PropertyName => propertyName;

    /// <summary>The type of the entries that can be added.</summary>
    public Type? Type { get; init; }

    public string? Title { get; init; }

    public string? Tooltip { get; init; }

    public bool DisplayAddButton { get; init; } = true;

    public bool DisplayRemoveButton { get; init; } = true;
}

/// <summary>The entries are shown one below the other, and can be reordered by dragging.</summary>
public class ReorderableListPropertyAttribute(string? propertyName = null) : ListMarkerAttribute(propertyName)
{
    public bool Draggable { get; init; } = true;

    public bool DisplayIndices { get; init; }

    /// <summary>The number that is shown for the first entry.</summary>
    public int DisplayIndicesOffset { get; init; } = 1;
}

/// <summary>The list can also be collapsed and divided into pages.</summary>
public class ReorderableListFieldAttribute(string? propertyName = null) : ReorderableListPropertyAttribute(propertyName)
{
    public bool FoldedOut { get; init; } = true;

    /// <summary>The number of entries per page, or -1 for a single page.</summary>
    public int PageSize { get; init; } = -1;
}

/// <summary>An editor opens the list with a button.</summary>
public sealed class ReorderableListButtonAttribute(string? propertyName = null) : ReorderableListFieldAttribute(propertyName);

/// <summary>An editor shows the selected entry in a pane beside the list.</summary>
public sealed class ReorderableListInfoPaneAttribute(string? propertyName = null) : ReorderableListFieldAttribute(propertyName);

/// <summary>An editor shows each entry in its own tab.</summary>
public sealed class TabListFieldAttribute(string? propertyName = null) : ListMarkerAttribute(propertyName)
{
    public bool Reorderable { get; init; } = true;

    public string TabLabel { get; init; } = "Element ";

    public int TabLabelOffset { get; init; } = 1;
}
