using System.Collections;

/// <summary>A list of rules of mixed kinds.</summary>
/// <param name="entryType">The kind that may be added; null: whatever the list takes.</param>
public class PolymorphicListAttribute(Type? entryType, bool displayIndices = false, int displayIndicesOffset = 0) : FieldMarkerAttribute, IFieldCheck
{
    public Type? EntryType => entryType;

    public bool DisplayIndices => displayIndices;

    public int DisplayIndicesOffset => displayIndicesOffset;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        foreach (var entry in value as IEnumerable ?? Array.Empty<object>())
        {
            if (entryType?.IsInstanceOfType(entry) == false)
                report.Error(owner, field, $"{entry?.GetType().Name ?? "null"} is no {entryType.Name}");
        }
    }
}

/// <summary>It opens from a button.</summary>
public class PolymorphicListButtonAttribute(Type? entryType = null, bool displayIndices = false, int displayIndicesOffset = 0)
    : PolymorphicListAttribute(entryType, displayIndices, displayIndicesOffset);

/// <summary>The chosen entry is shown in a pane beside it.</summary>
public sealed class PolymorphicListInfoPaneAttribute(Type? entryType = null, bool displayIndices = false, int displayIndicesOffset = 0)
    : PolymorphicListAttribute(entryType, displayIndices, displayIndicesOffset);
