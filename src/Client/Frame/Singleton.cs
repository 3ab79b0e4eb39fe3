/// <summary>A manager that needs no frames: one for each app, made when it is first asked for.</summary>
public abstract class Singleton<T> where T : Singleton<T>
{
    private static T? sm_instance;

    static Singleton() => AppStatics.OnReset(() => sm_instance = null);

    public static T Instance => sm_instance ?? Create();

    public static bool HasInstance => sm_instance is not null;

    public static bool ShuttingDown => AppStatics.ShuttingDown;

    /// <summary>Once, right after it was made.</summary>
    protected virtual void OnCreateInstance()
    {
    }

    private static T Create()
    {
        var made = sm_instance = (T)Activator.CreateInstance(SingletonDerivationHelper.FindDerivedType(typeof(T)), nonPublic: true)!;
        made.OnCreateInstance();
        return made;
    }
}

/// <summary>Lets the game's subclass stand in for a manager of the platform layer.</summary>
public static class SingletonDerivationHelper
{
    /// <summary>The class furthest below it in its own assembly, or itself.</summary>
    public static Type FindDerivedType(Type type) => type.IsSealed
        ? type
        : type.Assembly.GetTypes().Where(other => !other.ContainsGenericParameters)
            .Aggregate(type, (chosen, other) => other.IsSubclassOf(chosen) ? other : chosen);
}
