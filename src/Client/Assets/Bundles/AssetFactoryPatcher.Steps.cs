using Platform.Patch;

// Decides which manifest is used: the shipped one, the one that was complete at the last start, or the one that the service offers now.
public sealed partial class AssetFactoryPatcher
{
    private const string NEXT_ROOT_VERSION_KEY = "NextRootVersion";

    /// <summary>The preference that exists while an update is in use and the game hasn't reached the title yet.</summary>
    private const string UNPROVEN_UPDATE_KEY = "UnprovenUpdate";

    private const string FAILED_TO_LOAD = "Failed to load {0} from bundle {1}", NO_TEXT = "Manifest {0} contains no text";
    private const float QUESTION_TIME_OUT = 1;

    private static readonly string sm_assetManifestPath = AssetManifest.MANIFEST_PATHS[(int)ManifestType.BINARY];

    private BundleManifest? m_playerBundleManifest, m_currentBundleManifest;

    /// <summary>The preference with the version of the cached root bundle whose content was last complete.</summary>
    public static string RootVersionKey => ClientVersion.ConfigVersion.Version + "_RootVersion";

    /// <summary>Notes that the game works with the current update.</summary>
    public static void OnTitleReached() => Preferences.Delete(UNPROVEN_UPDATE_KEY);

    private static void Store(string key, int value)
    {
        Preferences.SetInt(key, value);
        AssetFactory.SubSys.Status($"Set {key} to {value}");
    }

    /// <exception cref="InvalidDataException">The file is missing or empty.</exception>
    private static byte[] ReadManifestFile(Bundle bundle, string file) => bundle.Source.ReadBytes(file) switch
    {
        null => throw new InvalidDataException(string.Format(FAILED_TO_LOAD, file, bundle.Name)),
        [] => throw new InvalidDataException(string.Format(NO_TEXT, file)),
        var bytes => bytes,
    };

    private IEnumerator LoadingPlayerBundles()
    {
        if (Bundles is not null)
            yield return Bundles.UnloadAsync();
        if (m_playerBundleManifest is null)
        {
            var shipped = new BundleManifest(OnDownloadEvent);
            yield return LoadBundleManifest(
                AssetDownloadRequest.FromPlayer(AssetType.AssetBundle, BundleNames.PLAYER_ROOT_BUNDLE), shipped, 0);
            if (shipped.VerifyContent(null) != VerifyUnlockedContentResult.Valid)
            {
                ProcessState = PatcherProcessState.Dead;
                EndState = PatcherEndState.PlayerBundlesIncorrect;
                Failure = AssetDownloadResultCode.Unknown;
                yield break;
            }
            m_playerBundleManifest = shipped;
        }
        Bundles = m_playerBundleManifest;

        // If the last start never reached the title, its update may be the reason. Then the stored update isn't used before the service is asked.
        var version = Preferences.Has(UNPROVEN_UPDATE_KEY) ? 0 : Preferences.GetInt(RootVersionKey);
        if (m_currentBundleManifest is null && RootRequest(version) is { IsWebDownload: false } cached)
        {
            var stored = new BundleManifest(OnDownloadEvent);
            yield return LoadBundleManifest(cached, stored, version);
            m_currentBundleManifest = stored.IsValid ? stored : null;
        }
        if (m_currentBundleManifest?.VerifyContent(null) == VerifyUnlockedContentResult.Valid)
            Substitute(m_currentBundleManifest, "Cached bundle manifest differs from player version. Substituting cached version.");

        // If this fails, the check on the web downloads what is missing. Only its result counts.
        yield return LoadAssetManifest();
        Failure = AssetDownloadResultCode.None;
    }

    private IEnumerator CheckingForPatchOnWeb()
    {
        // If the game was started without a connection, it doesn't know yet which release the service wants.
        yield return CheckClientVersion(null);
        var failure = m_versionFileFailure;

        var web = new BundleManifest(OnDownloadEvent);
        if (failure == AssetDownloadResultCode.None && BundlesEnabled && !WebVersion.IsReleaseEmpty)
        {
            // Use a version that was never requested before, so that the answer can't come from the cache.
            var version = Math.Max(Preferences.GetInt(NEXT_ROOT_VERSION_KEY), Bundles!.Version) + 1;
            Store(NEXT_ROOT_VERSION_KEY, version);
            var request = RootRequest(version);
            yield return LoadBundleManifest(request, web, version);
            failure = request.Result!.ErrorCode is var code and not AssetDownloadResultCode.FileNotFound ? code : failure;
        }
        if (failure != AssetDownloadResultCode.None)
        {
            EndState = PatcherEndState.BundleManifestNotValid;
            Failure = failure;
            yield break;
        }

        // If the service has no suitable update, it uses the shipped content. Then the stored update is invalid, too.
        Substitute(
            web.IsValid ? web : m_playerBundleManifest!, "Web bundle manifest differs from cached version. Substituting web version.");
        yield return DownloadingPatchedBundles(null);
        if (EndState == PatcherEndState.PatchingComplete)
        {
            WebVersion.SetLocalRelease();
            m_currentBundleManifest = null;
        }
        else if (m_currentBundleManifest?.VerifyContent(null) == VerifyUnlockedContentResult.Valid)
        {
            // Return to the previous content, which is complete, to show the player the error. It stays an error, because the service uses
            // newer rules.
            Substitute(m_currentBundleManifest, "Web version of manifest download incomplete, falling back to prior manifest");
            yield return LoadAssetManifest();
        }
    }

