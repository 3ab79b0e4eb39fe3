/// <summary>Tells an editor which of its classes reads objects of this class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class DataSheetObjectImporterAttribute(string importerTypeName) : DataSheetFieldImporterAttribute(importerTypeName);

/// <summary>The whole object is in a single cell, with its fields in this order.</summary>
public sealed class DataSheetCompactObjectAttribute(string importerTypeName, string nullDesignator, char fieldDelimiter, params string[] fieldOrder)
    : DataSheetObjectImporterAttribute(importerTypeName)
{
    public DataSheetCompactObjectAttribute(params string[] fieldOrder) : this(DEFAULT_DELIMITER, fieldOrder) { }

    public DataSheetCompactObjectAttribute(char fieldDelimiter, params string[] fieldOrder)
        : this(DEFAULT_NULL_DESIGNATOR, fieldDelimiter, fieldOrder) { }

    public DataSheetCompactObjectAttribute(string nullDesignator, char fieldDelimiter, params string[] fieldOrder)
        : this($"{EDITOR}.DataSheetCompactObjectImporter", nullDesignator, fieldDelimiter, fieldOrder) { }

    public string NullDesignator => nullDesignator;

    public char FieldDelimiter => fieldDelimiter;

    public IReadOnlyList<string> FieldOrder => fieldOrder;
}
