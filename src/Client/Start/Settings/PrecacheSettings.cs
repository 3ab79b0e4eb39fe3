namespace MORV.Client;

/// <summary>The layouts that are loaded and pooled behind the hub's loading screen. Defined in <c>content/settings/precache/</c>.</summary>
[CreateETLObjectType("precachesettings")]
public sealed class PrecacheSettings : TemplateObject
{
    private const int MILLISECONDS_A_FRAME = 30;

    private static readonly int sm_tid = tid.Of("settings/precache");

    [ReorderableListField] private readonly List<SceneObjectCacheCount> m_homePhasePrecacheObjects = [];

    public static PrecacheSettings Instance => AssetCacher.Instance.CacheAsset<PrecacheSettings>(sm_tid)!;

    private IEnumerable<SceneObjectCacheCount> Named => m_homePhasePrecacheObjects.Where(entry => entry.SceneObjectTID != tid.NULL);

    /// <summary>Loads them one after another, because two such large layouts at once would stall a frame.</summary>
    /// <param name="onComplete">Called when all of them are ready, usually some frames later.</param>
    public void CacheHomePhaseSceneObjects(Action? onComplete = null)
    {
        var left = new Queue<int>(Named.Select(entry => entry.SceneObjectTID));
        CacheNext();

        void CacheNext()
        {
            if (left.TryDequeue(out var next))
            {
                AssetCacher.Instance.CacheAssetsAsync([next], ttl: 1, CacheNext, maxThreadTimeMs: MILLISECONDS_A_FRAME);
                return;
            }
            OnHomePhaseCacheComplete();
            onComplete?.Invoke();
        }
    }

    public void OnHomePhaseCacheComplete()
    {
        foreach (var entry in Named.Where(entry => entry.PrecacheCount > 0))
            PrefillHelper.CacheAndPrefill(entry.SceneObjectTID, entry.PrecacheCount);
    }

    public sealed class SceneObjectCacheCount : AutoPropertyBase
    {
        [TemplateIDField] private readonly int m_sceneObjectTID;
        private readonly int m_precacheCount;

        public int SceneObjectTID => m_sceneObjectTID;

        /// <summary>How many copies its pool gets. 0 for a screen, which isn't pooled.</summary>
        public int PrecacheCount => m_precacheCount;
    }
}
