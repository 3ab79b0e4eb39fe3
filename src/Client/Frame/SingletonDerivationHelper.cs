using System.Collections.Concurrent;

/// <summary>Lets the game's subclass stand in for a manager of the platform layer or of the rules.</summary>
public static class SingletonDerivationHelper
{
    /// <summary>PERF: each search goes through all classes, and a process of tests starts hundreds of games.</summary>
    private static readonly ConcurrentDictionary<Type, Type> sm_found = [];

    /// <summary>The class furthest below it, or itself. Of two branches the first counts.</summary>
    public static Type FindDerivedType(Type type) => sm_found.GetOrAdd(
        type, static asked => asked.GetDerivedTypes().Aggregate(asked, (chosen, other) => other.IsSubclassOf(chosen) ? other : chosen));

    /// <summary>Whether it is the class by which a singleton is asked for.</summary>
    /// <param name="ignoreInterfaceOnly">Leaves out the classes that derive from neither generic base.</param>
    public static bool IsBaseSingleton(Type type, bool ignoreInterfaceOnly = false)
    {
        if (IsGenericBase(type))
            return false;
        if (type.BaseType is { IsGenericType: true } parent && IsGenericBase(parent.GetGenericTypeDefinition()))
            return true;
        return !ignoreInterfaceOnly && IsSingleton(type) && !IsSingleton(type.BaseType);
    }

    /// <summary>Whether it may be made in place of a base singleton.</summary>
    public static bool IsDerivedSingleton(Type type) => !IsGenericBase(type) && IsSingleton(type) && !IsBaseSingleton(type);

    private static bool IsGenericBase(Type type) => type == typeof(Singleton<>) || type == typeof(MonoSingleton<>);

    private static bool IsSingleton(Type? type) => typeof(ISingletonOnCreateInstance).IsAssignableFrom(type);
}
