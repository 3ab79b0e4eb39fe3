using MORV.Client;
using Platform.Accounting;

namespace Platform.Login;

/// <summary>
/// Handles everything from the start of the game until a player is logged in and their data is loaded, and again for each later login.
/// </summary>
public abstract partial class LoginManager : MonoSingleton<LoginManager>, ILoginManager
{
    public const string SUBSYSTEM = "LOGIN", LOAD_LOGIN = "LOGIN";

    private const string TEMPLATE_PATH = "screens/Login/LoginManager";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(SUBSYSTEM);

    [FromLayout] private readonly int m_maxRecommendedFriends;

    private LoginResult m_status = LoginResult.LR_CONNECTING;
    private Action? m_onAttemptOnlineFinished;
    private Routine? m_waitForClient;

    /// <summary>Whether the device still has to get a new account.</summary>
    private bool m_wantsNewCID;

    /// <summary>Whether another account has logged in, and the follow-up steps aren't complete yet. A second login may happen in between.</summary>
    private bool m_isNewAccount;

    /// <summary>Whether any login has been completed.</summary>
    public bool HasLoggedIn { get; private set; }

    public bool AttemptingOnline { get; private set; }

    /// <summary>Whether no contact id was stored when the game started.</summary>
    public bool FirstLoginAfterInstall { get; private set; }

    public bool StoreStarted { get; private set; }

    /// <summary>The contact id of the last login that was processed.</summary>
    public string? CachedCID { get; private set; }

    /// <summary>The profile for which persistence was last started.</summary>
    public string? CurrentPID { get; private set; }

    /// <summary>Whether the game is ready to load the player's data.</summary>
    protected abstract bool IsClientLoaded { get; }

    /// <summary>Whether a device that has lost its stored ids starts a new game.</summary>
    protected abstract bool ResetCIDOnUninstall { get; }

    /// <summary>True from a successful login until the player's data is loaded.</summary>
    protected bool IsFinishingLogin { get; private set; }

    private bool IsOver => IsPlayerBanned || ShuttingDown;

