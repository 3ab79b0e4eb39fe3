using MORV.Client;
using static Platform.Persistence.PersistClient.InitializationArgs;

namespace Platform.Persistence;

/// <summary>
/// Runs between the login and the loading of the player's data. It loads the profile's objects, and resolves conflicts if the
/// objects on the device belong to another profile.
/// </summary>
public abstract partial class PersistManager : MonoSingleton<PersistManager>, IPersistManager
{
    public const string SUBSYSTEM = "PERSIST", LOAD_PERSIST = "PERSIST";

    private const string TEMPLATE_PATH = "screens/Login/PersistManager";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(SUBSYSTEM);

    /// <summary>Whether the service's copies always win, so that those on the device are deleted at the start.</summary>
    [FromLayout] private readonly bool m_alwaysOnline;

    /// <summary>In seconds.</summary>
    [FromLayout] private readonly int m_remoteSaveTimer = PersistClient.DEFAULT_REMOTE_SAVE_TIMER;

    private Routine? m_loading;

    public bool ForceOverwriteLocalData { get; set; }

    public bool IsReady { get; private set; }

    public bool SuppressConflictWarning { get; set; }

    /// <summary>Whether the objects are loaded, so that the player's data can be loaded.</summary>
    public bool CanLoadPlayerData { get; private set; }

    /// <summary>The profile for which persistence was last started.</summary>
    public string? CurrentPID { get; private set; }

    [PublicAPI] public abstract int CurrentSaveVersion { get; }

    /// <summary>The oldest version that can still be read.</summary>
    [PublicAPI] public abstract int ValidSaveVersion { get; }

    /// <summary>The contexts to load, in addition to the objects without a context.</summary>
    protected virtual IReadOnlyList<string>? ContextIDsToLoad => null;

    /// <summary>Called once when the objects are loaded. If null, the player's data is loaded directly.</summary>
    protected Action? OnReadyToLoadPlayerData { get; set; }

