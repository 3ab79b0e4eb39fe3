using Platform.Guilds;
using static MORV.Shared.PlayerDataResponseStatus;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

// The guild's run up its ziggurat: the calls, and the poll that keeps the data up to date while other members are fighting.
public sealed partial class MORVGuildManager
{
    public const int ZIGGURAT_ACTIVE_POLLING_TIME_SECONDS = 10;
    public const int ZIGGURAT_INACTIVE_POLLING_TIME_SECONDS = 60;

    private ServicePollingItem? m_zigguratPollingItem;

    /// <summary>Raised when the data of the run has been updated or removed.</summary>
    public static event Action? OnZigguratActivityUpdated;

    /// <summary>The current run, or the last one; null if the guild has had none, or it isn't known yet.</summary>
    public CollectedZigguratActivityData? ZigguratActivityData
    {
        get => Session.Identity.ZigguratActivityData;
        private set
        {
            Session.Identity.ZigguratActivityData = value;
            OnZigguratActivityUpdated?.Invoke();
        }
    }

    /// <summary>Tells an ordinary member who can start a run, what it costs, and how many points the guild has.</summary>
    public static void ShowWhoMayStartZiggurat() => MessageBox.OK(
        Session.GuildSettings.RejectDueToMasterAuthorityText,
        madlibs: MadlibBlock.With("AMT", Session.GuildSettings.ZigguratActivityPointsCost)
            .AddArg("CUR", Instance.LocalPrivateGuildData?.ActivityPoints ?? 0));

    /// <param name="callback">Always called. Receives null if there was no answer.</param>
    public void StartZigguratActivity(Action<ZigguratActivityResponseMessage?>? callback) =>
        SendZiggurat(nameof(StartZigguratActivity), new StartZigguratActivityRequestMessage(LocalGuildID ?? ""), callback);

    /// <inheritdoc cref="StartZigguratActivity"/>
    /// <param name="team">Inventory ids, in the order of the positions.</param>
    public void StartZigguratEncounter(string encounterGUID, List<string> team, Action<ZigguratActivityResponseMessage?> callback) =>
        SendZiggurat(nameof(StartZigguratEncounter), new StartZigguratEncounterRequestMessage(LocalGuildID ?? "", encounterGUID, team), callback);

    /// <inheritdoc cref="StartZigguratActivity"/>
    /// <param name="guildID">Empty for the player's own guild.</param>
    public void GetZigguratActivityInfo(string guildID, Action<ZigguratActivityResponseMessage?> callback) =>
        SendZiggurat(nameof(GetZigguratActivityInfo), new GetZigguratInfoRequestMessage(GetGuildIDOrOwn(guildID)), callback, GuildActivityNotActive);

