using Platform.GameDataSheet;
using Platform.Patch;

/// <summary>
/// Brings the content up to date, one step at a time as the boot asks. What it loads is mounted, so the factory finds it.
/// </summary>
public sealed partial class AssetFactoryPatcher : Singleton<AssetFactoryPatcher>
{
    private readonly List<string> m_unlockCodes = [];

    static AssetFactoryPatcher() => AppStatics.OnReset(() => (UseBundles, PatchingUpdate) = (false, null));

    public delegate void PatchEventHandler(AssetFactoryPatcher sender, PatchEventArgs args);

    public static event PatchEventHandler? PatchingUpdate;

    /// <summary>False until the boot screen starts: a game that is set up without it plays with the shipped content.</summary>
    public static bool UseBundles { get; set; }

    public PatcherProcessState ProcessState { get; private set; } = PatcherProcessState.Ready;

    /// <summary>Of the last step.</summary>
    public PatcherEndState EndState { get; private set; }

    /// <summary>Why the last step didn't bring the content that the service plays by; None if it did.</summary>
    public AssetDownloadResultCode Failure { get; private set; }

    /// <summary>The manifest in force; null before the shipped one is read.</summary>
    public BundleManifest? Bundles { get; private set; }

    /// <summary>
    /// Does nothing while a step runs, or with a state that is no request. A step with nothing to wait for ends in this call.
    /// </summary>
    public void ChangeState(PatcherProcessState newState)
    {
        if (ProcessState != PatcherProcessState.Ready
            || newState is < PatcherProcessState.Initialize or > PatcherProcessState.CheckForGDSUpdateOnWeb)
            return;
        ProcessState = newState;
        EndState = PatcherEndState.Unknown;
        Failure = AssetDownloadResultCode.None;
        Runnable.Run(Process(newState), nameof(AssetFactoryPatcher));
    }

    public void AddUnlockCodes(params IEnumerable<string>? codes) => m_unlockCodes.AddRange([.. Named(codes).Except(m_unlockCodes)]);

    public void RemoveUnlockCodes(params IEnumerable<string>? codes) => m_unlockCodes.RemoveAll(Named(codes).Contains);

    public void ClearUnlockCodes() => m_unlockCodes.Clear();

    /// <summary>Whether all of them are active.</summary>
    public bool TestUnlockCodes(params IEnumerable<string>? codes) => Named(codes).All(m_unlockCodes.Contains);

    public string GetUnlockCodesAsString(string delimiter) => string.Join(delimiter, m_unlockCodes);

    public VerifyUnlockedContentResult VerifyUnlockedContent() =>
        Bundles?.VerifyContent(m_unlockCodes) ?? VerifyUnlockedContentResult.Error;

    /// <summary>Makes the codes active, and tells whether something is missing now.</summary>
    public bool IsPatchingNeeded(params IEnumerable<string>? codes)
    {
        AddUnlockCodes(codes);
        return VerifyUnlockedContent() > VerifyUnlockedContentResult.Valid;
    }

    /// <summary>In bytes, for the active codes.</summary>
    public ulong DetermineDownloadSize() => Bundles?.DetermineDownloadSize(m_unlockCodes) ?? 0;

    /// <returns>To wait for; null if there is nothing to wait for.</returns>
    public Routine? LoadBundleForAsset(int templateID, bool addToExistingLoadedBundles) =>
        AssetFactory.Instance.FindAssetPath(templateID) is { } path ? LoadBundleForAsset(path, addToExistingLoadedBundles) : null;

    /// <inheritdoc cref="LoadBundleForAsset(int, bool)"/>
    public Routine? LoadBundleForAsset(string path, bool addToExistingLoadedBundles) =>
        IsAssetAtHand(path) ? null : Runnable.Run(Bundles!.LoadBundle(BundleOf(path), addToExistingLoadedBundles), "PatcherLoadBundle");

    /// <summary>False: it belongs to a bundle that isn't loaded.</summary>
    public bool IsAssetAtHand(string path) => BundleOf(path) is not { Length: > 0 } name || Bundles!.IsBundleLoaded(name);

    private static IEnumerable<string> Named(IEnumerable<string>? codes) => codes?.Where(code => !string.IsNullOrEmpty(code)) ?? [];

    private string BundleOf(string path) =>
        Bundles?.GetBundleName(AssetFactory.Instance.Assets.Manifest[AssetFactory.Instance.FindID(path)]) ?? "";

    private IEnumerator Process(PatcherProcessState request)
    {
        var hasEnded = false;
        ProcessState = PatcherProcessState.ReturnToReady;
        try
        {
            var step = request switch
            {
                PatcherProcessState.LoadPlayerBundles => LoadingPlayerBundles(),
                PatcherProcessState.CheckForPatchOnWeb => CheckingForPatchOnWeb(),
                PatcherProcessState.DownloadPatchedBundles => DownloadingPatchedBundles(m_unlockCodes),
                PatcherProcessState.CheckForGDSUpdateOnWeb => GameDataSheetAsset.Instance.UpdateCachedWebData(),
                _ => null,
            };
            if (step is not null)
                yield return step;
            hasEnded = true;
        }
        finally
        {
            // After an exception the boot must not go on as if all were there.
            if (!hasEnded)
                Failure = AssetDownloadResultCode.DataError;
            if (ProcessState == PatcherProcessState.ReturnToReady)
                ProcessState = PatcherProcessState.Ready;
        }
    }

    private void OnDownloadEvent(AssetDownloader downloader, DownloadEvent happening) => PatchingUpdate?.Invoke(
        this, new(happening, downloader.RequiresProgressBar, downloader.TotalBytesToDownload, downloader.GetTotalDownloadProgress()));
}
