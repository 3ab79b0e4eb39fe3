using System.Collections.Concurrent;

/// <summary>Finds the game's subclass that replaces a manager of the platform layer or of the rules.</summary>
public static class SingletonDerivationHelper
{
    /// <summary>PERF: cached, because each search goes through all classes, and a test run starts hundreds of games.</summary>
    private static readonly ConcurrentDictionary<Type, Type> sm_found = [];

    /// <summary>Returns the most derived subclass, or the class itself. If there are several branches, the first one counts.</summary>
    public static Type FindDerivedType(Type type) => sm_found.GetOrAdd(
        type, static asked => asked.GetDerivedTypes().Aggregate(asked, (chosen, other) => other.IsSubclassOf(chosen) ? other : chosen));

    /// <summary>Whether this is the class through which a singleton is accessed.</summary>
    /// <param name="ignoreInterfaceOnly">Whether to leave out classes that derive from neither of the generic base classes.</param>
    public static bool IsBaseSingleton(Type type, bool ignoreInterfaceOnly = false)
    {
        if (IsGenericBase(type))
            return false;
        if (type.BaseType is { IsGenericType: true } parent && IsGenericBase(parent.GetGenericTypeDefinition()))
            return true;
        return !ignoreInterfaceOnly && IsSingleton(type) && !IsSingleton(type.BaseType);
    }

    /// <summary>Whether this class may be created in place of a base singleton.</summary>
    [PublicAPI]
    public static bool IsDerivedSingleton(Type type) => !IsGenericBase(type) && IsSingleton(type) && !IsBaseSingleton(type);

    private static bool IsGenericBase(Type type) => type == typeof(Singleton<>) || type == typeof(MonoSingleton<>);

    private static bool IsSingleton(Type? type) => typeof(ISingletonOnCreateInstance).IsAssignableFrom(type);
}
