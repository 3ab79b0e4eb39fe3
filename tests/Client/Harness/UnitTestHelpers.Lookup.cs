using System.Reflection;

namespace Platform.UnitTestFramework.Tools;

// Finds classes by their names, and writes the names of enumerations.
public static partial class UnitTestHelpers
{
    private enum TypeFilter
    {
        Class,
        Enum,
        Struct,
        Interface,
        Delegate,
    }

    /// <param name="module">The name of its assembly, such as "Client".</param>
    /// <param name="space">Its namespace, or null if it has none.</param>
    /// <param name="path">The names of all classes that it is nested in, followed by its own: "Outer.Inner".</param>
    public static Type? GetClassType(string module, string? space, string? path) => GetType(Assembly.Load(module), space, path, TypeFilter.Class);

    /// <param name="neighbour">A class of the same assembly.</param>
    /// <inheritdoc cref="GetClassType(string, string, string)"/>
    public static Type? GetClassType(Type? neighbour, string? space, string? path) =>
        GetType(TypeToAssembly(neighbour), space, path, TypeFilter.Class);

    /// <inheritdoc cref="GetClassType(string, string, string)"/>
    public static Type? GetEnumType(string module, string? space, string? path) => GetType(Assembly.Load(module), space, path, TypeFilter.Enum);

    /// <inheritdoc cref="GetClassType(Type, string, string)"/>
    public static Type? GetEnumType(Type? neighbour, string? space, string? path) =>
        GetType(TypeToAssembly(neighbour), space, path, TypeFilter.Enum);

    /// <inheritdoc cref="GetClassType(string, string, string)"/>
    public static Type? GetStructType(string module, string? space, string? path) =>
        GetType(Assembly.Load(module), space, path, TypeFilter.Struct);

    /// <inheritdoc cref="GetClassType(Type, string, string)"/>
    public static Type? GetStructType(Type? neighbour, string? space, string? path) =>
        GetType(TypeToAssembly(neighbour), space, path, TypeFilter.Struct);

    /// <inheritdoc cref="GetClassType(string, string, string)"/>
    public static Type? GetInterfaceType(string module, string? space, string? path) =>
        GetType(Assembly.Load(module), space, path, TypeFilter.Interface);

    /// <inheritdoc cref="GetClassType(Type, string, string)"/>
    public static Type? GetInterfaceType(Type? neighbour, string? space, string? path) =>
        GetType(TypeToAssembly(neighbour), space, path, TypeFilter.Interface);

    /// <inheritdoc cref="GetClassType(string, string, string)"/>
    public static Type? GetDelegateType(string module, string? space, string? path) =>
        GetType(Assembly.Load(module), space, path, TypeFilter.Delegate);

    /// <inheritdoc cref="GetClassType(Type, string, string)"/>
    public static Type? GetDelegateType(Type? neighbour, string? space, string? path) =>
        GetType(TypeToAssembly(neighbour), space, path, TypeFilter.Delegate);

    /// <inheritdoc cref="EnumToString(Type, int, bool)"/>
    public static string? EnumToString(Enum? value, bool isBitwise) =>
        value is null ? null : EnumToString(value.GetType(), ToNumber(value), isBitwise);

    /// <param name="isBitwise">Lists all members whose bits are set, such as "A, B". A member with the value 0 is always included.</param>
    /// <returns>Null if no member has that value.</returns>
    public static string? EnumToString(Type enumType, int value, bool isBitwise)
    {
        if (!enumType.IsEnum)
            return null;

        var members = Enum.GetNames(enumType).Select(name => (Name: name, Value: ToNumber(Enum.Parse(enumType, name))));
        if (!isBitwise)
            return members.FirstOrDefault(member => member.Value == value).Name;
        var names = members.Where(member => (value & member.Value) == member.Value).OrderBy(member => member.Value).Select(member => member.Name);
        return string.Join(", ", names) is { Length: > 0 } text ? text : null;
    }

    /// <summary>Never finds anything, because the game identifies its assets by their paths, not by the ids of an editor.</summary>
    public static object? FindAsset(string assetID, string fileID, out string? path)
    {
        path = null;
        return null;
    }

    private static int ToNumber(object member) => unchecked((int)Convert.ToInt64(member));

    private static Assembly? TypeToAssembly(Type? neighbour) => neighbour?.Assembly;

    private static Type? GetType(Assembly? module, string? space, string? path, TypeFilter filter)
    {
        if (module is null || string.IsNullOrEmpty(path) || path.IndexOfAny(['[', ']']) >= 0)
            return null;
        var found = GetNestedType(module, space, VariableParser(path), filter);
        return found is { IsInterface: true } && !IsTypePublic(found) && !IsTypeInternal(found) ? null : found;
    }

    private static Type? GetNestedType(Assembly module, string? space, IReadOnlyList<string> path, TypeFilter filter) =>
        FindAllTypes(module, space, path[^1], filter).FirstOrDefault(type => IsTypeNestedWithGivenPath(type, path));

    private static IEnumerable<Type> FindAllTypes(Assembly module, string? space, string name, TypeFilter filter) =>
        module.GetTypes().Where(type => type.Name == name && (type.Namespace ?? "") == (space ?? "") && filter switch
        {
            TypeFilter.Class => IsTypeClass(type),
            TypeFilter.Enum => IsTypeEnum(type),
            TypeFilter.Struct => IsTypeStruct(type),
            TypeFilter.Interface => IsTypeInterface(type),
            _ => IsTypeDelegate(type),
        } is true);

    private static bool IsTypeNestedWithGivenPath(Type? type, IReadOnlyList<string> path)
    {
        foreach (var name in path.Reverse())
        {
            if (type?.Name != name)
                return false;
            type = type.DeclaringType;
        }
        return type is null;
    }

    private static bool IsTypePublic(Type type) => type.IsPublic || type.IsNestedPublic;

    private static bool IsTypeInternal(Type type) => type.IsNested ? type.IsNestedAssembly : type.IsNotPublic;
}

/// <summary>An entry in a list of tests. All entries compare as equal.</summary>
public sealed class CategoryInfo : IComparable<CategoryInfo>
{
    public int CompareTo(CategoryInfo? other) => 0;
}
