namespace Platform.DailyRewards;

/// <summary>Communicates with the service for daily rewards. If the service says that it is disabled, sends nothing for a while.</summary>
public abstract class DailyRewardsManager : MonoSingleton<DailyRewardsManager>
{
    public const string API = $"{DAILY_REWARDS_API}/";

    private const float DISABLED_TIMEOUT = 300;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(DailyRewardsManager));

    /// <summary>Null if the service has never said that it is disabled.</summary>
    private static TimerAbsolute? sm_disabledTimer;

    static DailyRewardsManager() => AppStatics.OnReset(() =>
    {
        sm_disabledTimer = null;
        OnSystemDisabled = null;
    });

    [PublicAPI] public static event Action? OnSystemDisabled;

    public static bool SystemDisabled => sm_disabledTimer?.CheckRunning() == true;

    // Each of these returns false if nothing was sent. The callback isn't called then.

    /// <param name="onComplete">The answer is null unless the code is None.</param>
    public virtual bool CheckReward(int setTID, Action<DailyRewardsErrorCode, CheckRewardResponse?>? onComplete) =>
        SendCGSRequest(nameof(CheckReward), Form(new CheckRewardRequest { m_scheduleSetTID = setTID }), OnChecked(onComplete));

    public bool ClaimRewards(int setTID, Action<DailyRewardsErrorCode, ClaimRewardsResponse?>? onComplete) => SendCGSRequest(
        nameof(ClaimRewards), Form(new ClaimRewardRequest { m_scheduleSetTID = setTID }), envelope =>
        {
            var code = GetErrorCode(envelope);
            var answer = code == DailyRewardsErrorCode.None ? ParseClaimResponse(envelope) : null;
            if (answer is null)
            {
                onComplete?.Invoke(OrMissing(code), null);
                return;
            }
            OnRewardClaimed(answer);
            LoginAnalytics.LogEvent("DAILY_REWARD_COLLECT_V2", answer.m_scheduleSetTID, answer.m_scheduleIndex, answer.m_rewardIndex);
            onComplete?.Invoke(code, answer);
        });

    /// <summary>For developers only.</summary>
    public bool ResetSchedule(int setTID, Action<DailyRewardsErrorCode>? onComplete) => SendCGSRequest(
        nameof(ResetSchedule), Form(new ResetScheduleRequest { m_scheduleSetTID = setTID }), envelope =>
        {
            var code = GetErrorCode(envelope);
            onComplete?.Invoke(code == DailyRewardsErrorCode.None && ValidateResponse<RewardsResponse>(envelope) is null ? OrMissing(code) : code);
        });

    public bool CSRSetScheduleLocation(int setTID, int scheduleIndex, int rewardIndex, Action<DailyRewardsErrorCode>? onComplete) =>
        SendCGSRequest(nameof(CSRSetScheduleLocation), Form(new CSRSetScheduleLocationRequest
        {
            m_scheduleSetTID = setTID,
            m_scheduleIndex = scheduleIndex,
            m_rewardIndex = rewardIndex,
        }), envelope => onComplete?.Invoke(GetErrorCode(envelope)));

    public bool CSRSetScheduleLastRewardTime(int setTID, DateTime time, Action<DailyRewardsErrorCode>? onComplete) =>
        SendCGSRequest(nameof(CSRSetScheduleLastRewardTime),
            Form(new CSRSetScheduleLastRewardTimeRequest { m_scheduleSetTID = setTID, m_lastRewardTime = time }),
            envelope => onComplete?.Invoke(GetErrorCode(envelope)));

    public virtual ClaimRewardsResponse? ParseClaimResponse(ServiceClient.ServiceResponse? serviceResponse) =>
        ValidateResponse<ClaimRewardsResponse>(serviceResponse);

    /// <summary>Called by the console when one of the developers' calls has succeeded.</summary>
    public virtual void OnCSRCommandComplete()
    {
    }

    protected static Dictionary<string, object?> Form(object message) => new() { [ServiceRoutes.MESSAGE_FIELD] = message };

    /// <returns>Null if the response contains no such answer.</returns>
    protected static T? ValidateResponse<T>(ServiceClient.ServiceResponse? response) where T : RewardsResponse =>
        response.Validate<RewardsResponse>() as T;

    protected static DailyRewardsErrorCode GetErrorCode(ServiceClient.ServiceResponse? response)
    {
        if (SystemDisabled)
            return DailyRewardsErrorCode.SystemDisabled;
        if (response is null)
            return DailyRewardsErrorCode.ServerResponseNull;

        var code = response.StatusCode == WebResponseCodes.INVALID_SERVICE
            ? DailyRewardsErrorCode.SystemDisabled
            : ValidateResponse<RewardsResponse>(response)?.m_errorCode ?? DailyRewardsErrorCode.ServerResponseCorrupt;
        if (code == DailyRewardsErrorCode.SystemDisabled)
            DisableSystem();
        return code;
    }

    protected static Action<ServiceClient.ServiceResponse?> OnChecked(Action<DailyRewardsErrorCode, CheckRewardResponse?>? onComplete) => envelope =>
    {
        var code = GetErrorCode(envelope);
        var answer = code == DailyRewardsErrorCode.None ? ValidateResponse<CheckRewardResponse>(envelope) : null;
        onComplete?.Invoke(answer is null ? OrMissing(code) : code, answer);
    };

    protected virtual void OnRewardClaimed(ClaimRewardsResponse response)
    {
    }

    /// <summary>Sends a call directly to the service, bypassing the queue of the game's calls.</summary>
    protected virtual bool SendCGSRequest(
        string call, Dictionary<string, object?> form, Action<ServiceClient.ServiceResponse?> responseHandler) =>
        !SystemDisabled && ServiceClient.Request(API + call, form, responseHandler);

    private static DailyRewardsErrorCode OrMissing(DailyRewardsErrorCode code) =>
        code == DailyRewardsErrorCode.None ? DailyRewardsErrorCode.ServerResponseNull : code;

    private static void DisableSystem()
    {
        sm_log.Status($"The daily rewards are switched off; the next request follows in {DISABLED_TIMEOUT} s");
        (sm_disabledTimer ??= new(DISABLED_TIMEOUT)).Reset(DISABLED_TIMEOUT);
        OnSystemDisabled?.Invoke();
    }
}
