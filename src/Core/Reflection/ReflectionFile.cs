using System.Collections.Concurrent;

/// <summary>Named lists of the game's classes. Managers use them to find their helpers, so that new classes need no registration.</summary>
public static class ReflectionFile
{
    public const string SUBSYSTEM = "ReflectionFile";

    private static readonly ConcurrentDictionary<string, Type[]> sm_lists = [];

    public static string GetInternalFilename(string name) => $"ReflectionFiles/{name}";

    /// <summary>Returns the classes that match the filter, sorted by full name. Each list is only searched for once.</summary>
    public static List<Type> LoadTypes(string name, Func<Type, bool> typeFilter) =>
    [
        .. sm_lists.GetOrAdd(GetInternalFilename(name), _ =>
            [.. TypeExtension.OwnTypes.Where(typeFilter).OrderBy(type => type.FullName, StringComparer.Ordinal)]),
    ];

    /// <summary>Returns all classes that can be instantiated and are assignable to <typeparamref name="T"/>.</summary>
    public static List<Type> LoadTypes<T>(string name) =>
        LoadTypes(name, type => type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(T)));
}
