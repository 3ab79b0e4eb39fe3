using System.Collections;
using System.Reflection;
using Platform.GameDataSheet;

/// <summary>A field that data sheets may set. The mark is all it takes.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DataSheetFieldAttribute(string? name = null) : Attribute
{
    /// <summary>What sheets call it; null: its own name.</summary>
    public string? Name => name;

    public bool ImportOnly { get; init; }

    /// <summary>An editor refuses an empty cell.</summary>
    public bool ErrorOnNull { get; init; } = true;

    public virtual string DefaultImporter => $"{DataSheetFieldImporterAttribute.EDITOR}.FieldImporter";

    public virtual bool Validate(FieldInfo? variable) => variable is not null;
}

/// <summary>A field for sheets that names other files.</summary>
public sealed class AssetDataSheetFieldAttribute(string? name = null) : DataSheetFieldAttribute(name)
{
    public override string DefaultImporter => ObjectImporterAttribute.IMPORTER;

    public override bool Validate(FieldInfo? variable) =>
        variable is not null && (FieldDefinition.ItemTypeOf(variable.FieldType) ?? variable.FieldType) == typeof(int);
}

/// <summary>A list for sheets whose entries are told apart by one of their fields.</summary>
public sealed class DataSheetUniqueListFieldAttribute(string? name, string uniqueField) : DataSheetFieldAttribute(name), IFieldCheck
{
    public string UniqueField => uniqueField;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        var keys = (value as IEnumerable ?? Array.Empty<object>()).OfType<object>()
            .Select(entry => entry.GetType().FindField(uniqueField, DataContracts.OWN)?.GetValue(entry));
        foreach (var twice in keys.GroupBy(key => key).Where(same => same.Count() > 1))
            report.Error(owner, field, $"several entries have the {uniqueField} {twice.Key}");
    }
}
