using System.Collections;
using System.Reflection;
using Platform.GameDataSheet;

/// <summary>Allows data sheets to change the field. Nothing else is required.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DataSheetFieldAttribute(string? name = null) : Attribute
{
    /// <summary>The field's name in sheets. If null, its own name is used.</summary>
    public string? Name => name;

    public bool ImportOnly { get; init; }

    /// <summary>Whether an editor must reject an empty cell.</summary>
    public bool ErrorOnNull { get; init; } = true;

    [PublicAPI] public virtual string DefaultImporter => $"{DataSheetFieldImporterAttribute.EDITOR}.FieldImporter";

    [PublicAPI]
    public virtual bool Validate(FieldInfo? variable) => variable is not null;
}

/// <summary>Marks a field that refers to other files.</summary>
public sealed class AssetDataSheetFieldAttribute(string? name = null) : DataSheetFieldAttribute(name)
{
    public override string DefaultImporter => ObjectImporterAttribute.IMPORTER;

    public override bool Validate(FieldInfo? variable) =>
        variable is not null && (FieldDefinition.ItemTypeOf(variable.FieldType) ?? variable.FieldType) == typeof(int);
}

/// <summary>Marks a list whose entries are identified by one of their fields.</summary>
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
