using Newtonsoft.Json.Linq;
using Platform.GameDataSheet;
using Platform.Patch;
using Platform.Reporting;

namespace MORV.Client;

/// <summary>
/// The stages from launch to the main menu. If one fails, the player is asked, and the boot goes back to try again. With a destination
/// scene, the boot runs in the middle of the game: it downloads what the unlock codes require, and goes to that scene.
/// </summary>
public abstract partial class UIPatching : Component
{
    public const string PATCH_SCENE_NAME = "PatchingScene";
    public const string PATCHING_COMPLETE = "PATCHINGSTAGECOMPLETE";

    private const int MAX_CACHE_DAYS = 150;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("Patching");

    [FromLayout] private readonly string m_mainMenuScene = "MainMenu";
    [FromLayout] private readonly int m_downloadRetryCount;
    [FromLayout] private readonly int m_parallelDownloadLimit;

    /// <summary>The maximum size of the bundle cache. 0 keeps the engine's default.</summary>
    [FromLayout] private readonly int m_maxCacheSizeMB;

    /// <summary>Replaces <see cref="m_maxCacheSizeMB"/> on certain systems.</summary>
    [FromLayout] private readonly List<PlatformCacheSize> m_platformCacheSizeOverride = [];

    /// <summary>After how many days without use a bundle may be deleted. 0 keeps the engine's default.</summary>
    [FromLayout] private readonly int m_cacheExpirationDelayDays;

    private readonly StallList m_stallList = new();
    private double m_startTime, m_pauseTime;
    private DateTime? m_lastPauseTime;

    static UIPatching() => AppStatics.OnReset(() =>
    {
        CancellationSceneName = null;
        DestinationSceneName = null;
        SessionID = null;
        OnPatchingFinished = null;
        PatchCompleteGameDetails = [];
    });

    /// <summary>Raised when the boot has finished and the next scene is about to be loaded.</summary>
    public static event Action? OnPatchingFinished;

    /// <summary>Whether the boot is still running. Until it ends, the content may be incomplete or outdated.</summary>
    public static bool IsRunning => Scene.Active.Name == PATCH_SCENE_NAME;

    /// <summary>The scene that is loaded after a failure in the middle of the game. Null for the destination scene.</summary>
    public static string? CancellationSceneName { get; private set; }

    /// <summary>Null if the game is being launched.</summary>
    public static string? DestinationSceneName { get; private set; }

    /// <summary>Identifies all reports of the same boot. Null while there is none.</summary>
    public static string? SessionID { get; private set; }

    /// <summary>Sent with the report on how long the boot took.</summary>
    public static JObject PatchCompleteGameDetails { get; private set; } = [];

    /// <summary>The stage that was entered last.</summary>
    public Stage CurrentStage { get; private set; }

    public Stage NextStage { get; private set; }

    /// <summary>False if the boot runs in the middle of the game.</summary>
    protected bool FromSplashScreen { get; private set; }

    protected static AssetFactoryPatcher Patcher => AssetFactoryPatcher.Instance;

