/// <summary>Splits a qualified type name such as "Outer[[Inner, A]], B" into the class and its assembly.</summary>
public static class TypeUtils
{
    /// <summary>Returns the position of the first comma outside brackets, or null if there is none.</summary>
    public static int? GetAssemblyDelimiterIndex(string fullyQualifiedTypeName)
    {
        var depth = 0;
        foreach (var (position, letter) in fullyQualifiedTypeName.Index())
        {
            depth += letter switch { '[' => 1, ']' => -1, _ => 0 };
            if (letter == ',' && depth == 0)
                return position;
        }
        return null;
    }

    public static void SplitFullyQualifiedTypeName(string fullyQualifiedTypeName, out string typeName, out string? assemblyName) =>
        (typeName, assemblyName) = GetAssemblyDelimiterIndex(fullyQualifiedTypeName) is { } comma
            ? (fullyQualifiedTypeName[..comma].Trim(), fullyQualifiedTypeName[(comma + 1)..].Trim())
            : (fullyQualifiedTypeName, null);
}
