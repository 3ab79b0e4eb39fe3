/// <summary>A manager that lives in the scene: the one that a layout placed, or else one made when it is first asked for.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>
{
    private static T? sm_instance;

    static MonoSingleton() => AppStatics.OnReset(() => sm_instance = null);

    /// <summary>
    /// While the app ends nothing is made any more: then it is the last one there was, if any.
    /// See <see cref="HasInstance"/>.
    /// </summary>
    public static T Instance => HasInstance || ShuttingDown ? sm_instance! : Create();

    public static bool HasInstance => sm_instance.Alive();

    public static bool ShuttingDown => AppStatics.ShuttingDown;

    /// <summary>A layout placed it.</summary>
    public bool IsSceneObject { get; private set; }

    /// <summary>Makes it now, where the order of the managers matters.</summary>
    public static void VerifyCreate() => _ = Instance;

    /// <summary>Once, when it has become the instance.</summary>
    protected virtual void OnCreateInstance()
    {
    }

    protected override void OnCreated()
    {
        if (sm_instance == this)
            return;
        if (HasInstance)
            throw new InvalidOperationException($"Singleton -- Attempting to create multiple instances of {typeof(T)}");
        (sm_instance, IsSceneObject) = ((T)this, true);
        OnCreateInstance();
    }

    private static T Create()
    {
        var owner = new SceneObject($"_{typeof(T).Name}") { IsActive = false, KeepAcrossScenes = true };
        var made = sm_instance = (T)owner.Add(SingletonDerivationHelper.FindDerivedType(typeof(T)));
        owner.IsActive = true;
        made.OnCreateInstance();
        return made;
    }
}
