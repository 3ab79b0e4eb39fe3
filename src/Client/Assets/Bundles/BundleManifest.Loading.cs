using Platform.Patch;

// Fetching, mounting and unmounting. What has nothing to wait for takes no frame.
public sealed partial class BundleManifest
{
    private readonly List<string> m_pendingBundles = [];

    /// <summary>Of the last failure in the latest batch of downloads.</summary>
    public AssetDownloadResultCode LastErrorCode { get; private set; }

    public string LastErrorText { get; private set; } = "";

    public static AssetDownloadRequest CreateDownloadRequest(BMEntry entry, string bundleAddress) => entry.IsPlayerBundle
        ? AssetDownloadRequest.FromPlayer(AssetType.AssetBundle, entry.m_name, entry.m_size, entry)
        : AssetDownloadRequest.FromUrl(
            AssetType.AssetBundle, bundleAddress, entry.m_name, entry.m_version, entry.m_size, entry.m_crc, entry);

    /// <summary>Null: there is no such bundle.</summary>
    public AssetDownloadRequest? CreateDownloadRequest(string name) =>
        m_bundlesByName.TryGetValue(name, out var entry)
            ? CreateDownloadRequest(entry, AssetFactoryPatcher.Instance.BundleReleaseURL)
            : null;

    public bool IsBundleLoading(string name) => m_pendingBundles.Contains(name);

    /// <summary>Brings into the cache what must always be there, and what the codes call for.</summary>
    public IEnumerator DownloadContent(IReadOnlyCollection<string>? codes)
    {
        var missing =
            BundleList.Where(entry => entry.IsPredownloadEligible).Union(BundleList.SelectMany(entry => MissingFor(codes, entry))).ToList();
        if (missing.Count > 0)
            yield return DownloadBundles(missing, doNotKeepLoaded: true);
    }

    /// <param name="doNotKeepLoaded">Only into the cache, but for those that are always loaded.</param>
    public IEnumerator DownloadBundles(IEnumerable<BMEntry> entries, bool doNotKeepLoaded)
    {
        (LastErrorCode, LastErrorText) = (AssetDownloadResultCode.None, "");
        var downloader = new AssetDownloader(statusCallback, AssetDownloader.NO_TIME_OUT) { WriteDownloadAnalytics = true };
        foreach (var entry in entries.Where(entry => IsKept(entry) || entry.IsPatchingRequired))
        {
            yield return UnloadBundle(entry);
            downloader.AddRequest(CreateDownloadRequest(entry, AssetFactoryPatcher.Instance.BundleReleaseURL));
        }
        yield return downloader.BeginAsync(OnAttemptEnded);

        bool IsKept(BMEntry entry) => !doNotKeepLoaded || entry.m_alwaysLoaded;

        string? OnAttemptEnded(AssetDownloader _, AssetDownloadRequest request)
        {
            var entry = (BMEntry)request.UserData!;
            if (request.Result is { Error: true } failure)
                (LastErrorCode, LastErrorText) = (failure.ErrorCode, failure.ErrorMessage);
            else if (request.Result?.Object is not Bundle bundle)
                return $"Download failed for - {entry.m_name} Stopping downloads of further bundles";
            else if (IsKept(entry))
                Mount(entry, bundle);
            else
                AssetFactory.Instance.Close(bundle);
            return null;
        }
    }

    /// <summary>Mounts a bundle with all that it needs. One that is loaded is the current one: it is never loaded anew.</summary>
    /// <param name="addToExistingLoadedBundles">False: the others make room.</param>
    public IEnumerator LoadBundle(string name, bool addToExistingLoadedBundles)
    {
        if (Find(name, nameof(LoadBundle)) is not { } named)
            yield break;
        while (IsBundleLoading(name))
            yield return null;
        var wanted = LoadedWith(named);
        if (wanted.TrueForAll(entry => entry.m_loadedInMemory))
            yield break;

        m_pendingBundles.Add(name);
        try
        {
            foreach (var entry in addToExistingLoadedBundles ? [] : BundleList.Except(wanted))
                Unmount(entry);
            yield return DownloadBundles(wanted.FindAll(entry => !entry.m_loadedInMemory), doNotKeepLoaded: false);
        }
        finally
        {
            m_pendingBundles.Remove(name);
        }
    }

    public IEnumerator LoadBundleForScene(string? sceneName)
    {
        if (GetBundleNameForScene(sceneName) is { } name)
            yield return LoadBundle(name, addToExistingLoadedBundles: false);
    }

    /// <summary>What was made of its files and isn't held by anybody is freed.</summary>
    public static IEnumerator UnloadBundle(BMEntry entry)
    {
        if (Unmount(entry))
            yield return Content.Sweep();
    }

    public IEnumerator UnloadAsync()
    {
        foreach (var entry in BundleList)
            yield return UnloadBundle(entry);
    }

    /// <summary>Doesn't wait for the memory to be freed.</summary>
    public void Unload()
    {
        if (BundleList.Count(Unmount) > 0)
            Content.Sweep();
    }

    /// <summary>Null unless its bundle is loaded. Templates are the asset factory's.</summary>
    public T? LoadAsset<T>(AssetPath? assetPath) where T : class =>
        LoadedPathOf(assetPath) is { } path ? AssetFactory.Instance.LoadAssetNoValidate<T>(path, localize: false) : null;

    /// <inheritdoc cref="LoadAsset"/>
    public AssetRequest? AsyncLoadAsset<T>(AssetPath? assetPath) where T : class =>
        LoadedPathOf(assetPath) is { } path ? AssetFactory.Instance.AsyncLoadAssetNoValidate<T>(path, localize: false) : null;

    private static void Mount(BMEntry entry, Bundle bundle)
    {
        // Loads of two bundles that need the same third may overlap.
        Unmount(entry);
        (entry.m_assetBundle, entry.m_loadedInMemory) = (bundle, true);
        AssetFactory.Instance.Mount(bundle);
    }

    /// <returns>False: it wasn't loaded, or comes with the game and so never goes.</returns>
    private static bool Unmount(BMEntry entry)
    {
        var bundle = entry.m_assetBundle;
        (entry.m_assetBundle, entry.m_loadedInMemory) = (null, false);
        return bundle is not null && AssetFactory.Instance.Close(bundle);
    }

    private string? LoadedPathOf(AssetPath? assetPath) =>
        EntryOf(assetPath) is { m_loadedInMemory: true } ? new AssetPath(assetPath!.FactoryPath).PathWithoutExtension : null;
}
