namespace MORV.Client;

// How screens are created, including in advance.
public sealed partial class UIManager
{
    private readonly HashSet<int> m_cachingUI = [];

    static UIManager() => AppStatics.OnReset(() =>
    {
        OnInstantiateAsset = null;
        OnInstantiateUIScreen = null;
        OnAsyncLoadAsset = null;
        OnDestroyUIScreen = null;
    });

    public delegate SceneObject? InstantiateAssetMethod(int tid);

    public delegate UIScreen? InstantiateUIScreenMethod(int tid);

    public delegate IEnumerator AsyncLoadAssetMethod(int tid, Action<SceneObject?> onLoaded);

    public delegate void DestroyUIScreenMethod(SceneObject screen);

    /// <summary>If set, creates the overlays instead of the asset cache.</summary>
    public static InstantiateAssetMethod? OnInstantiateAsset { get; set; }

    /// <summary>If set, creates the screens instead of the asset cache.</summary>
    public static InstantiateUIScreenMethod? OnInstantiateUIScreen { get; set; }

    /// <summary>If set, loads the screens that are created in advance.</summary>
    public static AsyncLoadAssetMethod? OnAsyncLoadAsset { get; set; }

    /// <summary>If set, is called to destroy a screen.</summary>
    public static DestroyUIScreenMethod? OnDestroyUIScreen { get; set; }

    /// <summary>An inactive parent for new instances, so that they aren't activated before they have their id and their canvas.</summary>
    private SceneObject InactiveParent => field ??= new(nameof(InactiveParent), Owner) { IsActive = false };

    /// <summary>Creates closed instances of a screen in advance, unless there are any already.</summary>
    /// <param name="maxPerFrame">0 to create all in one frame.</param>
    public void CacheUI(int tid, int preInstanceCount = 1, int maxPerFrame = 0)
    {
        var load = OnAsyncLoadAsset ?? AsyncLoadAsset;
        if (tid != 0 && CountInstances(tid) == 0)
            StartRoutine(load(tid, source => UIAsyncLoadComplete(tid, source, preInstanceCount, maxPerFrame)));
    }

    private static SceneObject? Load(int tid) => AssetCacher.Instance.CacheAsset<SceneObject>(tid);

    private static IEnumerator AsyncLoadAsset(int tid, Action<SceneObject?> onLoaded) =>
        AssetCacher.Instance.CacheAssetAsync(tid, ttl: 1, asset => onLoaded(asset as SceneObject));

    private static SceneObject? InstantiateAsset(int tid, SceneObject? parent) =>
        OnInstantiateAsset is { } instantiate ? instantiate(tid) : Load(tid)?.Copy(parent);

    private UIScreen? InstantiateUIScreen(int tid) =>
        OnInstantiateUIScreen is { } instantiate ? Adopt(instantiate(tid), tid) : PreInstanceItem(tid, Load(tid));

    /// <returns>A closed instance, or null if the source isn't a screen.</returns>
    private UIScreen? PreInstanceItem(int tid, SceneObject? source)
    {
        if (source?.Get<UIScreen>() is null)
            return null;

        var copy = AssetFactory.Instance.Instantiate(source, tid, InactiveParent);
        copy.IsActive = false;
        return Adopt(copy.Get<UIScreen>(), tid);
    }

    private UIScreen? Adopt(UIScreen? screen, int tid)
    {
        screen?.TID = tid;
        if (screen is not null && !m_instances.Contains(screen))
            m_instances.Add(screen);
        return screen;
    }

    private int CountInstances(int tid) => m_instances.Count(screen => screen.Alive() && screen.TID == tid);

    private void UIAsyncLoadComplete(int tid, SceneObject? source, int count, int maxPerFrame)
    {
        if (maxPerFrame > 0 && maxPerFrame < count)
            StartRoutine(DelayPreInstanceCR(tid, source, count, maxPerFrame));
        else
            PreInstance(tid, source, count - CountInstances(tid));
    }

    private IEnumerator DelayPreInstanceCR(int tid, SceneObject? source, int count, int maxPerFrame)
    {
        yield return Wait.Frame;
        m_cachingUI.Add(tid);
        while (CountInstances(tid) < count && PreInstance(tid, source, Math.Min(maxPerFrame, count - CountInstances(tid))))
            yield return Wait.Frame;
        m_cachingUI.Remove(tid);
    }

    /// <returns>False if an instance couldn't be created.</returns>
    private bool PreInstance(int tid, SceneObject? source, int copies)
    {
        for (var made = 0; made < copies; made++)
        {
            if (PreInstanceItem(tid, source) is null)
                return false;
        }
        return true;
    }
}
