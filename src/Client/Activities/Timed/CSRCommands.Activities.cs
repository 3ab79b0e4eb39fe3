namespace MORV.Client;

// Commands to start activities at any time, and to set the player's progress in them.
public sealed partial class CSRCommands
{
    private const string ACTIVITY = "Activity";

    private static MORVActivityManager Activities => MORVActivityManager.Instance;

    [CSRCommand(m_category = ACTIVITY, m_description = "Starts an activity")]
    private void StartActivity([CSRParameterTID(typeof(ActivityTemplate))] int activityTID) =>
        Activities.CSRStartActivity(activityTID, new CSRActivityNetworkErrorHandler(() => StartActivity(activityTID)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Stops an activity")]
    private void StopActivity([CSRParameterTID(typeof(ActivityTemplate))] int activityTID) =>
        Activities.CSRStopActivity(activityTID, new CSRActivityNetworkErrorHandler(() => StopActivity(activityTID)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Sets an activity back to its normal schedule after being CSR controlled")]
    private void ClearActivityOverrideState([CSRParameterTID(typeof(ActivityTemplate))] int activityTID) =>
        Activities.CSRClearOverrideState(activityTID, new CSRActivityNetworkErrorHandler(() => ClearActivityOverrideState(activityTID)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Resets an activity")]
    private void ResetActivity([CSRParameterTID(typeof(ActivityTemplate))] int activityTID) =>
        Activities.CSRResetActivity(activityTID, new CSRActivityNetworkErrorHandler(() => ResetActivity(activityTID)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Sets total progress of the activity")]
    private void SetActivityProgress([CSRParameterTID(typeof(ActivityTemplate))] int activityTID, int progress) => Activities.CSRSetActivityProgress(
        activityTID, progress, new CSRActivityNetworkErrorHandler(() => SetActivityProgress(activityTID, progress)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Adds progress to the current progress of the activity")]
    private void AddActivityProgress([CSRParameterTID(typeof(ActivityTemplate))] int activityTID, int delta) =>
        Activities.CSRAddActivityProgress(activityTID, delta, new CSRActivityNetworkErrorHandler(() => AddActivityProgress(activityTID, delta)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Sets progress of the activity to the specified level")]
    private void SetActivityLevel([CSRParameterTID(typeof(ActivityTemplate))] int activityTID, int levelIndex) => Activities.CSRSetActivityLevel(
        activityTID, levelIndex, new CSRActivityNetworkErrorHandler(() => SetActivityLevel(activityTID, levelIndex)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Sets progress of the activity to the beginning of the specified tier")]
    private void SetActivityTier([CSRParameterTID(typeof(ActivityTemplate))] int activityTID, int tierIndex) => Activities.CSRSetActivityTier(
        activityTID, tierIndex, new CSRActivityNetworkErrorHandler(() => SetActivityTier(activityTID, tierIndex)));

    [CSRCommand(m_category = ACTIVITY, m_description = "Lists active activities")]
    private void ListActiveActivities()
    {
        List<MORVActivityInstance> active = [];
        Activities.GetActiveActivities<ActivityTemplate>(active);
        active.ForEach(activity => CSR.SubSys.Status($"{activity.TID} : {activity.Template?.name}"));
    }

    /// <summary>Runs a command on the one activity of a kind. Does nothing if the player has none.</summary>
    private void UpdateActivity<T>(Action<int>? update) where T : ActivityTemplate
    {
        if (update is not null && Activities.GetActivity<T>() is { } activity)
            update(activity.TID);
    }

    private void StartActivityInternal<T>(Action<ActivityResponse>? onSuccess = null) where T : ActivityTemplate
    {
        var handler = new CSRActivityNetworkErrorHandler(() => StartActivityInternal<T>(onSuccess));
        UpdateActivity<T>(activityTID => Activities.CSRStartActivity(activityTID, handler, onSuccess));
    }

    private void StopActivityInternal<T>() where T : ActivityTemplate => UpdateActivity<T>(StopActivity);
}
