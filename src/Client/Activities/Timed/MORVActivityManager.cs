using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>The game's activities: asks the service when one is about to begin or end.</summary>
[StartsWithGame]
public sealed partial class MORVActivityManager : ActivityManager, IAwaitedByLobby
{
    private const int SERVICE_POLLING_TIME = 2;

    /// <summary>Seconds to look ahead.</summary>
    private const double CHECK_FOR_ACTIVITY_UPDATES = 15;

    private const string POLL = "PollForActivityUpdates", POLL_ENDPOINT = "OnUpdateActivitiesPollComplete";

    static MORVActivityManager() => AppStatics.OnReset(() => OnPvPTournamentsHostUpdated = null);

    /// <summary>A tournament's host has something new to announce.</summary>
    public static event Action? OnPvPTournamentsHostUpdated;

    public static new MORVActivityManager Instance => (MORVActivityManager)ActivityManager.Instance;

    public override MORVClientActivityState ActivityState => Session.ActivityState;

    /// <summary>Where the award of spent currencies flies to; null: nobody waits for one.</summary>
    public SceneObject? TieredSpenderVFXAnchor { get; private set; }

    /// <summary>Leaves out what an activity has paid for the purchase itself.</summary>
    public static Predicate<SourcedModification> GetFilterPredicate() => IsNoSpenderReward;

    public void SetTieredSpenderVFXAnchor(SceneObject? anchor) => TieredSpenderVFXAnchor = anchor;

    public MORVActivityInstance? GetActiveMORVActivity(int activityTID) => GetActiveActivity<MORVActivityInstance>(activityTID);

    public void GetActiveActivities<TTemplate>(List<MORVActivityInstance> list) where TTemplate : ActivityTemplate =>
        GetActiveActivities<TTemplate, MORVActivityInstance>(list);

    /// <summary>The player has seen an activity's screen, which then no longer comes by itself.</summary>
    public void ActivityIntroSeen(int activityTID, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(ActivityIntroSeen), new ActivityIntroSeenRequest(activityTID), errorHandler);

    internal bool ShouldPollActivities()
    {
        if (!SaveDataManager.HasInstance || !SaveDataManager.Instance.IsReady)
            return false;
        if (!IsReady)
            return true;
        var (now, state) = (Session.UtcNow, ActivityState);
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
        // Also after a bad answer: nobody shall be kept at the title for want of events.
        IsReady = true;
        var isGood = PlayerDataManager.Instance.ApplyPollAnswer(POLL, POLL_ENDPOINT, response);
        if (isGood)
            CheckActiveActivities();
        return isGood;
    }
}
