namespace MORV.Client;

/// <summary>The game's persist manager. It always stores a copy with the service, and shows conflicts on a screen of their own.</summary>
public sealed class MORVPersistManager : PersistManagerV2
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MORVPersistManager));

    [FromLayout, TemplateIDField]
    private readonly int m_conflictUITID;

    [FromLayout] private readonly LocalizationText m_loginUnsuccessfulText = null!;

    public static new MORVPersistManager? Instance => PersistManager.Instance as MORVPersistManager;

    public override int CurrentSaveVersion => VersionedSaveData.CURRENT_SAVE_VERSION;

    public override int ValidSaveVersion => VersionedSaveData.VALID_SAVE_VERSION;

    protected override IReadOnlyList<string> ContextIDsToLoad => PlayerDataConsts.ALL_SERVICE_OBJECT_CONTEXT_IDS;

    /// <summary>The running game's data by which a player can tell two profiles apart. Empty before the first load.</summary>
    private static VersionedSaveData[] Summary =>
        SaveDataManager.Instance.HasLoaded ? [Session.UserSaveData, Session.CurrencySaveData] : [];

    [PublicAPI]
    public static T GetOrAddSaveDataObject<T>(IDictionary<string, VersionedSaveData> saveDatas, string name) where T : VersionedSaveData, new() =>
        (T)(saveDatas.TryGetValue(name, out var known) ? known : saveDatas[name] = new T());

    /// <summary>Reloads the service's objects, and then the player's data.</summary>
    [PublicAPI]
    public void ReloadPlayerData() => OnPlayerDataOutOfDateDetected();

    public override bool IsServiceManagedProduct(string productID) => true;

    public override void StartPersistence(bool forceRestart, Action? onPersistenceStarted)
    {
        // Saved now, because if the game is killed while the conflict screen is open, the next start can find the old profile only on disk.
        if (IsReady && LoginIDs.PID != CurrentPID)
        {
            foreach (var data in Summary)
                PersistClient.Instance.SaveObjectLocal(new(data.ContextID, data.PersistObjectName, 0, data, null, localOnly: false));
        }
        base.StartPersistence(forceRestart, onPersistenceStarted);
    }

    protected override bool UseRemoteStorage() => true;

    protected override void RegisterPlayerDataLoadedCallback(Action callback) => SaveDataManager.OnPlayerDataLoaded += callback;

    protected override void UnregisterPlayerDataLoadedCallback(Action callback) => SaveDataManager.OnPlayerDataLoaded -= callback;

    protected override void OnPlayerDataOutOfDate()
    {
        // If a login is waiting for the objects, it loads the player's data itself.
        OnReadyToLoadPlayerData ??= LoadPlayerData;
        base.OnPlayerDataOutOfDate();
    }

    protected override void LoadCustomPlayerData(Action onLoadComplete)
    {
        if (LoginIDs.CID.Length > 0)
            LoadAll(onLoadComplete);
        else
            StartRoutine(ForceLoginCR(onLoadComplete));
    }

    protected override bool OpenConflictResolutionUI(
        string oldPID, ConflictData oldData, Action keepOldData, string newPID, ConflictData newData, Action useNewData)
    {
        if (Summary is [_, ..] running)
        {
            oldData = new(oldPID);
            foreach (var data in running)
                oldData.SetSaveDataObject(data, data.PersistObjectName, data.ContextID);
        }
        return AuthenticationConflictUI.OpenUI(m_conflictUITID, newData, UseNewData, oldData, keepOldData) is not null;

        void UseNewData()
        {
            RegisterPlayerDataLoadedCallback(OnNewDataLoaded);
            useNewData();
        }
    }

    private static void LoadAll(Action onLoadComplete)
    {
        // No phase may continue with data that is being replaced.
        if (GameManager.HasInstance)
            GameManager.Instance.NotifyPlayerDataReload();
        SaveDataManager.Instance.LoadAll(onLoadComplete);
    }

    private void OnNewDataLoaded()
    {
        UnregisterPlayerDataLoadedCallback(OnNewDataLoaded);
        if (GameManager.HasInstance)
            GameManager.Instance.ReturnToLobby(reloadLobbyPhase: true);
    }

    /// <summary>Logs in before loading, because without an account there is no data to load.</summary>
    private IEnumerator ForceLoginCR(Action onLoadComplete)
    {
        var client = LoginClient.Instance;
        var mayGoOn = false;
        client.OnLogin += OnLogin;
        try
        {
            while (LoginIDs.CID.Length == 0)
            {
                mayGoOn = false;
                client.Login(resetCID: false);
                yield return Wait.Until(() => mayGoOn);
                if (LoginManager.Instance.IsPlayerBanned)
                    yield break;
                if (LoginIDs.CID.Length > 0)
                    break;

                sm_log.Warning("The login returned no contact id");
                mayGoOn = false;
                MessageBox.NetworkRetryQuit(m_loginUnsuccessfulText, () => mayGoOn = true);
                yield return Wait.Until(() => mayGoOn);
            }
        }
        finally
        {
            client.OnLogin -= OnLogin;
        }
        LoadAll(onLoadComplete);

        void OnLogin(LoginDetails details) => mayGoOn = true;
    }
}
