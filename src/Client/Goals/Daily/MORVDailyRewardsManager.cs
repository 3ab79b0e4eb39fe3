using Platform.DailyRewards;
using Platform.PeriodicRewards;

namespace MORV.Client;

/// <summary>Checks every few minutes whether a daily reward is waiting, and keeps the player's position in the calendars.</summary>
[StartsWithGame(StartOrder.DailyRewards)]
public sealed class MORVDailyRewardsManager : DailyRewardsManager
{
    private const string POLL = "PollForCheckReward";

    /// <summary>Seconds between two polls.</summary>
    [FromLayout] private readonly float m_recheckTime = 300;

    [FromLayout] private readonly LocalizationText m_sendFailedText = new();
    [FromLayout] private readonly List<ErrorLocString> m_errorStrings = [];
    [FromLayout] private readonly int m_dailyLoginScheduleSetTID;

    private ServicePollingItem? m_pollForRewardsItem;
    private bool m_checkingForReward;

    static MORVDailyRewardsManager() => AppStatics.OnReset(() => OnRewardAvailable = null);

    /// <summary>Raised when a reward has become available.</summary>
    [PublicAPI] public static event Action? OnRewardAvailable;

    public static new MORVDailyRewardsManager? Instance => DailyRewardsManager.Instance as MORVDailyRewardsManager;

    /// <summary>
    /// The last valid answer to the question whether a reward is waiting. Null until the first answer after the player's data was loaded,
    /// or after a reward was claimed.
    /// </summary>
    public CheckRewardResponse? CheckResponse { get; private set; }

    /// <summary>The index of the day that comes next.</summary>
    public int RewardIndex { get; private set; }

    /// <summary>-1 if there is no calendar.</summary>
    public int ScheduleIndex { get; private set; }

    public bool RewardAvailable => CheckResponse?.m_hasRewards == true;

    [PublicAPI] public bool RewardResponseReceived => CheckResponse is not null;

    public int DailyLoginScheduleSetTID => m_dailyLoginScheduleSetTID;

    public RewardScheduleSet? DailyLoginScheduleSet => AssetCacher.Instance.CacheAsset<RewardScheduleSet>(m_dailyLoginScheduleSetTID);

    public RewardSchedule? CurrentDailyLoginSchedule => DailyLoginScheduleSet?.GetSchedule(ScheduleIndex);

    [StartsWithGame]
    public void Initialize()
    {
        SaveDataManager.OnPlayerDataLoaded += StartAnew;
        if (PollingManager.IsInitialized)
            RegisterPoll();
        else
            PollingManager.Instance.OnInitialized += RegisterPoll;
    }

    public override bool CheckReward(int setTID, Action<DailyRewardsErrorCode, CheckRewardResponse?>? onComplete) => SendCGSRequest(
        nameof(CheckReward), Form(new CheckRewardRequest { m_scheduleSetTID = setTID }), OnChecked(onComplete), blockPlayerInput: false);

    public void CheckForReward()
    {
        if (!m_checkingForReward)
            m_checkingForReward = CheckReward(m_dailyLoginScheduleSetTID, OnRewardChecked);
    }

    public void ClearRewardAvailable() => CheckResponse = null;

    public override ClaimRewardsResponse? ParseClaimResponse(ServiceClient.ServiceResponse? serviceResponse) =>
        ValidateResponse<MORVClaimRewardsResponse>(serviceResponse);

    public override void OnCSRCommandComplete() => StartAnew();

    /// <returns>Null if there is no text for that code.</returns>
    public LocalizationText? GetTextForError(DailyRewardsErrorCode code) => m_errorStrings.Find(error => error.Code == code)?.Text;

    /// <summary>Tells the player that the claim couldn't be sent.</summary>
    public void ShowClaimRewardSendFailedError(Action retry, Action cancel) => OfferRetry((DailyRewardsErrorCode)(-1), m_sendFailedText, retry, cancel);

    /// <summary>Tells the player that the claim failed. If there is no text for the code, cancels at once.</summary>
    public void ShowClaimRewardErrorMessage(DailyRewardsErrorCode code, Action retry, Action cancel) =>
        OfferRetry(code, GetTextForError(code), retry, cancel);

    protected override void OnRewardClaimed(ClaimRewardsResponse response)
    {
        if (response is not MORVClaimRewardsResponse claimed)
            return;
        ScheduleIndex = claimed.m_scheduleIndex;
        RewardIndex = claimed.m_rewardIndex;
        CheckForReward();
        PlayerDataManager.Instance.UpdateCache(nameof(ClaimRewards), claimed.ModificationsMessage);
    }

