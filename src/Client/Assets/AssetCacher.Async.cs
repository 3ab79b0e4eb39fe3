using System.Diagnostics;

// Asynchronous caching.
public sealed partial class AssetCacher
{
    /// <returns>True to start no further loads of the batch.</returns>
    public delegate bool CancelDelegate();

    /// <param name="asset">Null if it couldn't be loaded, or if the batch contains it twice.</param>
    /// <param name="reported">How many assets of the batch were reported so far, including this one.</param>
    public delegate void ProgressDelegate(int tid, object? asset, int reported, int total);

    [PublicAPI]
    public static IEnumerator WaitForAsyncOp(IWaitable operation)
    {
        yield return operation;
    }

    /// <summary>Caches an asset. One that is already cached is reported at once, and keeps its time to live.</summary>
    public IEnumerator CacheAssetAsync(int tid, int ttl, AssetFactory.LoadDelegate? onLoaded, FlushMethod flushMethod = FlushMethod.Remove)
    {
        if (!IsAssetCached(tid))
        {
            var load = AssetFactory.Instance.AsyncLoadAsset<object>(tid, asset => EnterLoaded(tid, asset, ttl, flushMethod));
            if (Runnable.Run(load, nameof(AssetFactory.AsyncLoadAsset)) is { } loading)
                yield return loading;
        }
        onLoaded?.Invoke(Held(tid));
    }

    /// <summary>Caches an asset. If the text isn't an id, the callback isn't called.</summary>
    [PublicAPI]
    public IEnumerator CacheAssetAsync(
        string? tid, int ttl, AssetFactory.LoadDelegate? onLoaded, FlushMethod flushMethod = FlushMethod.Remove)
    {
        if (Parse(tid) is var id and not 0)
            yield return CacheAssetAsync(id, ttl, onLoaded, flushMethod);
    }

    /// <summary>Caches a list of assets, starting in the next frame and with a time limit for each frame.</summary>
    /// <param name="onComplete">Always called in the end. For an empty list, it's called at once.</param>
    public void CacheAssetsAsync(
        IReadOnlyList<int>? tids, int ttl, Action? onComplete, CancelDelegate? cancel = null, ProgressDelegate? progress = null,
        long maxThreadTimeMs = 50, FlushMethod flushMethod = FlushMethod.Remove)
    {
        if (tids is not { Count: > 0 })
        {
            onComplete?.Invoke();
            return;
        }
        StartRoutine(CacheBatch([.. tids]));

        IEnumerator CacheBatch(int[] batch)
        {
            yield return null;
            var factory = AssetFactory.Instance;
            var slice = Stopwatch.StartNew();
            var reported = 0;
            var started = new HashSet<int>();
            var loads = new Queue<IEnumerator>();
            foreach (var id in batch.TakeWhile(_ => cancel?.Invoke() is not true))
            {
                if (m_assetCache.TryGetValue(id, out var entry))
                {
                    entry.m_ttl = ttl;
                    Report(id, Held(id));
                }
                else if (factory.FindAssetPath(id) is { } path && started.Add(id))
                {
                    loads.Enqueue(factory.AsyncLoadAssetNoAssetDereference<object>(path, (_, request) =>
                        Report(id, EnterLoaded(id, factory.DereferenceObjectFromAsyncLoad<object>(request), ttl, flushMethod))));
                }
                else
                {
                    Report(id, null);
                }
            }

            while (!StepEach(loads, slice, maxThreadTimeMs))
            {
                yield return null;
                slice.Restart();
            }
            onComplete?.Invoke();

            void Report(int id, object? asset) => progress?.Invoke(id, asset, ++reported, batch.Length);
        }
    }

    /// <summary>Advances each load by one step, until the time is used up. The next frame continues with the others.</summary>
    /// <returns>True if all loads have finished.</returns>
    private static bool StepEach(Queue<IEnumerator> loads, Stopwatch slice, long milliseconds)
    {
        for (var left = loads.Count; left > 0; left--)
        {
            var load = loads.Dequeue();
            if (load.MoveNext())
                loads.Enqueue(load);
            if (slice.ElapsedMilliseconds > milliseconds)
                break;
        }
        return loads.Count == 0;
    }

    private object? EnterLoaded(int tid, object? asset, int ttl, FlushMethod flushMethod) =>
        asset is null ? Held(tid) : Enter(tid, asset, ttl, flushMethod).m_object;

    private object? Held(int tid) => m_assetCache.GetValueOrDefault(tid) is { IsAlive: true } entry ? entry.m_object : null;
}
