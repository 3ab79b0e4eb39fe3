/// <summary>How an editor shows a list. A field that holds several lists has a mark for each.</summary>
/// <param name="propertyName">Which of them; null: the field is the list.</param>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public abstract class ListMarkerAttribute(string? propertyName) : FieldMarkerAttribute
{
    public string? PropertyName => propertyName;

    /// <summary>Of the entries that it offers to add.</summary>
    public Type? Type { get; init; }

    public string? Title { get; init; }

    public string? Tooltip { get; init; }

    public bool DisplayAddButton { get; init; } = true;

    public bool DisplayRemoveButton { get; init; } = true;
}

/// <summary>Its entries stand one below the other, and can be dragged into another order.</summary>
public class ReorderableListPropertyAttribute(string? propertyName = null) : ListMarkerAttribute(propertyName)
{
    public bool Draggable { get; init; } = true;

    public bool DisplayIndices { get; init; }

    /// <summary>The number that is shown for the first entry.</summary>
    public int DisplayIndicesOffset { get; init; } = 1;
}

/// <summary>It can also be folded away and turned like pages.</summary>
public class ReorderableListFieldAttribute(string? propertyName = null) : ReorderableListPropertyAttribute(propertyName)
{
    public bool FoldedOut { get; init; } = true;

    /// <summary>-1: all on one page.</summary>
    public int PageSize { get; init; } = -1;
}

/// <summary>It opens from a button.</summary>
public sealed class ReorderableListButtonAttribute(string? propertyName = null) : ReorderableListFieldAttribute(propertyName);

/// <summary>The chosen entry is shown in a pane beside it.</summary>
public sealed class ReorderableListInfoPaneAttribute(string? propertyName = null) : ReorderableListFieldAttribute(propertyName);

/// <summary>Each entry has a tab.</summary>
public sealed class TabListFieldAttribute(string? propertyName = null) : ListMarkerAttribute(propertyName)
{
    public bool Reorderable { get; init; } = true;

    public string TabLabel { get; init; } = "Element ";

    public int TabLabelOffset { get; init; } = 1;
}
