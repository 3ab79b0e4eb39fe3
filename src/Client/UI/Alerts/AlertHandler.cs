namespace MORV.Client;

/// <summary>
/// Knows whether one alert is on. A class on it is all it takes: the <see cref="AlertDispatcher"/> makes one of each, once a run.
/// "Optional data" says whom a badge asks about, as a hero's id.
/// </summary>
public abstract class AlertHandler
{
    public const string ReflectionFileName = "AlertTypes";

    /// <summary>What layouts call it.</summary>
    public abstract string AlertName { get; }

    public static List<Type> FindDerivedAlertHandlers() => MostDerived(ReflectionFile.LoadTypes(ReflectionFileName, IsConcreteAlertHandler));

    public static bool IsConcreteAlertHandler(Type type) => !type.IsAbstract && type.IsAssignableTo(typeof(AlertHandler));

    /// <summary>Subscribes for good, and as a rule looks at the game for the first time.</summary>
    public virtual void Initialize()
    {
    }

    /// <summary>The tutorial has moved on.</summary>
    public virtual void Reset()
    {
    }

    public abstract bool IsAlertActive(object? optionalData);

    public abstract void MarkViewed(object? optionalData);

    public abstract void NotifyListeners(object? optionalData);

    /// <param name="listener">Is told the alert's name, and then asks again.</param>
    public abstract void RegisterListener(Action<string>? listener, object? optionalData);

    public abstract void UnregisterListener(Action<string>? listener, object? optionalData);

    /// <summary>A class takes the place of the one that it derives from.</summary>
    internal static List<Type> MostDerived(List<Type> types) =>
        [.. types.Distinct().Where(type => !types.Exists(other => other.IsSubclassOf(type)))];
}
