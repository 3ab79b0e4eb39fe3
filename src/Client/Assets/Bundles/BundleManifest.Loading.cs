using Platform.Patch;

// Downloads, mounts and unmounts bundles. If there is nothing to wait for, this finishes in the same frame.
public sealed partial class BundleManifest
{
    private readonly List<string> m_pendingBundles = [];

    /// <summary>The last error in the most recent batch of downloads.</summary>
    public AssetDownloadResultCode LastErrorCode { get; private set; }

    public string LastErrorText { get; private set; } = "";

    public static AssetDownloadRequest CreateDownloadRequest(BMEntry entry, string bundleAddress) => entry.IsPlayerBundle
        ? AssetDownloadRequest.FromPlayer(AssetType.AssetBundle, entry.m_name, entry.m_size, entry)
        : AssetDownloadRequest.FromUrl(
            AssetType.AssetBundle, bundleAddress, entry.m_name, entry.m_version, entry.m_size, entry.m_crc, entry);

    /// <summary>Returns null if there is no such bundle.</summary>
    public AssetDownloadRequest? CreateDownloadRequest(string name) =>
        m_bundlesByName.TryGetValue(name, out var entry)
            ? CreateDownloadRequest(entry, AssetFactoryPatcher.Instance.BundleReleaseURL)
            : null;

    public bool IsBundleLoading(string name) => m_pendingBundles.Contains(name);

    /// <summary>Downloads missing bundles: those that are always required, and those that the codes unlock.</summary>
    public IEnumerator DownloadContent(IReadOnlyCollection<string>? codes)
    {
        var missing =
            BundleList.Where(entry => entry.IsPredownloadEligible).Union(BundleList.SelectMany(entry => MissingFor(codes, entry))).ToList();
        if (missing.Count > 0)
            yield return DownloadBundles(missing, doNotKeepLoaded: true);
    }

    /// <param name="doNotKeepLoaded">If true, the bundles are only stored in the cache, except for those that are always loaded.</param>
    public IEnumerator DownloadBundles(IEnumerable<BMEntry> entries, bool doNotKeepLoaded)
    {
        LastErrorCode = AssetDownloadResultCode.None;
        LastErrorText = "";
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
            {
                LastErrorCode = failure.ErrorCode;
                LastErrorText = failure.ErrorMessage;
            }
            else if (request.Result?.Object is not Bundle bundle)
            {
                return $"Download failed for - {entry.m_name} Stopping downloads of further bundles";
            }
            else if (IsKept(entry))
            {
                Mount(entry, bundle);
            }
            else
            {
                AssetFactory.Instance.Close(bundle);
            }
            return null;
        }
    }

    /// <summary>Mounts a bundle and all that it requires. Bundles that are already loaded are up to date, so they aren't loaded again.</summary>
    /// <param name="addToExistingLoadedBundles">If false, all other bundles are unloaded first.</param>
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

    /// <summary>Unloads a bundle, and frees its assets that nobody uses any more.</summary>
    public static IEnumerator UnloadBundle(BMEntry entry)
    {
        if (Unmount(entry))
            yield return Content.UnloadUnused();
    }

    public IEnumerator UnloadAsync()
    {
        foreach (var entry in BundleList)
            yield return UnloadBundle(entry);
    }

    /// <summary>Unloads all bundles, without waiting until the memory was freed.</summary>
    public void Unload()
    {
        if (BundleList.Count(Unmount) > 0)
            Content.UnloadUnused();
    }

    /// <summary>Returns null if the asset's bundle isn't loaded. For templates, use the asset factory.</summary>
    [PublicAPI]
    public T? LoadAsset<T>(AssetPath? assetPath) where T : class =>
        LoadedPathOf(assetPath) is { } path ? AssetFactory.Instance.LoadAssetNoValidate<T>(path, localize: false) : null;

    /// <inheritdoc cref="LoadAsset"/>
    [PublicAPI]
    public AssetRequest? AsyncLoadAsset<T>(AssetPath? assetPath) where T : class =>
        LoadedPathOf(assetPath) is { } path ? AssetFactory.Instance.AsyncLoadAssetNoValidate<T>(path, localize: false) : null;

    private static void Mount(BMEntry entry, Bundle bundle)
    {
        // It may already be mounted, if two bundles that require it were loaded at the same time.
        Unmount(entry);
        entry.m_assetBundle = bundle;
        entry.m_loadedInMemory = true;
        AssetFactory.Instance.Mount(bundle);
    }

    /// <returns>False if the bundle wasn't loaded, or if it's shipped with the game and always stays mounted.</returns>
    private static bool Unmount(BMEntry entry)
    {
        var bundle = entry.m_assetBundle;
        entry.m_assetBundle = null;
        entry.m_loadedInMemory = false;
        return bundle is not null && AssetFactory.Instance.Close(bundle);
    }

    private string? LoadedPathOf(AssetPath? assetPath) =>
        EntryOf(assetPath) is { m_loadedInMemory: true } ? new AssetPath(assetPath!.FactoryPath).PathWithoutExtension : null;
}