    protected override bool SendCGSRequest(
        string call, Dictionary<string, object?> form, Action<ServiceClient.ServiceResponse?> responseHandler) =>
        SendCGSRequest(call, form, responseHandler, blockPlayerInput: true);

    protected override void OnDeactivated()
    {
        SaveDataManager.OnPlayerDataLoaded -= StartAnew;
        if (GameManager.HasInstance && PollingManager.HasInstance)
            PollingManager.Instance.OnInitialized -= RegisterPoll;
    }

    private static MORVDailyRewardsManager? CreateSingleton() =>
        AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID("screens/Goals/DailyRewardsManager"))?.Get<MORVDailyRewardsManager>();

    private bool SendCGSRequest(
        string call, Dictionary<string, object?> form, Action<ServiceClient.ServiceResponse?> responseHandler, bool blockPlayerInput) =>
        !SystemDisabled && ServiceManager.Instance.SendCGSRequest(DAILY_REWARDS_API, call, form, envelope =>
        {
            // The changes of a claim are applied later, when the new position in the calendar is known.
            if (call != nameof(ClaimRewards) && !SystemDisabled)
                Apply(call, ValidateResponse<RewardsResponse>(envelope));
            responseHandler(envelope);
        }, blockPlayerInput);

    private void RegisterPoll()
    {
        PollingManager.Instance.OnInitialized -= RegisterPoll;
        if (m_pollForRewardsItem is not null)
            PollingManager.Instance.UnregisterPollingItem(m_pollForRewardsItem);
        m_pollForRewardsItem = new((int)m_recheckTime, POLL, OnPollAnswered, triggerImmediately: true)
        {
            RequestDataProvider = () => new CheckRewardRequest { m_scheduleSetTID = m_dailyLoginScheduleSetTID },
        };
        PollingManager.Instance.RegisterPollingItem(m_pollForRewardsItem);
    }

    /// <summary>Called when the player's data has been loaded, or a developer has changed it.</summary>
    private void StartAnew()
    {
        ClearRewardAvailable();
        RegisterPoll();
        if (UIManager.IsUsable)
        {
            UIManager.Instance.CloseUI(MORVUISettings.Instance.DailyRewards30DayUITID);
            UIManager.Instance.CloseUI(MORVUISettings.Instance.DailyRewardsNewPlayerUITID);
        }
        m_checkingForReward = false;
    }

    private bool OnPollAnswered(object? request, object? answer)
    {
        if (answer is not CheckRewardResponse { m_errorCode: DailyRewardsErrorCode.None } check)
            return false;
        Apply(POLL, check);
        ApplyCheck(check);
        return true;
    }

    private void OnRewardChecked(DailyRewardsErrorCode code, CheckRewardResponse? answer)
    {
        m_checkingForReward = false;
        if (answer is not null)
            ApplyCheck(answer);
    }

    private void ApplyCheck(CheckRewardResponse check)
    {
        var wasAvailable = RewardAvailable;
        CheckResponse = check;
        RewardIndex = check.m_rewardIndex;
        ScheduleIndex = check.m_scheduleIndex;
        if (RewardAvailable && !wasAvailable)
            OnRewardAvailable?.Invoke();
    }

    private static void Apply(string call, RewardsResponse? answer)
    {
        if (answer is IHasModifications { Modifications: { } changes })
            PlayerDataManager.Instance.UpdateCache(call, changes);
    }

    private static void OfferRetry(DailyRewardsErrorCode code, LocalizationText? text, Action retry, Action cancel)
    {
        ServiceManager.LogError(code, "", API, nameof(ClaimRewards));
        if (text.IsNullOrEmpty())
            cancel();
        else
            MessageBox.RetryCancel(text, retry, cancel, ServiceManager.WithCode(code));
    }

    /// <summary>What the player reads if a claim fails with that code.</summary>
    public sealed record ErrorLocString(DailyRewardsErrorCode Code, LocalizationText Text)
    {
        /// <summary>Reads the form used in layouts: the code and the text's key, separated by a blank.</summary>
        public static ErrorLocString? Parse(string text) =>
            text.Split(' ') is [var name, var key] && Enum.TryParse(name, out DailyRewardsErrorCode code) ? new(code, key) : null;
    }
}
