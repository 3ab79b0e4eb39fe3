using Platform.GameDataSheet;
using Platform.Patch;

/// <summary>
/// Updates the content in single steps, which the boot screen starts one by one. Loaded bundles are mounted, so that the asset factory
/// finds their files.
/// </summary>
public sealed partial class AssetFactoryPatcher : Singleton<AssetFactoryPatcher>
{
    private readonly List<string> m_unlockCodes = [];

    static AssetFactoryPatcher() => AppStatics.OnReset(() =>
    {
        UseBundles = false;
        PatchingUpdate = null;
    });

    public delegate void PatchEventHandler(AssetFactoryPatcher sender, PatchEventArgs args);

    public static event PatchEventHandler? PatchingUpdate;

    /// <summary>Whether updates are used. The boot screen switches this on; a game that is started without it uses the shipped content.</summary>
    public static bool UseBundles { get; set; }

    public PatcherProcessState ProcessState { get; private set; } = PatcherProcessState.Ready;

    /// <summary>The result of the last step.</summary>
    public PatcherEndState EndState { get; private set; }

    /// <summary>Why the last step couldn't provide the content that the service uses; None if it could.</summary>
    public AssetDownloadResultCode Failure { get; private set; }

    /// <summary>The current manifest. Null until the shipped one was read.</summary>
    public BundleManifest? Bundles { get; private set; }

    /// <summary>
    /// Starts a step. Does nothing while another step is running, or if the state isn't a request. If there is nothing to wait for, the
    /// step finishes within this call.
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

    /// <summary>Returns whether all of these codes are active.</summary>
    [PublicAPI]
    public bool TestUnlockCodes(params IEnumerable<string>? codes) => Named(codes).All(m_unlockCodes.Contains);

    [PublicAPI]
    public string GetUnlockCodesAsString(string delimiter) => string.Join(delimiter, m_unlockCodes);

    public VerifyUnlockedContentResult VerifyUnlockedContent() =>
        Bundles?.VerifyContent(m_unlockCodes) ?? VerifyUnlockedContentResult.Error;

    /// <summary>Activates the codes, and returns whether any content is missing now.</summary>
    public bool IsPatchingNeeded(params IEnumerable<string>? codes)
    {
        AddUnlockCodes(codes);
        return VerifyUnlockedContent() > VerifyUnlockedContentResult.Valid;
    }

    /// <summary>Returns the size of the missing bundles for the active codes, in bytes.</summary>
    public ulong DetermineDownloadSize() => Bundles?.DetermineDownloadSize(m_unlockCodes) ?? 0;

    /// <returns>A routine to wait for, or null if there is nothing to wait for.</returns>
    [PublicAPI]
    public Routine? LoadBundleForAsset(int templateID, bool addToExistingLoadedBundles) =>
        AssetFactory.Instance.FindAssetPath(templateID) is { } path ? LoadBundleForAsset(path, addToExistingLoadedBundles) : null;

    /// <inheritdoc cref="LoadBundleForAsset(int, bool)"/>
    public Routine? LoadBundleForAsset(string path, bool addToExistingLoadedBundles) =>
        IsAssetAtHand(path) ? null : Runnable.Run(Bundles!.LoadBundle(BundleOf(path), addToExistingLoadedBundles), "PatcherLoadBundle");

    /// <summary>Returns false if the asset is in a bundle that isn't loaded.</summary>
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
            // After an exception, the boot screen must not continue as if everything were there.
            if (!hasEnded)
                Failure = AssetDownloadResultCode.DataError;
            if (ProcessState == PatcherProcessState.ReturnToReady)
                ProcessState = PatcherProcessState.Ready;
        }
    }

    private void OnDownloadEvent(AssetDownloader downloader, DownloadEvent happening) => PatchingUpdate?.Invoke(
        this, new(happening, downloader.RequiresProgressBar, downloader.TotalBytesToDownload, downloader.GetTotalDownloadProgress()));
}
