using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

/// <summary>
/// Converts between classes and their names in a <c>"$type"</c>. It only finds the classes in <see cref="TypeNames"/> and lists of them,
/// because the text may come from outside. Safe on any thread.
/// </summary>
public sealed class JsonTypeAbstractorClient : ISerializationBinder
{
    /// <summary>The namespace in which other programs keep their versions of the game's classes.</summary>
    private const string FOREIGN_NAMESPACE = "ClientMeta.";

    private static readonly string sm_listName = typeof(List<>).FullName!;

    /// <returns>Null if there is no such class. The JSON reader reports that as an error.</returns>
    public Type BindToType(string? assemblyName, string typeName) => (FindClass(typeName) ?? FindList(typeName))!;

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        var isList = serializedType.IsConstructedGenericType && serializedType.GetGenericTypeDefinition() == typeof(List<>);
        var named = isList ? serializedType.GenericTypeArguments[0] : serializedType;
        if (TypeNames.Find(named.FullName!) is null)
            throw new JsonSerializationException($"{serializedType} could not be read back: mark its base as [Tagged]");
        assemblyName = isList ? serializedType.Assembly.GetName().Name : TypeNames.MODULE;
        typeName = isList ? $"{sm_listName}[[{named.FullName}, {TypeNames.MODULE}]]" : named.FullName;
    }

    /// <summary>Replaces the arguments of a generic class by the game's own classes. If one isn't found, the name stays as it is.</summary>
    [PublicAPI]
    public string DecodeTypeName(string originalTypeName)
    {
        if (FindArguments(originalTypeName) is not { } arguments)
            return originalTypeName;
        var names = arguments.Select(type => $"[{type.FullName}, {type.Assembly.GetName().Name}]");
        return $"{originalTypeName.Split("[[")[0]}[{string.Join(',', names)}]";
    }

    /// <summary>
    /// Finds the classes in a text such as "[A, Module],[B, Module]". They can't be generic, so that no text can nest them endlessly.
    /// </summary>
    /// <returns>Null if one of them isn't found.</returns>
    public List<Type>? DecodeGenericTypeList(string genericArgs)
    {
        List<Type> found = [];
        for (var start = genericArgs.IndexOf('['); start >= 0; start = genericArgs.IndexOf('[', start))
        {
            var end = genericArgs.IndexOf(']', start);
            if (end < 0)
                return null;
            TypeUtils.SplitFullyQualifiedTypeName(genericArgs[(start + 1)..end], out var typeName, out var assemblyName);
            if (assemblyName is null || FindClass(typeName) is not { } type)
                return null;
            found.Add(type);
            start = end;
        }
        return found;
    }

    private static Type? FindClass(string name) => TypeNames.Find(name)
        ?? (name.StartsWith(FOREIGN_NAMESPACE, StringComparison.Ordinal) ? TypeNames.Find(name[FOREIGN_NAMESPACE.Length..]) : null);

    private Type? FindList(string name) =>
        name.StartsWith(sm_listName, StringComparison.Ordinal) && FindArguments(name) is [var entry]
            ? typeof(List<>).MakeGenericType(entry)
            : null;

    /// <summary>Returns null unless all arguments are found, and are as many as the name says.</summary>
    private List<Type>? FindArguments(string typeName)
    {
        var length = typeName.IndexOf("[[", StringComparison.Ordinal);
        return length >= 0 && DecodeGenericTypeList(typeName[(length + 1)..]) is { } arguments
            && typeName[..length].EndsWith($"`{arguments.Count}", StringComparison.Ordinal) ? arguments : null;
    }
}
