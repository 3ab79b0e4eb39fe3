using System.Reflection;

/// <summary>
/// A manager of which each app has one, made when it is first asked for. Derive from it, or use its statics for another class.
/// A subclass of <typeparamref name="T"/> is made in its place, and a static method "CreateSingleton" may do the making.
/// </summary>
public abstract class Singleton<T> : ISingletonOnCreateInstance where T : class
{
    public const string SUBSYSTEM = "Singleton";

    private const BindingFlags ANY_STATIC = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Lock sm_lock = new();
    private static volatile T? sm_instance;

    // Made, but still in OnCreateInstance: only the thread that makes it may see it.
    private static T? sm_arriving;
    private static bool sm_wasToldToQuit;

    static Singleton() => AppStatics.OnReset(() =>
    {
        sm_instance = null;
        HasError = false;
        sm_wasToldToQuit = false;
    });

    protected Singleton()
    {
        if (HasInstance)
            throw new InvalidOperationException($"{SUBSYSTEM} -- Attempting to create multiple instances of {typeof(T)}");
    }

    /// <summary>
    /// Safe on any thread. After <see cref="HasError"/> and while the app ends nothing is made any more: then it is the last
    /// one there was, or null. See <see cref="HasInstance"/>.
    /// </summary>
    public static T Instance => sm_instance is { } instance && Lives(instance) ? instance : Create()!;

    public static bool HasInstance => Lives(sm_instance) || IsBeingCreatedHere;

    /// <summary>Making it failed once, and isn't tried again.</summary>
    public static bool HasError { get; set; }

    public static bool Initializing { get; private set; }

    public static bool Initialized => sm_instance is not null;

    public static bool ShuttingDown => sm_wasToldToQuit || AppStatics.ShuttingDown;

    /// <summary>It is there, and the game isn't ending.</summary>
    public static bool IsUsable => HasInstance && !ShuttingDown;

    private static bool IsBeingCreatedHere => sm_arriving is not null && sm_lock.IsHeldByCurrentThread;

    // Only a component needs an app: a tool may use a plain manager without one.
    private static bool MayBeMade => !HasError && !(ShuttingDown && (sm_wasToldToQuit || App.Exists || IsComponent));

    private static bool IsComponent => typeof(T).IsSubclassOf(typeof(Component));

    /// <summary>Forgets it, so that the next question makes a new one. Any other object changes nothing.</summary>
    public static void DestroyInstance(T? instance)
    {
        lock (sm_lock)
        {
            if (ReferenceEquals(instance, sm_instance))
                sm_instance = null;
        }
    }

    /// <summary>Throws unless this object is the instance.</summary>
    public static void VerifyCreate(T? instance)
    {
        var fault = $"{SUBSYSTEM} -- Error Verifying Instance of {typeof(T)}.";
        if (!HasInstance)
            throw new ArgumentNullException(null, $"{fault} Instance value is null.");
        if (!ReferenceEquals(Instance, instance))
            throw new ArgumentException($"{fault} Instance of static [{Instance}] is not the same as this instance [{instance}].");
    }

    /// <summary>For a manager that is stopped for good: none is made after this.</summary>
    public static void NotifyAppQuit() => sm_wasToldToQuit = true;

    void ISingletonOnCreateInstance.OnCreateInstance() => OnCreateInstance();

    /// <summary>Once, right after it was made. Unlike the constructor, this may ask for <see cref="Instance"/>.</summary>
    protected virtual void OnCreateInstance()
    {
    }

    private static bool Lives(T? instance) => instance is not (null or EngineObject { IsDestroyed: true });

    private static T? Create()
    {
        lock (sm_lock)
        {
            if (sm_arriving is not null)
                return sm_arriving;
            if (Initializing)
            {
                throw new InvalidOperationException(
                    $"{SUBSYSTEM} -- Making an Instance call of Type<{typeof(T)}> while Initializing the singleton {nameof(SceneObject)}.");
            }
            if (Lives(sm_instance) || !MayBeMade)
                return sm_instance;

            Initializing = true;
            try
            {
                return sm_instance = CreateInstance();
            }
            catch
            {
                (HasError, sm_instance) = (true, null);
                if (sm_arriving is Component { Owner: var owner } and not ISceneSingleton { IsSceneObject: true })
                    owner.Destroy();
                throw;
            }
            finally
            {
                (Initializing, sm_arriving) = (false, null);
            }
        }
    }

    private static T CreateInstance()
    {
        var type = SingletonDerivationHelper.FindDerivedType(typeof(T));
        var made = sm_arriving = IsComponent ? CreateMonoSingleton(type) : CreateTSingleton(type);
        (made as ISingletonOnCreateInstance)?.OnCreateInstance();
        return made;
    }

    private static T CreateTSingleton(Type type)
    {
        const BindingFlags constructors =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions;
        return CreateCustomSingleton(type) ?? (T)Activator.CreateInstance(type, constructors, null, null, null)!;
    }

    private static T? CreateCustomSingleton(Type type) =>
        type.FindMethod("CreateSingleton", ANY_STATIC)?.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null) as T;

    private static T CreateMonoSingleton(Type type)
    {
        if (FindTObjectInScene(type) is { } placed)
        {
            (placed as ISceneSingleton)?.SetAsSceneObject();
            return placed;
        }

        // Its object wakes only when the instance can be asked for.
        var made = sm_arriving = CreateCustomSingleton(type) ?? (T)(object)new SceneObject($"_{typeof(T).Name}") { IsActive = false }.Add(type);
        var owner = ((Component)(object)made).Owner;
        owner.KeepAcrossScenes = true;
        owner.IsActive = true;
        return made;
    }

    private static T? FindTObjectInScene(Type type)
    {
        var placed = Scene.All<T>().FindAll(type.IsInstanceOfType);
        if (placed.Count > 1)
        {
            throw new InvalidOperationException(
                $"{SUBSYSTEM} -- Multiple Singleton Objects Error! {placed.Count} objects of type {typeof(T)} found loaded.\n"
                + string.Join('\n', placed.Select(it => $"{it} instanceID= {it.GetHashCode()}")));
        }

        // The object of an earlier instance that was destroyed by itself.
        if (placed.Count == 0 && sm_instance is Component { Owner: var left } && left.Alive() && left.Name == $"_{typeof(T).Name}")
            left.Destroy();
        return placed.FirstOrDefault();
    }
}

/// <summary>A singleton that has something to do once it is the instance.</summary>
public interface ISingletonOnCreateInstance
{
    void OnCreateInstance();
}

/// <summary>A singleton that wants to know that a layout placed it.</summary>
public interface ISceneSingleton
{
    bool IsSceneObject { get; }

    void SetAsSceneObject();
}
