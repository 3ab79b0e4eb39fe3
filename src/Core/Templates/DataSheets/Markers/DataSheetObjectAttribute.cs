/// <summary>Marks a class whose objects can be changed by data sheets. Subclasses can be used in its place.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public class DataSheetObjectAttribute(string? name = null) : Attribute
{
    /// <summary>The name in sheets. If null, the name of the class.</summary>
    public string? Name => name;

    /// <summary>Whether an editor only reads these objects from sheets, and never writes them back.</summary>
    public bool ImportOnly { get; init; }

    /// <summary>Whether sheets may change all fields that the class itself declares, under their own names.</summary>
    public bool AllFields { get; init; }
}

/// <summary>Marks a class with its own sheet, and names the first three columns.</summary>
public sealed class DataSheetAttribute(
    string name,
    string objectName = DataSheetAttribute.DEFAULT_OBJECT_NAME,
    string segmentName = DataSheetAttribute.DEFAULT_SEGMENT_NAME,
    string createPathName = DataSheetAttribute.DEFAULT_CREATE_PATH_NAME) : DataSheetObjectAttribute(name)
{
    public const string DEFAULT_OBJECT_NAME = "debugID";
    public const string DEFAULT_SEGMENT_NAME = "segment";
    public const string DEFAULT_CREATE_PATH_NAME = "createPath";

    public string ObjectName => objectName;

    public string SegmentName => segmentName;

    public string CreatePathName => createPathName;
}

/// <summary>Marks a list in the class whose entries have their own rows in the sheet.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class DataSheetListLayoutAttribute(string fieldName, string indexColumnName, string rootDataColumnName) : Attribute
{
    public string FieldName => fieldName;

    public string IndexColumnName => indexColumnName;

    public string RootDataColumnName => rootDataColumnName;

    public bool Validate() => !new[] { fieldName, indexColumnName, rootDataColumnName }.Any(string.IsNullOrEmpty);
}
