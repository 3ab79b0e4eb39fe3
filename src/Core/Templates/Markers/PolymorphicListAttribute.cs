using System.Collections;

/// <summary>Marks a list with rules of different types.</summary>
/// <param name="entryType">The type of entries that may be added. If null, everything that the list accepts.</param>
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
                report.Error(owner, field, $"{entry?.GetType().Name ?? "null"} isn't a kind of {entryType.Name}");
        }
    }
}

/// <summary>An editor opens the list with a button.</summary>
public class PolymorphicListButtonAttribute(Type? entryType = null, bool displayIndices = false, int displayIndicesOffset = 0)
    : PolymorphicListAttribute(entryType, displayIndices, displayIndicesOffset);

/// <summary>An editor shows the selected entry in a pane beside the list.</summary>
public sealed class PolymorphicListInfoPaneAttribute(Type? entryType = null, bool displayIndices = false, int displayIndicesOffset = 0)
    : PolymorphicListAttribute(entryType, displayIndices, displayIndicesOffset);
