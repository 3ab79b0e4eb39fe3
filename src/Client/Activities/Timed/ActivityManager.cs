using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Knows which activities run now, and asks the service about them.</summary>
public abstract class ActivityManager : MonoSingleton<ActivityManager>
{
    protected static readonly LogSubSystem sm_log = LogSubSystem.Create("ActivitiesManager", LogLevel.DebugHigh);

    private readonly List<ActivityInstance> m_activeActivities = [];

    static ActivityManager() => AppStatics.OnReset(() => OnActivitiesUpdated = null);

    /// <summary>One began or ended, an answer has changed some, or the player has looked at one.</summary>
    public static event Action? OnActivitiesUpdated;

    /// <summary>Since the last full load the service has said which activities run.</summary>
    public bool IsReady { get; protected set; }

    public abstract ClientActivityState ActivityState { get; }

    /// <summary>In the order of <see cref="ActivityState"/>.</summary>
    protected IReadOnlyList<ActivityInstance> ActiveActivities => m_activeActivities;

    /// <summary>Whether it runs or not.</summary>
    public ActivityInstance? GetActivity(int activityTID) => ActivityState.GetActivity(activityTID);

    /// <inheritdoc cref="GetActivity(int)"/>
    public ActivityInstance? GetActivity<TTemplate>() where TTemplate : ActivityTemplate => ActivityState.GetActivity<TTemplate>();

    /// <summary>Null also if it is another kind of instance.</summary>
    public TInstance? GetActivity<TInstance>(int activityTID) where TInstance : ActivityInstance => GetActivity(activityTID) as TInstance;

    public ActivityInstance? GetActiveActivity(int activityTID) => m_activeActivities.Find(activity => activity.TID == activityTID);

    public ActivityInstance? GetActiveActivity<TTemplate>() where TTemplate : ActivityTemplate =>
        m_activeActivities.Find(activity => activity.Template is TTemplate);

    /// <inheritdoc cref="GetActivity{TInstance}(int)"/>
    public TInstance? GetActiveActivity<TInstance>(int activityTID) where TInstance : ActivityInstance =>
        GetActiveActivity(activityTID) as TInstance;

    /// <inheritdoc cref="GetActivity{TInstance}(int)"/>
    public TInstance? GetActiveActivity<TTemplate, TInstance>() where TTemplate : ActivityTemplate where TInstance : ActivityInstance =>
        GetActiveActivity<TTemplate>() as TInstance;

    public TTemplate? GetActiveActivityTemplate<TTemplate>() where TTemplate : ActivityTemplate =>
        GetActiveActivity<TTemplate>()?.Template as TTemplate;

    public void GetActiveActivities<TTemplate, TInstance>(List<TInstance> list) where TTemplate : ActivityTemplate where TInstance : ActivityInstance
    {
        list.Clear();
        list.AddRange(m_activeActivities.OfType<TInstance>().Where(activity => activity.Template is TTemplate));
    }

    public void SetActivityAlertSeen(int activityTID, bool value)
    {
        if (GetActivity(activityTID) is not { } activity || activity.AlertSeen == value)
            return;
        activity.SetAlertSeen(value);
        OnActivitiesUpdated?.Invoke();
    }

    /// <summary>Looks again which ones run. One that has just begun may want to show its screen.</summary>
    public void CheckActiveActivities()
    {
        var (state, previous) = (ActivityState, m_activeActivities.ToList());
        m_activeActivities.Clear();
        m_activeActivities.AddRange(state.Activities.Where(activity => activity.IsActive));
        var (begun, ended) = (m_activeActivities.Except(previous).ToList(), previous.Except(m_activeActivities).ToList());
        foreach (var activity in begun)
        {
            activity.RegisterEvents(state);
            CheckForUIToShow(activity);
        }
        ended.ForEach(activity => activity.UnregisterEvents(state));
        if (begun.Count > 0 || ended.Count > 0)
            OnActivitiesUpdated?.Invoke();
    }

    /// <summary>The player's data is about to be loaded anew.</summary>
    public void Reset()
    {
        IsReady = false;
        m_activeActivities.ForEach(activity => activity.UnregisterEvents(ActivityState));
        m_activeActivities.Clear();
        OnReset();
    }

    /// <summary>Pays what the player has reached in an activity.</summary>
    /// <param name="completeCallback">Gets three nulls after any error.</param>
    public void ClaimRewards(
        int activityTID, ActivityNetworkErrorHandler errorHandler,
        Action<ActivityInstance?, ClaimActivityRewardsResponse?, InventoryModifyingResponseMessage?>? completeCallback)
    {
        Ask<ClaimActivityRewardsResponse>(
            "ClaimActivityRewards", new ClaimActivityRewardsRequest(activityTID), errorHandler,
            answer => completeCallback?.Invoke(GetActivity(answer.ActivityTID), answer, answer.ModificationMessage),
            () => completeCallback?.Invoke(null, null, null), nameof(ClaimRewards));
    }

