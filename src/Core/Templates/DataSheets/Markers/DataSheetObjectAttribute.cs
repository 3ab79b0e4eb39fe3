/// <summary>A class that data sheets describe. The classes below it can stand in its place.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public class DataSheetObjectAttribute(string? name = null) : Attribute
{
    /// <summary>Null: the class's own.</summary>
    public string? Name => name;

    /// <summary>An editor reads it from sheets, and never writes it back.</summary>
    public bool ImportOnly { get; init; }

    /// <summary>Sheets may set every field that the class itself declares, under the field's name.</summary>
    public bool AllFields { get; init; }
}

/// <summary>A class that has a sheet of its own, with the names of its three leading columns.</summary>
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

/// <summary>A list of the class whose entries stand in rows of their own.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class DataSheetListLayoutAttribute(string fieldName, string indexColumnName, string rootDataColumnName) : Attribute
{
    public string FieldName => fieldName;

    public string IndexColumnName => indexColumnName;

    public string RootDataColumnName => rootDataColumnName;

    public bool Validate() => !new[] { fieldName, indexColumnName, rootDataColumnName }.Any(string.IsNullOrEmpty);
}
