namespace MORV.Client;

/// <summary>
/// The classes that the game itself brings. Managers, destinations, screen halves and settings groups are found among them,
/// so no list names them, and no content can make a class of its own choice.
/// </summary>
public static class ClientClasses
{
    /// <summary>Those of which objects can be made, in the order of their names.</summary>
    public static IReadOnlyList<Type> All { get; } =
    [
        .. typeof(ClientClasses).Assembly.GetTypes()
            .Where(type => type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false } && !type.Name.StartsWith('<'))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    /// <summary>Those that derive from <typeparamref name="T"/> or implement it.</summary>
    public static IEnumerable<Type> Of<T>() => All.Where(typeof(T).IsAssignableFrom);
}