    /// <returns>Null if there already is one.</returns>
    [PublicAPI]
    public static PersistManager? CreateSingleton() => HasInstance
        ? null
        : AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID(TEMPLATE_PATH))?.Get<PersistManager>()
            ?? throw new InvalidOperationException($"{TEMPLATE_PATH} is missing, or has no {nameof(PersistManager)}.");

    public virtual void StartPersistence(bool forceRestart, Action? onPersistenceStarted)
    {
        OnReadyToLoadPlayerData = onPersistenceStarted;
        StartPersistence(forceRestart, forceOverwriteLocalData: false);
    }

    public void LoadPlayerData()
    {
        if (!CanLoadPlayerData)
        {
            sm_log.Warning("Ignoring attempt to LoadPlayerData while persistence loading is in progress");
            return;
        }
        sm_log.Status(IsReady ? "LoadPlayerData nothing to reload, skipping" : "LoadCustomPlayerData started");
        if (IsReady)
            return;
        LoadCustomPlayerData(() =>
        {
            sm_log.Status("LoadCustomPlayerData complete");
            IsReady = CanLoadPlayerData;
        });
    }

    public void FlushImmediate(Action? onFlushComplete = null)
    {
        if (PersistClient.HasInstance)
            PersistClient.Instance.FlushWeb(onFlushComplete);
        else
            onFlushComplete?.Invoke();
    }

    public virtual bool IsServiceManagedProduct(string productID) => false;

    public void RecheckEnableRemoteStorage()
    {
        if (PersistClient.Instance.EnableRemoteStorage(UseRemoteStorage()))
            PersistClient.Instance.ForceFlushAll();
    }

    /// <summary>Whether the service stores a copy. By default, only for players who have linked an account or paid.</summary>
    protected virtual bool UseRemoteStorage() =>
        m_alwaysOnline || LoginClientFactory.LoginClient.IsLoggedIn() || MonetizationData.GetFromCID(LoginIDs.CID) is { PaidUser: true };

    protected abstract void LoadCustomPlayerData(Action onLoadComplete);

    protected abstract void RegisterPlayerDataLoadedCallback(Action callback);

    protected abstract void UnregisterPlayerDataLoadedCallback(Action callback);

    protected virtual void OnPlayerDataOutOfDate()
    {
        LoadingOverlay.Push(LOAD_PERSIST);
        LoadObjects();
    }

    protected void OnPlayerDataOutOfDateDetected()
    {
        if (PersistClient.Instance.CurrentState is PersistClient.State.Initializing or PersistClient.State.ConflictDetection)
            return;
        IsReady = false;
        OnPlayerDataOutOfDate();
    }

    protected override void OnCreateInstance()
    {
        Listen(PersistClient.Instance, nameof(PersistClient.DataMismatchEvent), OnDataMismatch);
        Listen(PersistClient.Instance, nameof(PersistClient.OnDiskFull), OnDiskFull);
        Listen(WWWManager.Instance, nameof(WWWManager.PlayerDataOutOfDateEvent), OnPlayerDataOutOfDateDetected);
        RegisterPlayerDataLoadedCallback(OnPlayerDataLoaded);
    }

    protected override void OnDestroyed() => UnregisterPlayerDataLoadedCallback(OnPlayerDataLoaded);

    private static void PopOverlays()
    {
        if (LoginManager.HasInstance)
            LoadingOverlay.Pop(LoginManager.Instance.GetLoadingScreenID());
        LoadingOverlay.Pop(LOAD_PERSIST);
    }

    private static void OnPlayerDataLoaded()
    {
        PopOverlays();
        CoreManagers.FindManager<IPushNotificationManager>()?.Register(showMessageBox: false);
    }

    private void StartPersistence(bool forceRestart, bool forceOverwriteLocalData)
    {
        var staysReady = IsReady && LoginIDs.PID == CurrentPID;
        var overwrites = forceOverwriteLocalData || ForceOverwriteLocalData;
        CanLoadPlayerData = false;
        IsReady = false;
        CurrentPID = LoginIDs.PID;
        ForceOverwriteLocalData = false;
        if (!forceRestart && PersistClient.Instance.IsDataForPID(CurrentPID))
        {
            CanLoadPlayerData = true;
            IsReady = staysReady;
            RecheckEnableRemoteStorage();
            NotifyReadyToLoadPlayerData();
            return;
        }

        m_loading?.Cancel();
        LoadingOverlay.Push(LOAD_PERSIST);
        var action = overwrites ? InitAction.ForceInit : m_alwaysOnline ? InitAction.RemoveLocalCache : InitAction.Default;
        PersistClient.Instance.Initialize(OnPersistenceInitialized, OnConflictDetected,
            new(action, EnableRemoteStorage: UseRemoteStorage(), RemoteSaveTimer: m_remoteSaveTimer, ContextIDsToLoad: ContextIDsToLoad));
    }

    private void OnDataMismatch() => StartPersistence(forceRestart: true, forceOverwriteLocalData: false);

    private void OnPersistenceInitialized()
    {
        LoadingOverlay.Pop(LOAD_PERSIST);
        SuppressConflictWarning = false;
        LoadObjects();
    }

    private void LoadObjects()
    {
        m_loading?.Cancel();
        m_loading = StartRoutine(LoadAllPersistObjects());
    }

    /// <summary>Loads the objects of all contexts. If one fails, the device's objects are kept, and the others are still loaded.</summary>
    private IEnumerator LoadAllPersistObjects()
    {
        string?[] contextIDs = [null, .. ContextIDsToLoad ?? []];
        foreach (var contextID in contextIDs)
        {
            var isLoaded = false;
            PersistClient.Instance.LoadObject((_, _, _, _) => isLoaded = true, contextID);
            while (!isLoaded)
                yield return null;
        }
        CanLoadPlayerData = true;
        NotifyReadyToLoadPlayerData();
    }

    private void NotifyReadyToLoadPlayerData()
    {
        var next = OnReadyToLoadPlayerData ?? LoadPlayerData;
        OnReadyToLoadPlayerData = null;
        next();
    }
}
