using System.Reflection;

/// <summary>Caches the lists of assemblies and types for a short time, as there are many searches at the start. Safe on any thread.</summary>
public static class Reflection_Extension
{
    /// <summary>How many seconds after their last use the lists are cleared.</summary>
    public const int CACHE_EXPIRE_SECONDS = 10;

    private static readonly Lock sm_lock = new();
    private static readonly Timer sm_cleanUp = new(_ => ClearCache());
    private static readonly Dictionary<Assembly, Type[]> sm_types = [];
    private static Assembly[]? sm_assemblies;

    static Reflection_Extension() => AppDomain.CurrentDomain.AssemblyLoad += (_, _) => sm_assemblies = null;

    public static Assembly[] GetCachedAssemblies(this AppDomain appDomain)
    {
        StartCleanUpTimer();
        return sm_assemblies ??= appDomain.GetAssemblies();
    }

    /// <summary>Returns the assembly's types. If not all of them can be loaded, the list is empty.</summary>
    public static Type[] GetCachedTypes(this Assembly assembly)
    {
        StartCleanUpTimer();
        lock (sm_lock)
            return sm_types.TryGetValue(assembly, out var types) ? types : sm_types[assembly] = TypesOrNone(assembly);
    }

    public static void ClearCache()
    {
        sm_assemblies = null;
        lock (sm_lock)
            sm_types.Clear();
    }

    public static void StartCleanUpTimer() => sm_cleanUp.Change(TimeSpan.FromSeconds(CACHE_EXPIRE_SECONDS), Timeout.InfiniteTimeSpan);

    private static Type[] TypesOrNone(Assembly assembly)
    {
        try
        {
            return TypeExtension.GetTypesInternal(assembly);
        }
        catch (ReflectionTypeLoadException)
        {
            return [];
        }
    }
}
