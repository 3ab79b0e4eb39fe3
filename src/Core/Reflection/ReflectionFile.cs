using System.Collections.Concurrent;

/// <summary>Named lists of the game's classes, for managers that find their helpers: adding the class is all it takes.</summary>
public static class ReflectionFile
{
    public const string SUBSYSTEM = "ReflectionFile";

    private static readonly ConcurrentDictionary<string, Type[]> sm_lists = [];

    public static string GetInternalFilename(string name) => $"ReflectionFiles/{name}";

    /// <summary>The classes that pass the filter, in the order of their full names. Each list is searched for once.</summary>
    public static List<Type> LoadTypes(string name, Func<Type, bool> typeFilter) =>
    [
        .. sm_lists.GetOrAdd(GetInternalFilename(name), _ =>
            [.. TypeExtension.OwnTypes.Where(typeFilter).OrderBy(type => type.FullName, StringComparer.Ordinal)]),
    ];

    /// <summary>The classes that are a <typeparamref name="T"/> and can be made.</summary>
    public static List<Type> LoadTypes<T>(string name) =>
        LoadTypes(name, type => type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(T)));
}
