using MORV.Client;

/// <summary>Handles parts of the game whose bundles are only downloaded when needed: sends the player through the boot screen to get them.</summary>
public class UnlockManager : Singleton<UnlockManager>
{
    static UnlockManager() => AppStatics.OnReset(() => OnPatchingFinished = null);

    /// <summary>Raised with whether the boot screen had to run. Each listener is only called once.</summary>
    [PublicAPI] public static event Action<bool>? OnPatchingFinished;

    /// <summary>Activates the codes, and opens the boot screen if their content is missing. The codes stay active.</summary>
    /// <param name="ensureOpen">Whether to open the boot screen even for content that is on this machine, but isn't loaded.</param>
    /// <returns>False if everything was there. The listeners were called already in this case.</returns>
    [PublicAPI]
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

    public void UIPatchingFinished() => NotifyPatchingFinished(patcherExecuted: true);

    protected override void OnCreateInstance() => UIPatching.OnPatchingFinished += UIPatchingFinished;

    /// <summary>Opens the boot screen, which returns to the current scene. If it's already running, it keeps its destination.</summary>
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
}
