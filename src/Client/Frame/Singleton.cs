using System.Reflection;

/// <summary>
/// A manager that exists once per app, and is created when it is first accessed. Derive from it, or use its static members for another
/// class. If <typeparamref name="T"/> has a subclass, that is created instead. A static method "CreateSingleton" may create the object.
/// </summary>
public abstract class Singleton<T> : ISingletonOnCreateInstance where T : class
{
    public const string SUBSYSTEM = "Singleton";

    private const BindingFlags ANY_STATIC = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Lock sm_lock = new();
    private static volatile T? sm_instance;

    // Already created, but still in OnCreateInstance. Only the thread that creates it may see it.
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
    /// Thread-safe. After an error (see <see cref="HasError"/>) and while the app is ending, nothing new is created: it is then the
    /// previous instance, or null. See <see cref="HasInstance"/>.
    /// </summary>
    public static T Instance => sm_instance is { } instance && Lives(instance) ? instance : Create()!;

    public static bool HasInstance => Lives(sm_instance) || IsBeingCreatedHere;

    /// <summary>Whether creating the instance has failed. It isn't tried again.</summary>
    public static bool HasError { get; set; }

    public static bool Initializing { get; private set; }

    public static bool Initialized => sm_instance is not null;

    public static bool ShuttingDown => sm_wasToldToQuit || AppStatics.ShuttingDown;

    /// <summary>Whether there is an instance, and the game isn't ending.</summary>
    public static bool IsUsable => HasInstance && !ShuttingDown;

    private static bool IsBeingCreatedHere => sm_arriving is not null && sm_lock.IsHeldByCurrentThread;

    // Only components need an app: a tool may use a plain manager without one.
    private static bool MayBeMade => !HasError && !(ShuttingDown && (sm_wasToldToQuit || App.Exists || IsComponent));

    private static bool IsComponent => typeof(T).IsSubclassOf(typeof(Component));

    /// <summary>Discards the instance, so that the next access creates a new one. Does nothing for any other object.</summary>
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

    /// <summary>Stops the manager for good: no instance is created after this.</summary>
    [PublicAPI]
    public static void NotifyAppQuit() => sm_wasToldToQuit = true;

    void ISingletonOnCreateInstance.OnCreateInstance() => OnCreateInstance();

    /// <summary>Called once, right after creation. Unlike the constructor, this may access <see cref="Instance"/>.</summary>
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
                HasError = true;
                sm_instance = null;
                if (sm_arriving is Component { Owner: var owner } and not ISceneSingleton { IsSceneObject: true })
                    owner.Destroy();
                throw;
            }
            finally
            {
                Initializing = false;
                sm_arriving = null;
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

        // The object is only activated when the instance can already be accessed.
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

        // Remove the object of an earlier instance if only its component was destroyed.
        if (placed.Count == 0 && sm_instance is Component { Owner: var left } && left.Alive() && left.Name == $"_{typeof(T).Name}")
            left.Destroy();
        return placed.FirstOrDefault();
    }
}

/// <summary>A singleton that is notified when it has become the instance.</summary>
public interface ISingletonOnCreateInstance
{
    void OnCreateInstance();
}

/// <summary>A singleton that is notified if a layout placed it.</summary>
public interface ISceneSingleton
{
    bool IsSceneObject { get; }

    void SetAsSceneObject();
}
