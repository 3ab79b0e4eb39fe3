using System.Reflection;

namespace MORV.Client;

/// <summary>Creates the managers that are marked with <see cref="StartsWithGameAttribute"/>, each of them once.</summary>
public static class ManagerStart
{
    private const BindingFlags OWN_METHODS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly List<(Type Class, StartOrder Order)> sm_marked =
    [
        .. ReflectionFile.LoadTypes(nameof(ManagerStart), type => type.IsDefined(typeof(StartsWithGameAttribute), inherit: false))
            .Select(type => (type, type.GetCustomAttribute<StartsWithGameAttribute>()!.Order))
            .OrderBy(manager => manager.Order),
    ];

    private static readonly List<object> sm_started = [];

    static ManagerStart() => AppStatics.OnReset(sm_started.Clear);

    /// <summary>In the order in which they were created.</summary>
    public static IReadOnlyList<object> Started => sm_started;

    /// <param name="fullSetup">Whether to include the managers that need the game service.</param>
    public static void CreateManagers(bool fullSetup = true)
    {
        foreach (var (type, order) in sm_marked)
        {
            if (fullSetup || order is < StartOrder.Segmentation or > StartOrder.Areas)
                Start(type);
        }
    }

    private static void Start(Type type)
    {
        var manager = CoreManagers.InstanceOf(type) ?? throw new InvalidOperationException($"{type.Name} isn't a singleton");
        if (sm_started.Contains(manager))
            return;
        sm_started.Add(manager);
        var marked = type.GetMethods(OWN_METHODS).Where(method => method.IsDefined(typeof(StartsWithGameAttribute)));
        foreach (var method in marked.OrderBy(method => method.Name, StringComparer.Ordinal))
            method.Invoke(manager, null);
    }
}
