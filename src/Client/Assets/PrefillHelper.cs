/// <summary>Fills pools before their copies are needed.</summary>
public static class PrefillHelper
{
    static PrefillHelper() => AppStatics.OnReset(() => Caching = false);

    /// <summary>Copies are being made that nobody sees: one that wakes meanwhile keeps still.</summary>
    public static bool Caching { get; private set; }

    /// <summary>Sees to it that the layout's pool holds so many copies, and that they have what they need.</summary>
    public static void CacheAndPrefill(int tid, int count)
    {
        var wasCaching = Caching;
        Caching = true;
        try
        {
            GameObjectPool.PrefillPool(tid, count);
            foreach (var part in GameObjectPool.GetSourceAssetForPool(tid)?.All<IPrecache>(inactiveToo: true) ?? [])
                part.OnPrecache(async: false);
        }
        finally
        {
            Caching = wasCaching;
        }
    }
}
