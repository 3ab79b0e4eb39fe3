namespace MORV.Client;

/// <summary>
/// Knows whether one alert is on. Defining a subclass is enough: the <see cref="AlertDispatcher"/> creates one instance of each. The
/// "optional data" says what a badge is about, such as a hero's id.
/// </summary>
public abstract class AlertHandler
{
    public const string ReflectionFileName = "AlertTypes";

    /// <summary>The name by which layouts refer to the alert.</summary>
    public abstract string AlertName { get; }

    public static List<Type> FindDerivedAlertHandlers() => MostDerived(ReflectionFile.LoadTypes(ReflectionFileName, IsConcreteAlertHandler));

    public static bool IsConcreteAlertHandler(Type type) => !type.IsAbstract && type.IsAssignableTo(typeof(AlertHandler));

    /// <summary>Subscribes to events for good, and usually determines the initial state.</summary>
    public virtual void Initialize()
    {
    }

    /// <summary>Called when the player's data or tutorial progress has changed.</summary>
    public virtual void Reset()
    {
    }

    public abstract bool IsAlertActive(object? optionalData);

    public abstract void MarkViewed(object? optionalData);

    public abstract void NotifyListeners(object? optionalData);

    /// <param name="listener">Receives the alert's name, and should then query the state again.</param>
    public abstract void RegisterListener(Action<string>? listener, object? optionalData);

    public abstract void UnregisterListener(Action<string>? listener, object? optionalData);

    /// <summary>Filters out every class that has a subclass in the list: the subclass replaces it.</summary>
    internal static List<Type> MostDerived(List<Type> types) =>
        [.. types.Distinct().Where(type => !types.Exists(other => other.IsSubclassOf(type)))];
}
