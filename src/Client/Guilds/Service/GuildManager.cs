namespace Platform.Guilds;

/// <summary>Knows the player's guild, and speaks to the service about all others.</summary>
/// <remarks>The game derives its own from it. What is read-only is asked for in <c>GuildManager.LookUps.cs</c>.</remarks>
public abstract partial class GuildManager : Singleton<GuildManager>
{
    public const string RUNNABLE_NAME = "GuildManager";

    /// <summary>So many seconds the game leaves the guilds alone when the service says that there are none now.</summary>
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

    /// <summary>The guild's rules are there, and whether the player is in a guild is known.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Null: the player is in none.</summary>
    public GuildInfo? LocalGuildInfo { get; private set; }

    public string? LocalGuildID => LocalGuildInfo?.GuildID;
    public string? GuildMemberChatChannel => LocalGuildInfo?.MemberChatChannel;
    public string? GuildOfficerChatChannel => LocalGuildInfo?.OfficerChatChannel;

    /// <summary>The player as a member. It comes with the first list of members.</summary>
    public GuildMemberInfo? LocalPlayerInfo { get; set; }

    public bool HasLocalPlayerInfo => LocalPlayerInfo is not null;

    public int LocalGuildOfficerCount { get; set; }
    public int LocalGuildLeaderCount { get; set; }

    /// <summary>The player was offered the place of a master who has gone missing.</summary>
    public bool AskedToSeize { get; set; }

    public static bool GuildSystemDisabled => sm_disabledTimer is { IsEnabled: true, ShouldFire: false };

    /// <summary>The api of the guilds' calls, with the "/" that follows.</summary>
    public string API => $"{API_NAME}/";

    protected abstract string API_NAME { get; }

    /// <summary>Until then nothing is asked.</summary>
    protected abstract bool CanStart { get; }

    protected abstract bool HasGuildSettings { get; }

    /// <summary>The id of the player's handle; null before the login.</summary>
    protected static string? LocalUserID => Social.LocalUser?.PlayerHandle?.ID;

    /// <param name="onComplete">With whether it has succeeded. Isn't called if there is nothing to do.</param>
    public void GetStartupData(Action<bool>? onComplete)
    {
        if (!IsInitialized && m_startUpDataCR is null)
            m_startUpDataCR = Runnable.Run(GetStartUpDataCR(onComplete), START_UP);
    }

    /// <returns>False: it can't be sent.</returns>
    public bool GetGuildSettings()
    {
        m_requestingGuildSettings = Send(nameof(GetGuildSettings), null, response =>
        {
            m_requestingGuildSettings = false;
            if (GetErrorCode(response) == GuildErrorCode.None
                && ClientAPI.ValidateResponseByType(response, GetGuildSettingsType()) is { } settings)
                OnGetGuildSettingsSuccess(settings);
        });
        return m_requestingGuildSettings;
    }

    public static void StartGuildDisabledTimer()
    {
        sm_disabledTimer.Reset();
        OnGuildSystemDisabled?.Invoke();
    }

    /// <summary>The guilds' own clock, by which it is told when somebody was last seen.</summary>
    /// <param name="serverTime">In Unix milliseconds. 0 comes from an answer that tells no time.</param>
    public void UpdateServerTime(long serverTime)
    {
        if (serverTime == 0)
            return;
        (m_lastServerTime, m_localTime) = (TimeHelpers.DateTimeForUnixSeconds(serverTime / 1000.0), Clock.UtcNow);
        OnServerTimeUpdated?.Invoke();
    }

    public DateTime GetServerTime() => m_lastServerTime + (Clock.UtcNow - m_localTime);

    /// <summary>Shows what a gift to the guild has brought.</summary>
    public abstract void RevealGuildGift(MORVGroupPurchaseCreator creator, string senderID);

    /// <param name="guild">Null: the player is in none any more.</param>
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

    protected virtual void SetLocalPlayerInfo(GuildMemberInfo? member)
    {
        LocalPlayerInfo = member;
        if (member is not null)
            OnLocalPlayerUpdated?.Invoke();
    }

    protected virtual void SetRoleData(int leaderCount, int officerCount) => (LocalGuildLeaderCount, LocalGuildOfficerCount) = (leaderCount, officerCount);

    protected override void OnCreateInstance()
    {
        m_localTime = m_lastServerTime = Clock.UtcNow;
        RegisterOnPlayerDataLoaded(OnPlayerDataLoaded);
        GetStartupData(null);
    }

    /// <summary>It may be another player: all is asked for anew.</summary>
    protected virtual void OnPlayerDataLoaded()
    {
        IsInitialized = false;
        if (m_startUpDataCR is not null)
            Runnable.Stop(START_UP);
        m_startUpDataCR = null;
    }

    /// <returns>Whether the code ends a call without success.</returns>
    protected abstract bool DisplayError(GuildErrorCode errorCode);

    protected abstract Type GetGuildSettingsType();

    /// <summary>The player is in another guild than before, or in none.</summary>
    protected abstract void UpdateGuildPlayerData();

    protected abstract void RegisterOnPlayerDataLoaded(Action callback);

    protected virtual void OnGetGuildSettingsSuccess(GuildBaseResponse response) { }

    private IEnumerator GetStartUpDataCR(Action<bool>? onComplete)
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
}
