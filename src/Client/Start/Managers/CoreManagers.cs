using System.Reflection;

namespace MORV.Client;

/// <summary>Finds the singleton that implements an interface, for code that must not depend on the game's own class.</summary>
public static class CoreManagers
{
    private const string REFLECTION_FILE = "CoreManagerInterfaces";
    private const BindingFlags STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy;

    // Null if a look-up has failed. It isn't repeated.
    private static readonly Dictionary<Type, object?> sm_managers = [];

    static CoreManagers() => AppStatics.OnReset(sm_managers.Clear);

    /// <summary>The class that implements each interface.</summary>
    public static IReadOnlyDictionary<Type, Type> CoreInterfaces { get; } =
        MapInterfaces(ReflectionFile.LoadTypes(REFLECTION_FILE, IsCoreManagerInterface));

    public static bool IsCoreManagerInterface(Type type) =>
        type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(ICoreManager));

    /// <inheritdoc cref="FindManager(Type)"/>
    public static T? FindManager<T>() where T : class => FindManager(typeof(T)) as T;

    /// <summary>
    /// Creates the manager if necessary. Returns null if no class implements the interface, or if the app was shutting down at the first
    /// call.
    /// </summary>
    /// <exception cref="ArgumentException">The type isn't an interface.</exception>
    public static object? FindManager(Type wanted)
    {
        if (!wanted.IsInterface)
            throw new ArgumentException("Interface type expected", nameof(wanted));
        if (!sm_managers.TryAdd(wanted, null))
            return sm_managers[wanted];
        if (!CoreInterfaces.TryGetValue(wanted, out var type) || type.GetProperty("ShuttingDown", STATICS)?.GetValue(null) is true)
            return null;
        return sm_managers[wanted] = InstanceOf(type);
    }

    /// <summary>
    /// Returns the managers of all interfaces that derive from <typeparamref name="T"/>. A manager that implements several is returned once
    /// for each.
    /// </summary>
    public static IEnumerable<T> Enumerate<T>() where T : class =>
        CoreInterfaces.Keys.Where(typeof(T).IsAssignableFrom).Select(FindManager).OfType<T>();

    /// <summary>Replaces the manager of an interface until the app ends.</summary>
    [PublicAPI]
    internal static void Register<T>(T manager) where T : class, ICoreManager => sm_managers[typeof(T)] = manager;

    /// <summary>If two classes implement the same interface, the derived one is used, or else the first.</summary>
    internal static Dictionary<Type, Type> MapInterfaces(IEnumerable<Type> classes)
    {
        Dictionary<Type, Type> served = [];
        foreach (var type in classes)
        {
            foreach (var role in type.GetInterfaces().Where(role => role.GetInterfaces().Contains(typeof(ICoreManager))))
            {
                if (!served.TryGetValue(role, out var known) || type.IsSubclassOf(known))
                    served[role] = type;
            }
        }
        return served;
    }

    internal static object? InstanceOf(Type type)
    {
        // A subclass may hide the property with one of its own type. Both return the same object.
        var getter = Array.Find(type.GetProperties(STATICS), property => property.Name == "Instance")?.GetMethod
            ?? type.GetMethod("Instance", STATICS, []);
        return getter?.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
    }
}
