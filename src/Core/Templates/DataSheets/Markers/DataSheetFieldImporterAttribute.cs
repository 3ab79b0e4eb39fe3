/// <summary>Tells an editor which of its classes imports the field's cell. The game itself doesn't use these attributes.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public class DataSheetFieldImporterAttribute(string importerTypeName) : Attribute
{
    public const string DEFAULT_NULL_DESIGNATOR = "NULL";
    public const char DEFAULT_DELIMITER = ',';

    internal const string EDITOR = "Platform.GameDataSheet.Editor";

    public string ImporterTypeName => importerTypeName;
}

/// <summary>The cell refers to another file.</summary>
public sealed class ObjectImporterAttribute() : DataSheetFieldImporterAttribute(IMPORTER)
{
    internal const string IMPORTER = $"{EDITOR}.ObjectFieldImporter";
}

/// <summary>The cell contains the whole list.</summary>
public sealed class CompactListFieldAttribute() : DataSheetFieldImporterAttribute($"{EDITOR}.CompactListFieldImporter")
{
    public char Delimiter { get; init; } = DEFAULT_DELIMITER;

    public string NullDesignator { get; init; } = DEFAULT_NULL_DESIGNATOR;
}

/// <summary>An empty cell stands for this value.</summary>
public sealed class DefaultValueImporterAttribute(object? defaultValue) : DataSheetFieldImporterAttribute("MORV.Client.DefaultValueImporter")
{
    public object? DefaultValue => defaultValue;
}

/// <summary>The cell contains a date or a time, which the field stores in this format.</summary>
public class DateTimeFieldImporterAttribute(DateTimeFieldImporterAttribute.ReturnValue returnValue = default)
    : DataSheetFieldImporterAttribute($"{EDITOR}.DateTimeImporter")
{
    public enum ReturnValue { Seconds, Milliseconds, DateTime }

    public ReturnValue ObjectReturnValue => returnValue;
}

/// <summary>The cell is a duration in this unit.</summary>
public sealed class TimeFieldImporterAttribute(TimeUnits timeUnit = TimeUnits.Seconds) : DataSheetFieldImporterAttribute("MORV.Client.TimeImporter")
{
    public TimeUnits TimeUnit => timeUnit;
}

/// <summary>The field is filled from the rows of another sheet.</summary>
[PublicAPI]
[AttributeUsage(AttributeTargets.Field)]
public sealed class SheetReferenceImporterAttribute(string sheetName) : Attribute
{
    public string SheetName => sheetName;

    public string ObjectColumnName { get; init; } = DataSheetAttribute.DEFAULT_OBJECT_NAME;

    public string IndexColumnName { get; init; } = "index";

    public string RootDataColumnName { get; init; } = "rootData";
}
