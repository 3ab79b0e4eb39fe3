using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Knows which activities are active, and sends the service calls about them.</summary>
public abstract class ActivityManager : MonoSingleton<ActivityManager>
{
    protected static readonly LogSubSystem sm_log = LogSubSystem.Create("ActivitiesManager", LogLevel.DebugHigh);

    private readonly List<ActivityInstance> m_activeActivities = [];

    static ActivityManager() => AppStatics.OnReset(() => OnActivitiesUpdated = null);

    /// <summary>Raised when an activity has begun or ended, an answer has changed some of them, or the player has looked at one.</summary>
    public static event Action? OnActivitiesUpdated;

    /// <summary>Whether the service was asked for the active activities since the player's data was last loaded.</summary>
    public bool IsReady { get; protected set; }

    public abstract ClientActivityState ActivityState { get; }

    /// <summary>The active activities, in the order of <see cref="ActivityState"/>.</summary>
    protected IReadOnlyList<ActivityInstance> ActiveActivities => m_activeActivities;

    /// <summary>Returns an activity, whether it's active or not.</summary>
    public ActivityInstance? GetActivity(int activityTID) => ActivityState.GetActivity(activityTID);

    /// <inheritdoc cref="GetActivity(int)"/>
    public ActivityInstance? GetActivity<TTemplate>() where TTemplate : ActivityTemplate => ActivityState.GetActivity<TTemplate>();

    /// <summary>Returns null if there is no such activity, or if it's of another type.</summary>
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

    [PublicAPI]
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

    /// <summary>Updates which activities are active. Those that have just begun may open their screen.</summary>
    public void CheckActiveActivities()
    {
        var state = ActivityState;
        var previous = m_activeActivities.ToList();
        m_activeActivities.Clear();
        m_activeActivities.AddRange(state.Activities.Where(activity => activity.IsActive));
        var begun = m_activeActivities.Except(previous).ToList();
        var ended = previous.Except(m_activeActivities).ToList();
        foreach (var activity in begun)
        {
            activity.RegisterEvents(state);
            CheckForUIToShow(activity);
        }
        ended.ForEach(activity => activity.UnregisterEvents(state));
        if (begun.Count > 0 || ended.Count > 0)
            OnActivitiesUpdated?.Invoke();
    }

    /// <summary>Forgets everything, because the player's data is about to be reloaded.</summary>
    public void Reset()
    {
        IsReady = false;
        m_activeActivities.ForEach(activity => activity.UnregisterEvents(ActivityState));
        m_activeActivities.Clear();
        OnReset();
    }

    /// <summary>Claims the rewards that the player has reached in an activity.</summary>
    /// <param name="completeCallback">All its values are null after any error.</param>
    public void ClaimRewards(
        int activityTID, ActivityNetworkErrorHandler errorHandler,
        Action<ActivityInstance?, ClaimActivityRewardsResponse?, InventoryModifyingResponseMessage?>? completeCallback)
    {
        Ask<ClaimActivityRewardsResponse>(
            "ClaimActivityRewards", new ClaimActivityRewardsRequest(activityTID), errorHandler,
            answer => completeCallback?.Invoke(GetActivity(answer.ActivityTID), answer, answer.ModificationMessage),
            () => completeCallback?.Invoke(null, null, null), nameof(ClaimRewards));
    }

    // For developers only.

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

    public void OnSegmentsChanged()
    {
        foreach (var activity in ActivityState.Activities)
            activity.ReloadTemplate(ActivityState);
    }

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

    /// <summary>Sends a service call. The answer is applied and the active activities are updated before the caller is notified.</summary>
    /// <param name="onFailure">Called after the error handler.</param>
    /// <param name="endPointName">The name for error messages; null for the name of the call.</param>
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

    /// <summary>Clears everything else that a derived class remembers about the player.</summary>
    protected abstract void OnReset();

    protected abstract void CheckForUIToShow(ActivityInstance activity);

    /// <returns>False if the request was refused. Then the handler isn't called.</returns>
    protected abstract bool SendCGSRequestInternal(
        string api, string call, object data, Action<ServiceResponse?> responseHandler, bool blockPlayerInput);

    protected abstract void ApplyModifications(string endpointName, InventoryModifyingResponseMessage? mods);

    /// <summary>Returns the game's own status in an answer, or -1 if there is none.</summary>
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
}