    private IEnumerator DownloadingPatchedBundles(IReadOnlyCollection<string>? codes)
    {
        if (Bundles is not { IsValid: true } bundles)
        {
            End(PatcherEndState.BundleManifestNotValid, AssetDownloadResultCode.DataError);
            yield break;
        }

        yield return bundles.DownloadContent(codes);
        if (bundles.VerifyContent(codes) != VerifyUnlockedContentResult.Valid)
        {
            AssetFactory.SubSys.Error("Patch failed. Bundles for unlock codes not up-to-date.");
            End(PatcherEndState.SuccessfulUpdatesButBundlesStillOutOfDate, bundles.LastErrorCode);
            yield break;
        }

        yield return LoadAssetManifest();
        if (Failure != AssetDownloadResultCode.None)
            yield break;
        if (Preferences.GetInt(RootVersionKey) != bundles.Version)
            Store(RootVersionKey, bundles.Version);
        EndState = bundles.EndState = PatcherEndState.PatchingComplete;

        foreach (var entry in bundles.BundleList)
            BundleCache.KeepOnly(entry.m_name, entry.m_version.Data);
        BundleCache.KeepOnly(BundleNames.ROOT_BUNDLE, new BundleVersion(bundles.Version).Data);
    }

    private void End(PatcherEndState state, AssetDownloadResultCode error)
    {
        EndState = state;
        Failure = error == AssetDownloadResultCode.None ? AssetDownloadResultCode.Unknown : error;
        Bundles?.EndState = state;
    }

    private void Substitute(BundleManifest manifest, string why)
    {
        if (manifest.Crc == Bundles!.Crc)
            return;
        AssetFactory.SubSys.Status(why);
        if (manifest != m_playerBundleManifest)
        {
            Preferences.SetInt(UNPROVEN_UPDATE_KEY, 1);
            Preferences.Flush();
        }
        var before = Bundles;
        Bundles = manifest.InheritState(before);
        before.Unload();
    }

    private AssetDownloadRequest RootRequest(int version) =>
        AssetDownloadRequest.FromUrl(AssetType.AssetBundle, BundleReleaseURL, BundleNames.ROOT_BUNDLE, new(version));

    /// <summary>Downloads and reads a manifest. It stays invalid after an error, or if the update is for other shipped content.</summary>
    private IEnumerator LoadBundleManifest(AssetDownloadRequest request, BundleManifest manifest, int version)
    {
        yield return Download(request, QUESTION_TIME_OUT);
        if (request.Result?.Object is not Bundle root)
            yield break;
        try
        {
            if (m_playerBundleManifest is { } player && !Release.IsBasedOn(root.Source, player.Crc))
                yield break;
            var file = ReadManifestFile(root, BundleNames.BinaryManifest);
            manifest.Load(file, ManifestFormat.TypeOf(file), version);
            if (!manifest.IsValid)
                throw new InvalidDataException(string.Format(FAILED_TO_LOAD, BundleNames.BinaryManifest, request.AssetName));
            if (m_playerBundleManifest is not null)
                manifest.ImportPlayerManifestSettings(m_playerBundleManifest);
        }
        catch (Exception fault) when (ManifestFormat.IsDamage(fault))
        {
            AssetFactory.SubSys.Warning("The manifest can't be used", fault);
            request.Reset();
            request.SetResult(new(AssetDownloadResultCode.DataError, fault.Message));
        }
        finally
        {
            AssetFactory.Instance.Close(root);
        }
    }

    /// <summary>Loads the list of all files, which is in a bundle of its own. The shipped list has the checksum 0.</summary>
    private IEnumerator LoadAssetManifest()
    {
        var factory = AssetFactory.Instance;
        var name = Bundles!.GetBundleName(sm_assetManifestPath);
        if (Bundles.CreateDownloadRequest(name) is not { } request || request.AssetCrc == factory.Assets.Manifest.AssetCrc)
            yield break;
        if (request.UseStreamingAssets)
        {
            factory.ChangeContent(factory.Shipped.Manifest);
            yield break;
        }

        yield return Bundles.LoadBundle(name, addToExistingLoadedBundles: true);
        if (Bundles[name] is not { } bundle)
        {
            End(PatcherEndState.SuccessfulUpdatesButBundlesStillOutOfDate, Bundles.LastErrorCode);
            yield break;
        }
        var manifest = new AssetManifest { AssetCrc = request.AssetCrc };
        manifest.Load(ReadManifestFile(bundle, sm_assetManifestPath), ManifestType.BINARY);
        factory.ChangeContent(manifest.IsEmpty ? throw new InvalidDataException(string.Format(NO_TEXT, sm_assetManifestPath)) : manifest);
    }

    private IEnumerator Download(AssetDownloadRequest request, float timeOut, bool isReported = true)
    {
        var downloader = new AssetDownloader(isReported ? OnDownloadEvent : null, timeOut);
        downloader.AddRequest(request);
        return downloader.BeginAsync();
    }
}
