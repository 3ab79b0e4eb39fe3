/// <summary>A manager that lives in the scene: the one that a layout placed, or else one made when it is first asked for.</summary>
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

    /// <summary>A layout placed it.</summary>
    public bool IsSceneObject { get; private set; }

    /// <summary>Makes it now, where the order of the managers matters, and throws if there can be none.</summary>
    public static void VerifyCreate()
    {
        if (!ShuttingDown)
            Singleton<T>.VerifyCreate(Instance);
    }

    /// <summary>Whether its object must be destroyed when the app ends. All objects are, so none of the managers has to say so.</summary>
    public virtual bool DestroySceneObjectOnQuit => false;

    public virtual void SetAsSceneObject() => IsSceneObject = true;

    void ISingletonOnCreateInstance.OnCreateInstance() => OnCreateInstance();

    /// <summary>Once, when it has become the instance.</summary>
    protected virtual void OnCreateInstance()
    {
    }

    protected override void OnCreated()
    {
        if (Singleton<T>.Initializing || ShuttingDown)
            return;
        // The first that a layout places is found by this question; a second one fails the check.
        _ = Instance;
        Singleton<T>.VerifyCreate((T)this);
    }
}