    // For the developer.

    public void CSRStartActivity(int activityTID, ActivityNetworkErrorHandler errorHandler, Action<ActivityResponse>? onSuccess = null) =>
        Ask(nameof(CSRStartActivity), new CSRStartActivityRequest(activityTID), errorHandler, onSuccess);

    public void CSRStopActivity(int activityTID, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRStopActivity), new CSRStopActivityRequest(activityTID), errorHandler);

    public void CSRClearOverrideState(int activityTID, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRClearOverrideState), new CSRClearOverrideStateRequest(activityTID), errorHandler);

    public void CSRResetActivity(int activityTID, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRResetActivity), new CSRResetActivityRequest(activityTID), errorHandler);

    public void CSRSetActivityProgress(int activityTID, int progress, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRSetActivityProgress), new CSRSetActivityProgressRequest(activityTID, progress), errorHandler);

    public void CSRAddActivityProgress(int activityTID, int delta, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRAddActivityProgress), new CSRAddActivityProgressRequest(activityTID, delta), errorHandler);

    public void CSRSetActivityLevel(int activityTID, int levelIndex, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRSetActivityLevel), new CSRSetActivityLevelRequest(activityTID, levelIndex), errorHandler);

    public void CSRSetActivityTier(int activityTID, int tierIndex, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRSetActivityTier), new CSRSetActivityTierRequest(activityTID, tierIndex), errorHandler);

    protected static void RaiseActivitiesUpdated() => OnActivitiesUpdated?.Invoke();

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        SegmentationManager.OnSegmentsChanged += OnSegmentsChanged;
    }

    protected override void OnDestroyed()
    {
        SegmentationManager.OnSegmentsChanged -= OnSegmentsChanged;
        base.OnDestroyed();
    }

    /// <summary>The road of every call: applies the answer, looks which activities run now, and then tells the caller.</summary>
    /// <param name="onFailure">Called after the error handler.</param>
    /// <param name="endPointName">Null: the name of the call.</param>
    protected void Ask<T>(
        string call, object request, ActivityNetworkErrorHandler errorHandler, Action<T>? onSuccess = null, Action? onFailure = null,
        string? endPointName = null) where T : ActivityResponse
    {
        errorHandler.EndPointName = endPointName ?? call;
        if (!SendCGSRequestInternal(ACTIVITY_API, call, request, OnAnswer, blockPlayerInput: true))
            Fail(new(ActivityErrorCode.SendError));

        void OnAnswer(ServiceResponse? response)
        {
            var error = ExtractActivityResponse<T>(response, out var answer);
            if (error.ActivityErrorCode != ActivityErrorCode.None)
            {
                Fail(error);
                return;
            }
            ApplyModifications(errorHandler.EndPointName, answer!.ModificationMessage);
            CheckActiveActivities();
            onSuccess?.Invoke(answer);
        }

        void Fail(ActivityError error)
        {
            errorHandler.NetworkError(error);
            onFailure?.Invoke();
        }
    }

    /// <summary>Lets the game clear what else it remembers of the player.</summary>
    protected abstract void OnReset();

    protected abstract void CheckForUIToShow(ActivityInstance activity);

    /// <returns>False: it is refused, and the handler isn't called.</returns>
    protected abstract bool SendCGSRequestInternal(
        string api, string call, object data, Action<ServiceResponse?> responseHandler, bool blockPlayerInput);

    protected abstract void ApplyModifications(string endpointName, InventoryModifyingResponseMessage? mods);

    /// <summary>The game's own status in an answer; -1: it has none.</summary>
    protected abstract int ExtractGameError(ActivityResponse response);

    private ActivityError ExtractActivityResponse<T>(ServiceResponse? response, out T? answer) where T : ActivityResponse
    {
        answer = null;
        if (response is null)
            return new(ActivityErrorCode.ServerResponseNull);
        answer = response.Validate<ActivityResponse>() as T;
        if (answer is null)
            return new(ActivityErrorCode.ServerResponseCorrupt);
        return answer.ErrorCode == ActivityErrorCode.GameError ? new(answer.ErrorCode, ExtractGameError(answer)) : new(answer.ErrorCode);
    }

    private void OnSegmentsChanged()
    {
        foreach (var activity in ActivityState.Activities)
            activity.ReloadTemplate(ActivityState);
    }
}