    /// <returns>Null if there already is one.</returns>
    [PublicAPI]
    public static LoginManager? CreateSingleton() => HasInstance
        ? null
        : AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID(TEMPLATE_PATH))?.Get<LoginManager>()
            ?? throw new InvalidOperationException($"{TEMPLATE_PATH} is missing, or has no {nameof(LoginManager)}.");

    public virtual string GetLoadingScreenID() => LOAD_LOGIN;

    public abstract void Logout(bool usePreviousIDs);

    /// <summary>Sends the player's unsaved changes, and then logs out.</summary>
    public void Logout(Action performLogout) => FlushPersistence(() =>
    {
        performLogout();
        LoadingOverlay.Pop(LOAD_LOGIN);
    });

    /// <summary>Logs in again if the last attempt found no connection. All callers share a running attempt.</summary>
    [PublicAPI]
    public void AttemptOnline(Action? onComplete)
    {
        m_onAttemptOnlineFinished += onComplete;
        if (AttemptingOnline)
            return;
        AttemptingOnline = true;
        if (LoginClient.Instance.GetLoginState() == LoginResult.LR_NETWORK_UNAVAILABLE)
            StartLogin(resetCID: false);
        else
            NotifyAttemptOnlineComplete();
    }

    public virtual void PingServer(Action<PingService, ReachabilityStatus>? callback) => StartRoutine(WaitForPing(callback));

    public IEnumerator WaitForPing(Action<PingService, ReachabilityStatus>? callback)
    {
        var ping = new PingService().Ping();
        yield return ping;
        if (!ping.IsSuccessful || !Reachability.IsConnected || m_status == LoginResult.LR_OK || LocalPlayerHandle.Current is not null)
        {
            callback?.Invoke(ping, Reachability.CurrentStatus);
            yield break;
        }

        LocalPlayerHandle.DownloadPlayerHandle(result =>
        {
            if (result == PlayerHandleResult.Success)
                OnPlayerHandleDownloaded();
            callback?.Invoke(ping, result == PlayerHandleResult.Success ? Reachability.CurrentStatus : ReachabilityStatus.No_Connection);
        });
    }

    public void NotifyAttemptOnlineComplete()
    {
        var waiting = m_onAttemptOnlineFinished;
        AttemptingOnline = false;
        m_onAttemptOnlineFinished = null;
        waiting?.Invoke();
    }

    protected abstract void StartLogin(bool resetCID);

    /// <summary>Logs in to a new account of this device.</summary>
    protected abstract void ResetLogin();

    /// <summary>Called when the player has cancelled a provider's sign-in, or can't use that provider.</summary>
    protected abstract void CancelLoginAttempt();

    protected abstract void LogoutAutomatic(bool usePreviousIDs, LoginResult error);

    protected abstract void RegisterPlayerDataLoadedCallback(Action callback);

    protected abstract void UnregisterPlayerDataLoadedCallback(Action callback);

    /// <summary>Called when the player's data is about to be reloaded while the game already has some.</summary>
    protected virtual void OnProfileChanged()
    {
    }

    protected virtual void OnPlayerHandleDownloaded()
    {
    }

    protected override void OnStarted()
    {
        Listen(typeof(ClientVersionCheck), nameof(ClientVersionCheck.ClientOutOfDateEvent), OnClientOutOfDate);
        Listen(typeof(ClientVersionCheck), nameof(ClientVersionCheck.DataOutOfDateEvent), OnDataOutOfDate);
        Reachability.Instance.StatusChanged += OnReachabilityStatusChanged;
        Listen(WWWManager.Instance, nameof(WWWManager.DeviceBannedEvent), OnDeviceBanned);
        Listen(WWWManager.Instance, nameof(WWWManager.InvalidTokenEvent), OnInvalidToken);
        RegisterPlayerDataLoadedCallback(NotifyAttemptOnlineComplete);
        LocalPlayerHandle.RecommendedFriendLimit = m_maxRecommendedFriends;
        LoginClient.Instance.OnLogin += OnLoginComplete;
        ServerTimeManager.VerifyCreate();

        FirstLoginAfterInstall = LoginIDs.CID.Length == 0;
        m_wantsNewCID = LoginIDs.HasResetCID;
        if (m_wantsNewCID)
        {
            SuppressConflictWarning();
            LoginIDs.CID = "";
        }
        if (LoginClient.Instance.RestoreOwnerIDs())
            SuppressConflictWarning();
        StartLogin(m_wantsNewCID);
    }

    protected override void OnDestroyed()
    {
        UnregisterPlayerDataLoadedCallback(NotifyAttemptOnlineComplete);
        if (Reachability.HasInstance)
            Reachability.Instance.StatusChanged -= OnReachabilityStatusChanged;
        if (LoginClient.HasInstance)
            LoginClient.Instance.OnLogin -= OnLoginComplete;
    }

    protected void ProcessNewLogin(bool hasPendingData)
    {
        var cidHasChanged = LoginIDs.CID != CachedCID;
        CachedCID = LoginIDs.CID;
        m_wantsNewCID = false;
        IsFinishingLogin = true;
        var marketing = CoreManagers.FindManager<IMarketingManager>();
        if (cidHasChanged)
        {
            m_isNewAccount = true;
            CoreManagers.FindManager<IAnalyticsService>()?.Init();
            marketing?.Init();
        }
        marketing?.PostLoginEvent();

        if (!hasPendingData)
        {
            FinalizeLogin();
            return;
        }
        LoginAnalytics.LogEvent("PENDINGGAMESTATEDETECTED");
        MessageBox.YesNo(MessagePendingData, () => Decide(accept: true), () => Decide(accept: false));

        void Decide(bool accept) => DecidePendingData(accept, FinalizeLogin);
    }

    private void FinalizeLogin()
    {
        var pidHasChanged = LoginIDs.PID != CurrentPID;
        CurrentPID = LoginIDs.PID;
        m_waitForClient?.Cancel();
        StartPersistence(force: pidHasChanged, () =>
        {
            // Any conflict has been resolved by now, so the previous login isn't needed any more.
            LoginClient.Instance.PreviousIDs.Forget();
            if (HasLoggedIn && pidHasChanged)
                OnProfileChanged();
            HasLoggedIn = true;
            LogNetworkReactor.Install();
            m_waitForClient = StartRoutine(WaitForClient());
        });
    }

    private IEnumerator WaitForClient()
    {
        foreach (var step in FinishingSteps())
        {
            if (step is not null)
                yield return step;
            if (IsOver)
                yield break;
        }
    }

    private IEnumerable<object?> FinishingSteps()
    {
        yield return WaitUntil(() => IsClientLoaded);

        // PERF: the shop's catalogue is loaded at the same time as the player's data.
        var store = StartRoutine(StartStore());
        yield return LoadPlayerData();
        yield return WaitUntil(() => store is not { IsDone: false });
        IsFinishingLogin = false;
        NotifyAttemptOnlineComplete();

        CoreManagers.FindManager<ISegmentationManager>()?.Init();
        yield return LTVDataRequest.Send();
        if (m_isNewAccount && CoreManagers.FindManager<IMarketingManager>() is { } marketing)
        {
            var isSetUp = false;
            marketing.SetupAdvertising(() => isSetUp = true);
            yield return WaitUntil(() => isSetUp);
        }
        if (m_isNewAccount)
        {
            m_isNewAccount = false;
            Ledger.Instance.UploadLedger();
            CoreManagers.FindManager<IMailboxManager>()?.Init();
        }
        if (m_pulseCheckClientVersionInterval > 0 && m_clientVersionCheckTimer is null)
            StartRoutine(PulseCheckClientVersion());
    }

    private IEnumerator StartStore()
    {
        if (CoreManagers.FindManager<ICatalogManager>() is not { } catalog)
            yield break;
        if (StoreStarted)
            catalog.ForceUpdateCatalog();
        else
            Runnable.Run(catalog.StartStore(), "CatalogManager.StartStore");
        yield return WaitUntil(() => StoreStarted ? !catalog.IsLoading : catalog.IsStoreStarted);
        StoreStarted = true;
    }

    /// <summary>Waits for a condition, or until the game can't go on. Takes no frame if the condition is already true.</summary>
    private IEnumerator WaitUntil(Func<bool> condition)
    {
        while (!IsOver && !condition())
            yield return null;
    }
}
