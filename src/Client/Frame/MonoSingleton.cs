/// <summary>A manager that lives in the scene. It is either placed by a layout or created when it is first accessed.</summary>
public abstract class MonoSingleton<T> : Component, ISingletonOnCreateInstance, ISceneSingleton where T : MonoSingleton<T>
{
    /// <inheritdoc cref="Singleton{T}.Instance"/>
    public static T Instance => Singleton<T>.Instance;

    public static bool HasInstance => Singleton<T>.HasInstance;

    /// <inheritdoc cref="Singleton{T}.HasError"/>
    public static bool HasError
    {
        get => Singleton<T>.HasError;
        set => Singleton<T>.HasError = value;
    }

    public static bool ShuttingDown => Singleton<T>.ShuttingDown;

    /// <inheritdoc cref="Singleton{T}.IsUsable"/>
    public static bool IsUsable => Singleton<T>.IsUsable;

    /// <summary>Whether a layout placed it.</summary>
    public bool IsSceneObject { get; private set; }

    /// <summary>Creates the instance now, where the order of the managers matters. Throws if that isn't possible.</summary>
    public static void VerifyCreate()
    {
        if (!ShuttingDown)
            Singleton<T>.VerifyCreate(Instance);
    }

    /// <summary>
    /// Whether its object must be destroyed when the app ends. No manager needs to set this, because all objects are destroyed then.
    /// </summary>
    [PublicAPI] public virtual bool DestroySceneObjectOnQuit => false;

    public virtual void SetAsSceneObject() => IsSceneObject = true;

    void ISingletonOnCreateInstance.OnCreateInstance() => OnCreateInstance();

    /// <summary>Called once, when it has become the instance.</summary>
    protected virtual void OnCreateInstance()
    {
    }

    protected override void OnCreated()
    {
        if (Singleton<T>.Initializing || ShuttingDown)
            return;
        // The first manager that a layout places becomes the instance through this access. Any further one fails the check.
        _ = Instance;
        Singleton<T>.VerifyCreate((T)this);
    }
}
