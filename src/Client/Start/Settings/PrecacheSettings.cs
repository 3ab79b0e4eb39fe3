namespace MORV.Client;

/// <summary>The layouts that are read and pooled behind the hub's loading screen, as written in <c>content/settings/precache/</c>.</summary>
public sealed class PrecacheSettings : TemplateObject
{
    private const int MILLISECONDS_A_FRAME = 30;

    private static readonly int sm_tid = tid.Of("settings/precache");

    private readonly List<SceneObjectCacheCount> m_homePhasePrecacheObjects = [];

    public static PrecacheSettings Instance => AssetCacher.Instance.CacheAsset<PrecacheSettings>(sm_tid)!;

    private IEnumerable<SceneObjectCacheCount> Named => m_homePhasePrecacheObjects.Where(entry => entry.SceneObjectTID != tid.NULL);

    /// <summary>Spread over as many frames as it takes.</summary>
    public void CacheHomePhaseSceneObjects() => Runnable.Run(CacheCR(), nameof(CacheHomePhaseSceneObjects));

    private IEnumerator CacheCR()
    {
        var slice = System.Diagnostics.Stopwatch.StartNew();
        foreach (var entry in Named)
        {
            if (slice.ElapsedMilliseconds >= MILLISECONDS_A_FRAME)
            {
                yield return null;
                slice.Restart();
            }
            AssetCacher.Instance.CacheAsset<SceneObject>(entry.SceneObjectTID);
        }
        OnHomePhaseCacheComplete();
    }

    private void OnHomePhaseCacheComplete()
    {
        foreach (var entry in Named.Where(entry => entry.PrecacheCount > 0))
            PrefillHelper.CacheAndPrefill(entry.SceneObjectTID, entry.PrecacheCount);
    }

    public sealed class SceneObjectCacheCount
    {
        [TemplateIDField] private readonly int m_sceneObjectTID;
        private readonly int m_precacheCount;

        public int SceneObjectTID => m_sceneObjectTID;

        /// <summary>How many copies wait in its pool; 0 for a screen, which isn't pooled.</summary>
        public int PrecacheCount => m_precacheCount;
    }
}
