namespace MORV.Client;

// Activities out of turn.
public sealed partial class CSRCommands
{
    private const string ACTIVITY = "Activity";

    [CSRCommand(m_category = ACTIVITY, m_description = "Starts an activity")]
    private void StartActivity([CSRParameterTID(typeof(ActivityTemplate))] int activityTID) => MORVActivityManager.Instance.CSRStartActivity(
        activityTID, new CSRActivityNetworkErrorHandler(() => StartActivity(activityTID)) { EndPointName = "CSRStartActivity" });

    [CSRCommand(m_category = ACTIVITY, m_description = "Stops an activity")]
    private void StopActivity([CSRParameterTID(typeof(ActivityTemplate))] int activityTID) => MORVActivityManager.Instance.CSRStopActivity(
        activityTID, new CSRActivityNetworkErrorHandler(() => StopActivity(activityTID)) { EndPointName = "CSRStopActivity" });

    /// <summary>For commands that concern the one activity of a kind. Nothing happens where the player has none.</summary>
    private void UpdateActivity<T>(Action<int>? update) where T : ActivityTemplate
    {
        if (update is not null && MORVActivityManager.Instance.GetActivity<T>() is { } activity)
            update(activity.TID);
    }

    private void StartActivityInternal<T>(Action<ActivityResponse>? onSuccess = null) where T : ActivityTemplate
    {
        var handler = new CSRActivityNetworkErrorHandler(() => StartActivityInternal<T>(onSuccess)) { EndPointName = "CSRStartActivity" };
        UpdateActivity<T>(activityTID => MORVActivityManager.Instance.CSRStartActivity(activityTID, handler, onSuccess));
    }

    private void StopActivityInternal<T>() where T : ActivityTemplate => UpdateActivity<T>(StopActivity);
}