    /// <summary>Any value except "true" counts as no. For developers the screen stays on, because tests take long without any input.</summary>
    private static bool IsScreenTimeoutAllowed => !MORVUIPatching.IsDeveloperMode
        && bool.TryParse(ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, "AllowScreenTimeout"), out var isAllowed) && isAllowed;

    private bool MayGoOn => !IsDestroyed && NextStage > Stage.None && m_stallList.IsReady(NextStage)
        && Patcher.ProcessState is PatcherProcessState.Ready or PatcherProcessState.Dead;

    /// <summary>Starts the game, in an app that <see cref="ClientStart"/> has prepared.</summary>
    public static void Boot(string serviceAddress) =>
        ClientConfig.Instance.Load(serviceAddress, onLoaded: () => Scene.Load(PATCH_SCENE_NAME));

    public static void SetDestinationScenes(string? cancellationSceneName, string? destinationSceneName)
    {
        CancellationSceneName = cancellationSceneName;
        DestinationSceneName = destinationSceneName;
    }

    /// <summary>Makes these the only active codes.</summary>
    [PublicAPI]
    public static VerifyUnlockedContentResult SetUnlockCodes(params IEnumerable<string>? codes)
    {
        Patcher.ClearUnlockCodes();
        Patcher.AddUnlockCodes(codes);
        return Patcher.VerifyUnlockedContent();
    }

    public static bool IsSceneLoaded(string? sceneName) => !string.IsNullOrEmpty(sceneName) && Scene.Active.Name == sceneName;

    /// <summary>Loads a scene and the bundles that it needs.</summary>
    public virtual void LoadScene(string? sceneName) => StartRoutine(LoadSceneBundles(sceneName));

    public static IEnumerator LoadSceneBundles(string? sceneName)
    {
        if (AssetFactoryPatcher.UseBundles && Patcher.Bundles is { } bundles)
            yield return bundles.LoadBundleForScene(sceneName);
        if (!string.IsNullOrEmpty(sceneName) && !IsSceneLoaded(sceneName))
            Scene.Load(sceneName);
    }

    protected override void OnStarted()
    {
        m_startTime = Clock.RealNow;
        SessionID = Guid.NewGuid().ToString();
        FromSplashScreen = DestinationSceneName is null;
        AssetFactoryPatcher.UseBundles = true;
        AssetDownloader.RetryCount = GameDataSheetAsset.Instance.RetryCount = m_downloadRetryCount;
        AssetDownloader.ParallelDownloadLimit = m_parallelDownloadLimit;
        AssetFactoryPatcher.PatchingUpdate += OnPatchUpdate;

        UpdateLoopingText(null);
        UpdateStatus(null);
        EnableProgressUI(false);
        m_versionLabel?.Text = ClientConfig.Instance.GetVersionInformation(checkEnabled: true, allowUserFacingVersionOverride: true);

        NextStage = FromSplashScreen ? Stage.Initialize : Stage.Check_Content;
        if (FromSplashScreen)
        {
            Device.MaySleep = IsScreenTimeoutAllowed;
            ApplyCacheSettings();
            CoreManagers.FindManager<IAnalyticsService>()?.Init();
        }
        else
        {
            ClearProgressOverlay();
            StartLoopingText();
        }
    }

    // Stages that don't have to wait take no frame, so that the title doesn't appear later with each stage that is added. Only a question
    // ends the frame's work, because one that is answered automatically may be asked again and again.
    protected override void OnUpdate()
    {
        for (var promptCount = m_promptCount; MayGoOn && promptCount == m_promptCount;)
        {
            if (!CheckOnLastStage())
                continue;
            CurrentStage = NextStage++;
            if (StatusOf(CurrentStage) is { } status)
                UpdateStatus(status);
            Enter(CurrentStage);
        }
    }

    // Measured in wall-clock time, because a minimised window may not get any frames.
    protected override void OnAppPause(bool paused)
    {
        var pause = paused ? 0 : Math.Max((Clock.UtcNow - m_lastPauseTime)?.TotalSeconds ?? 0, 0);
        m_lastPauseTime = paused ? Clock.UtcNow : null;
        m_pauseTime += pause;
        m_lastPromptTime += pause;
    }

    protected override void OnDestroyed()
    {
        AssetFactoryPatcher.PatchingUpdate -= OnPatchUpdate;
        SessionID = null;
    }

    protected virtual void OnGameStart()
    {
        var scene = FromSplashScreen ? m_mainMenuScene : (m_patchingError ? CancellationSceneName : null) ?? DestinationSceneName;
        NotifyPatchingFinished();
        LoadScene(scene);
    }

    private void ApplyCacheSettings()
    {
        var megabytes =
            m_platformCacheSizeOverride.Find(size => OperatingSystem.IsOSPlatform(size.Platform))?.CacheSize ?? m_maxCacheSizeMB;
        if (megabytes > 0)
            BundleCache.MaxBytes = (long)megabytes << 20;
        if (m_cacheExpirationDelayDays > 0)
            BundleCache.MaxAge = TimeSpan.FromDays(Math.Min(m_cacheExpirationDelayDays, MAX_CACHE_DAYS));
    }

    private void NotifyPatchingFinished()
    {
        TimeTracking.Instance.SendPatchingCompleteEvent(SessionID!, PatchCompleteGameDetails);
        var patchingTime = Clock.RealNow - m_startTime - m_promptTime - m_pauseTime;
        PatchAnalytics.LogEvent(PATCHING_COMPLETE, SessionID!, (float)patchingTime, (float)m_pauseTime, (float)m_promptTime, m_promptCount);
        OnPatchingFinished?.Invoke();
    }
}
