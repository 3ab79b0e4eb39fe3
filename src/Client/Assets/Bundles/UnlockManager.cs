using MORV.Client;

/// <summary>
/// For a part of the game whose bundles are fetched only when it is wanted: sends the player through the boot screen for them.
/// </summary>
public class UnlockManager : Singleton<UnlockManager>
{
    static UnlockManager() => AppStatics.OnReset(() => OnPatchingFinished = null);

    /// <summary>With whether the boot screen had to run. Each listener hears it once.</summary>
    public static event Action<bool>? OnPatchingFinished;

    /// <summary>The codes stay active.</summary>
    /// <param name="ensureOpen">Also content that is on this machine, but not loaded, takes the way through the boot screen.</param>
    /// <returns>False: all is there, and the listeners have heard it.</returns>
    public bool CheckForPatchingUpdate(bool ensureOpen, params IReadOnlyCollection<string> codes)
    {
        var isNeeded = AssetFactoryPatcher.Instance.IsPatchingNeeded(codes) || (ensureOpen && !AllUnlockCodesLoaded(codes));
        if (isNeeded)
            ShowDownloadConfirmation();
        else
            NotifyPatchingFinished(patcherExecuted: false);
        return isNeeded;
    }

    public static bool AllUnlockCodesLoaded(IEnumerable<string> codes) => codes.All(AllAssetBundlesLoaded);

    public static bool AllAssetBundlesLoaded(string code) =>
        AssetFactoryPatcher.Instance.Bundles?.BundleList.All(
            entry => entry.m_loadedInMemory || entry.m_requiredCodes?.Contains(code) is not true) ?? true;

    protected override void OnCreateInstance() => UIPatching.OnPatchingFinished += UIPatchingFinished;

    /// <summary>The boot screen comes back to the scene that is shown now; one that runs already keeps its way back.</summary>
    protected virtual void OnConfirmDownload()
    {
        if (!UIPatching.IsRunning)
            UIPatching.SetDestinationScenes(UIPatching.CancellationSceneName, Scene.Active.Name);
        Scene.Load(UIPatching.PATCH_SCENE_NAME);
    }

    protected virtual void ShowDownloadConfirmation() => OnConfirmDownload();

    protected virtual void NotifyPatchingFinished(bool patcherExecuted)
    {
        var listeners = OnPatchingFinished;
        OnPatchingFinished = null;
        listeners?.Invoke(patcherExecuted);
    }

    private void UIPatchingFinished() => NotifyPatchingFinished(patcherExecuted: true);
}