    /// <summary>Collects the tickets that come with a stage, if the player hasn't had them yet.</summary>
    public void CheckForZigguratEntryTicketRefill(Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        PlayerDataManager.Instance.RequestAndApply(
            GUILD_API, nameof(CheckForZigguratEntryTicketRefill), new CheckForZigguratEntryTicketRefillRequestMessage(LocalGuildID ?? ""),
            errorHandler, onSuccess);

    /// <summary>
    /// Starts to poll, more often if a run is in progress. The interval only changes when the game learns of a run, or loses its data.
    /// </summary>
    public void StartZigguratPoll()
    {
        var interval = ZigguratActivityData is { IsActive: true } ? ZIGGURAT_ACTIVE_POLLING_TIME_SECONDS : ZIGGURAT_INACTIVE_POLLING_TIME_SECONDS;
        m_zigguratPollingItem = new(interval, nameof(GetZigguratActivityInfo), OnZigguratPolled, () => LocalGuildID is { Length: > 0 })
        {
            RequestDataProvider = () => new GetZigguratInfoRequestMessage(LocalGuildID ?? ""),
        };
        PollingManager.Instance.RegisterPollingItem(m_zigguratPollingItem);
    }

    public void StopZigguratPoll()
    {
        if (m_zigguratPollingItem is not null)
            PollingManager.Instance.UnregisterPollingItem(m_zigguratPollingItem);
        m_zigguratPollingItem = null;
    }

    public void RestartZigguratPoll()
    {
        StopZigguratPoll();
        StartZigguratPoll();
    }

    /// <summary>Makes the poll send its request with the next tick.</summary>
    public void ForceZigguratPoll()
    {
        if (LocalGuildID is { Length: > 0 })
            m_zigguratPollingItem?.ForceTrigger();
    }

    public void UpdateZigguratData(CollectedZigguratActivityData? data, bool skipNullCheck)
    {
        if (!IsTutorialInProgress && (data is not null || skipNullCheck))
            ZigguratActivityData = data;
    }

    private static (ZigguratActivityResponseMessage? Answer, PlayerDataResponseStatus Status) GetZigguratResponse(ServiceResponse? response)
    {
        var answer = PlayerDataManager.GetResponseOrError<ZigguratActivityResponseMessage>(response, out var error)
            ?? (response is { StatusCode: WebResponseCodes.OK } ? response.Get<ZigguratActivityResponseMessage>() : null);
        return (answer, answer?.Status ?? (error == SystemDisabled ? error : ServerResponseNull));
    }

    private static void LogZigguratError(ZigguratActivityResponseMessage answer, string endpoint)
    {
        if (answer is { Status: GuildError, GuildError: { } error })
            ServiceManager.LogError(error.ErrorCode, $"{error}", GUILD_API, endpoint);
        else
            ServiceManager.LogError(answer.Status, $"{endpoint} returned error", endpoint);
    }

    private static void CloseZigguratScreens()
    {
        UIManager.CloseUI(UIManager.Instance.GetUI<ZigguratUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<ZigguratRecapUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<ZigguratLeaderboardUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<ZigguratParticipantsUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<ZigguratUnlockUI>());
    }

    /// <returns>False if the request can't be sent.</returns>
    /// <param name="ignoredStatus">A status that also counts as a success.</param>
    private bool SendZiggurat(
        string call, object message, Action<ZigguratActivityResponseMessage?>? callback, PlayerDataResponseStatus ignoredStatus = None)
    {
        var isSent = SendCGSRequest(call, message, response => ProcessZigguratActivityResponse(response, callback, call, ignoredStatus));
        if (!isSent)
            callback?.Invoke(new() { Status = SendError });
        return isSent;
    }

    private void ProcessZigguratActivityResponse(
        ServiceResponse? response, Action<ZigguratActivityResponseMessage?>? callback, string endpoint, PlayerDataResponseStatus ignoredStatus)
    {
        var (answer, status) = GetZigguratResponse(response);
        if (answer is null)
        {
            ServiceManager.LogError(status, "response null", endpoint);
        }
        else if (status == None || status == ignoredStatus)
        {
            ProcessZigguratActivityResponse(endpoint, answer, updateCache: true);
        }
        else
        {
            if (status != GuildError)
                UpdateZigguratData(answer.ZigguratActivityData, skipNullCheck: false);
            LogZigguratError(answer, endpoint);
        }
        callback?.Invoke(answer);
    }

    private void ProcessZigguratActivityResponse(string endpoint, ZigguratActivityResponseMessage? answer, bool updateCache)
    {
        if (answer is null)
            return;
        if (answer.UpdatedPrivateGuildData is { } guild)
            LocalPrivateGuildData = guild;
        if (updateCache)
            PlayerDataManager.Instance.UpdateCache(endpoint, answer);

        var wasKnown = ZigguratActivityData is not null;
        UpdateZigguratData(answer.ZigguratActivityData, skipNullCheck: true);
        if (wasKnown != ZigguratActivityData is not null)
            RestartZigguratPoll();
    }

    /// <returns>Whether the answer was valid.</returns>
    private bool OnZigguratPolled(object? request, object? response)
    {
        if (response is not ZigguratActivityResponseMessage answer)
        {
            ServiceManager.LogError(ServerResponseNull, "response null", nameof(GetZigguratActivityInfo));
            return false;
        }
        switch (answer.Status)
        {
            case None or GuildActivityNotActive:
                ProcessZigguratActivityResponse("GetZigguratActivityInfoPoll", answer, updateCache: true);
                return answer.Status == None;
            case GuildError when answer.GuildError is { ErrorCode: GuildErrorCode.CallerNotInThisGuild or GuildErrorCode.CallerNotInAnyGuild }:
                // This isn't an error: the player has been removed from the guild meanwhile, or has changed to another one.
                GetPlayerGuild();
                return false;
            case GuildError:
                LogZigguratError(answer, nameof(GetZigguratActivityInfo));
                if (answer.GuildError is { ErrorCode: GuildErrorCode.ServerResponseNull })
                    ForceZigguratPoll();
                return false;
            case LoadPersistDataError:
                ServiceManager.LogError(answer.Status, "Failed to load Ziggurat Data", nameof(GetZigguratActivityInfo));
                ForceZigguratPoll();
                return false;
            default:
                UpdateZigguratData(answer.ZigguratActivityData, skipNullCheck: false);
                LogZigguratError(answer, nameof(GetZigguratActivityInfo));
                return false;
        }
    }

    private void OnZigguratGuildChanged()
    {
        ZigguratActivityData = null;
        GuildBossFightData = null;
        if (LocalGuildID is null)
            return;
        RestartZigguratPoll();
        ForceZigguratPoll();
    }

    /// <summary>Applies what a fight for the guild has changed, which is part of the answer to its result.</summary>
    private void OnAdditionalEncounterProcessor(ProcessEncounterResultsResponseMessage answer)
    {
        if (answer is ZigguratActivityResponseMessage ziggurat)
            ProcessZigguratActivityResponse(nameof(OnAdditionalEncounterProcessor), ziggurat, updateCache: false);
        else if (answer is GuildBossProcessEncounterResultsResponseMessage { GuildBossData: { } boss })
            GuildBossFightData = boss;
    }
}
