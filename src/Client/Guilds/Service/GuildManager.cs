namespace Platform.Guilds;

/// <summary>Holds the player's guild, and communicates with the service about all guilds.</summary>
/// <remarks>The game has its own subclass. Most calls that only read are in <c>GuildManager.LookUps.cs</c>.</remarks>
public abstract partial class GuildManager : Singleton<GuildManager>
{
    public const string RUNNABLE_NAME = "GuildManager";

    /// <summary>After the service has said that guilds are disabled, the game makes no guild calls for this many seconds.</summary>
    public const float DISABLED_TIMEOUT = 300;

    private const string START_UP = nameof(GetStartUpDataCR);

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GuildManager));

    private static TimerAbsolute sm_disabledTimer = new(DISABLED_TIMEOUT, enabled: false);

    private bool m_requestingGuildSettings;
    private Routine? m_startUpDataCR;
    private DateTime m_lastServerTime, m_localTime;

    static GuildManager() => AppStatics.OnReset(() =>
    {
        sm_disabledTimer = new(DISABLED_TIMEOUT, enabled: false);
        ForgetListeners();
    });

    /// <summary>Whether the guild settings are loaded, and it is known whether the player is in a guild.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Null if the player isn't in a guild.</summary>
    public GuildInfo? LocalGuildInfo { get; private set; }

    public string? LocalGuildID => LocalGuildInfo?.GuildID;
    public string? GuildMemberChatChannel => LocalGuildInfo?.MemberChatChannel;
    [PublicAPI] public string? GuildOfficerChatChannel => LocalGuildInfo?.OfficerChatChannel;

    /// <summary>The player's own entry in the list of members. It is set when that is first loaded.</summary>
    public GuildMemberInfo? LocalPlayerInfo { get; set; }

    public bool HasLocalPlayerInfo => LocalPlayerInfo is not null;

    public int LocalGuildOfficerCount { get; set; }
    public int LocalGuildLeaderCount { get; set; }

    /// <summary>Whether the player has been asked to replace a master who is missing.</summary>
    public bool AskedToSeize { get; set; }

    public static bool GuildSystemDisabled => sm_disabledTimer is { IsEnabled: true, ShouldFire: false };

    /// <summary>The API name of the guild calls, followed by "/".</summary>
    public string API => $"{API_NAME}/";

    protected abstract string API_NAME { get; }

    /// <summary>Whether the guild data can be requested yet.</summary>
    protected abstract bool CanStart { get; }

    protected abstract bool HasGuildSettings { get; }

    /// <summary>The id of the player's handle; null before the login.</summary>
    protected static string? LocalUserID => Social.LocalUser?.PlayerHandle?.ID;

    /// <param name="onComplete">Receives whether it succeeded. Not called if there is nothing to do.</param>
    public void GetStartupData(Action<bool>? onComplete)
    {
        if (!IsInitialized && m_startUpDataCR is null)
            m_startUpDataCR = Runnable.Run(GetStartUpDataCR(onComplete), START_UP);
    }

    /// <returns>False if the request can't be sent.</returns>
    public bool GetGuildSettings()
    {
        // Set before sending, because the answer may arrive during the call.
        m_requestingGuildSettings = true;
        var isSent = Send(nameof(GetGuildSettings), null, response =>
        {
            m_requestingGuildSettings = false;
            if (GetErrorCode(response) == GuildErrorCode.None
                && ClientAPI.ValidateResponseByType(response, GetGuildSettingsType()) is { } settings)
                OnGetGuildSettingsSuccess(settings);
        });
        m_requestingGuildSettings &= isSent;
        return isSent;
    }

    public static void StartGuildDisabledTimer()
    {
        sm_disabledTimer.Reset();
        OnGuildSystemDisabled?.Invoke();
    }

    /// <summary>Sets the clock of the guild service, by which the members' last activity is measured.</summary>
    /// <param name="serverTime">In Unix milliseconds. 0, from answers without a time, is ignored.</param>
    public void UpdateServerTime(long serverTime)
    {
        if (serverTime == 0)
            return;
        m_lastServerTime = TimeHelpers.DateTimeForUnixSeconds(serverTime / 1000.0);
        m_localTime = Clock.UtcNow;
        OnServerTimeUpdated?.Invoke();
    }

    public DateTime GetServerTime() => m_lastServerTime + (Clock.UtcNow - m_localTime);

    /// <summary>Shows the contents of a guild gift.</summary>
    [PublicAPI]
    public abstract void RevealGuildGift(MORVGroupPurchaseCreator creator, string senderID);

    /// <param name="guild">Null if the player is no longer in a guild.</param>
    public virtual void SetLocalGuildInfo(GuildInfo? guild)
    {
        var hasChanged = (LocalGuildID ?? "") != (guild?.GuildID ?? "");
        LocalGuildInfo = guild;
        if (guild is null)
        {
            SetLocalPlayerInfo(null);
            SetRoleData(0, 0);
            AskedToSeize = false;
        }
        if (hasChanged)
            UpdateGuildPlayerData();
        OnLocalGuildUpdated?.Invoke();
    }

    public virtual void SetLocalPlayerInfo(GuildMemberInfo? member)
    {
        LocalPlayerInfo = member;
        if (member is not null)
            OnLocalPlayerUpdated?.Invoke();
    }

    public virtual void SetRoleData(int leaderCount, int officerCount)
    {
        LocalGuildLeaderCount = leaderCount;
        LocalGuildOfficerCount = officerCount;
    }

    public IEnumerator GetStartUpDataCR(Action<bool>? onComplete)
    {
        while (!CanStart)
            yield return null;
        if (!HasGuildSettings && GetGuildSettings())
            yield return Wait.Until(() => !m_requestingGuildSettings);
        if (!HasGuildSettings)
        {
            m_startUpDataCR = null;
            onComplete?.Invoke(false);
            yield break;
        }

        GuildErrorCode? result = null;
        GetPlayerGuild((errorCode, _) => result = errorCode);
        yield return Wait.Until(() => result is not null);
        IsInitialized = result is GuildErrorCode.None or GuildErrorCode.CallerNotInAnyGuild;
        m_startUpDataCR = null;
        onComplete?.Invoke(IsInitialized);
        OnInitialized?.Invoke();
    }

    protected override void OnCreateInstance()
    {
        m_localTime = m_lastServerTime = Clock.UtcNow;
        RegisterOnPlayerDataLoaded(OnPlayerDataLoaded);
        GetStartupData(null);
    }

    /// <summary>Starts over, because it may be a different player.</summary>
    protected virtual void OnPlayerDataLoaded()
    {
        IsInitialized = false;
        if (m_startUpDataCR is not null)
            Runnable.Stop(START_UP);
        m_startUpDataCR = null;
    }

    /// <returns>Whether the code means that the call has failed.</returns>
    protected abstract bool DisplayError(GuildErrorCode errorCode);

    protected abstract Type GetGuildSettingsType();

    /// <summary>Called when the player has joined another guild, or is no longer in one.</summary>
    protected abstract void UpdateGuildPlayerData();

    protected abstract void RegisterOnPlayerDataLoaded(Action callback);

    protected virtual void OnGetGuildSettingsSuccess(GuildBaseResponse response) { }
}
