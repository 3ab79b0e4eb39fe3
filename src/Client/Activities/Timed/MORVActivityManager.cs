using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Manages the game's activities. Polls the service when one is about to begin or end.</summary>
[StartsWithGame]
public sealed partial class MORVActivityManager : ActivityManager, IAwaitedByLobby
{
    private const int SERVICE_POLLING_TIME = 2;

    /// <summary>How many seconds before a change the polling begins.</summary>
    private const double CHECK_FOR_ACTIVITY_UPDATES = 15;

    private const string POLL = "PollForActivityUpdates", POLL_ENDPOINT = "OnUpdateActivitiesPollComplete";

    static MORVActivityManager() => AppStatics.OnReset(() => OnPvPTournamentsHostUpdated = null);

    /// <summary>Raised when a tournament's host has something new to announce.</summary>
    public static event Action? OnPvPTournamentsHostUpdated;

    public static new MORVActivityManager Instance => (MORVActivityManager)ActivityManager.Instance;

    public override MORVClientActivityState ActivityState => Session.ActivityState;

    /// <summary>Where the effect for a tiered spender's new points appears, or null.</summary>
    public SceneObject? TieredSpenderVFXAnchor { get; private set; }

    /// <summary>Returns a filter that leaves out what tiered spenders have paid.</summary>
    public static Predicate<SourcedModification> GetFilterPredicate() => IsNoSpenderReward;

    public void SetTieredSpenderVFXAnchor(SceneObject? anchor) => TieredSpenderVFXAnchor = anchor;

    public MORVActivityInstance? GetActiveMORVActivity(int activityTID) => GetActiveActivity<MORVActivityInstance>(activityTID);

    public void GetActiveActivities<TTemplate>(List<MORVActivityInstance> list) where TTemplate : ActivityTemplate =>
        GetActiveActivities<TTemplate, MORVActivityInstance>(list);

    /// <summary>Tells the service that the player has seen an activity's introduction, so that it no longer opens by itself.</summary>
    public void ActivityIntroSeen(int activityTID, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(ActivityIntroSeen), new ActivityIntroSeenRequest(activityTID), errorHandler);

    internal bool ShouldPollActivities()
    {
        if (!SaveDataManager.HasInstance || !SaveDataManager.Instance.IsReady)
            return false;
        if (!IsReady)
            return true;
        var now = Session.UtcNow;
        var state = ActivityState;
        var participant = state.GetEventParticipant();
        return state.Activities.Any(activity =>
            activity.IsInActiveTimeRange(now.AddSeconds(CHECK_FOR_ACTIVITY_UPDATES)) != ActiveActivities.Contains(activity)
                && activity.TestStartRequirements(participant) && activity.CanParticipate(state, now));
    }

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        PlayerDataManager.Instance.OnCachedDataCleared += Reset;
        PlayerDataManager.Instance.OnPollsStart += StartPoll;
        Session.OnActivitiesRefreshed += RaiseActivitiesUpdated;
        Session.OnTournamentHostsUpdated += () => OnPvPTournamentsHostUpdated?.Invoke();
        ActivityState.OnProgressUpdated += ShowProgress;
    }

    protected override void OnReset()
    {
        ClearQueuedUI();
        TieredSpenderVFXAnchor = null;
    }

    protected override void CheckForUIToShow(ActivityInstance activity) => (activity as MORVActivityInstance)?.CheckForUIToShow();

    protected override bool SendCGSRequestInternal(
        string api, string call, object data, Action<ServiceResponse?> responseHandler, bool blockPlayerInput) =>
        PlayerDataManager.Instance.SendCGSRequest(api, call, data, responseHandler, blockPlayerInput);

    protected override void ApplyModifications(string endpointName, InventoryModifyingResponseMessage? mods)
    {
        if (mods is not null)
            PlayerDataManager.Instance.UpdateCache(endpointName, mods);
    }

    protected override int ExtractGameError(ActivityResponse response) =>
        response is MORVActivityResponse { Status: not PlayerDataResponseStatus.None and var status } ? (int)status : ActivityError.INVALID_GAME_ERROR_CODE;

    private static bool IsNoSpenderReward(SourcedModification? mod) => mod is not null && mod.Source != AccountingHelpers.TIERED_SPENDER;

    private static void ShowProgress(ActivityInstance activity) => (activity as MORVActivityInstance)?.ShowProgress();

    private void StartPoll() => PlayerDataManager.Instance.StartPoll(
        new ServicePollingItem(SERVICE_POLLING_TIME, POLL, OnUpdateActivitiesPollComplete, ShouldPollActivities, triggerImmediately: true));

    private bool OnUpdateActivitiesPollComplete(object? request, object? response)
    {
        // Continue even if the request failed: missing events are no reason to keep the player at the title screen.
        IsReady = true;
        var isGood = PlayerDataManager.Instance.ApplyPollAnswer(POLL, POLL_ENDPOINT, response);
        if (isGood)
            CheckActiveActivities();
        return isGood;
    }
}
