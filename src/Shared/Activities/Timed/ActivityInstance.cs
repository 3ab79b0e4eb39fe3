namespace MORV.Shared;

/// <summary>The stored data of one activity. Only the service changes it.</summary>
public interface IActivitySaveData
{
    int TID { get; }

    bool Active { get; }

    bool HasEndedBefore { get; }

    bool Completed { get; }

    /// <summary>Unix seconds.</summary>
    long EndTime { get; }

    int Progress { get; }

    int LastSeenProgress { get; }

    int LastRewardIndex { get; }

    CSRActivityOverrideState CSROverrideState { get; }
}

/// <summary>One activity of the player. If a developer has forced it on, it passes all tests.</summary>
public abstract class ActivityInstance(ActivityTemplate? template)
{
    /// <summary>How long after the end a purchase made in time is still accepted, because the game resends it until it gets an answer.</summary>
    private static readonly TimeSpan sm_grace = TimeSpan.FromMinutes(5);

    /// <summary>Null if the activity no longer exists in the content.</summary>
    public ActivityTemplate? Template { get; private set; } = template;

    public int TID { get; } = template?.TID ?? tid.NULL;

    /// <summary>Whether the player has looked at the activity since it started. Not saved.</summary>
    public bool AlertSeen { get; private set; }

    public abstract IActivitySaveData? SaveData { get; }

    public CSRActivityOverrideState CSROverrideState => SaveData?.CSROverrideState ?? CSRActivityOverrideState.None;
    [PublicAPI] public bool Completed => SaveData?.Completed == true;
    public int Progress => SaveData?.Progress ?? 0;
    public int LastSeenProgress => SaveData?.LastSeenProgress ?? 0;
    public int LastRewardIndex => SaveData?.LastRewardIndex ?? -1;
    public bool HasEndedBefore => SaveData?.HasEndedBefore == true;
    public DateTime EndTime => SaveData is null ? ActivityHelpers.EPOCH_START : ActivityHelpers.DateTimeFromUnixSeconds(SaveData.EndTime);
    public LocalizationText? LockedMessage => Template?.LockedMessage;

    public bool IsActive => CSROverrideState switch
    {
        CSRActivityOverrideState.ForceOn => true,
        CSRActivityOverrideState.ForceOff => false,
        _ => SaveData?.Active == true,
    };

    /// <summary>
    /// Whether the activity still sells and counts. <see cref="IsActive"/> isn't enough: it stays true until the game asks the service.
    /// </summary>
    public bool IsRunning(DateTime time) => IsActive && (IsForcedOn || time - sm_grace < EndTime);

    private bool IsForcedOn => CSROverrideState == CSRActivityOverrideState.ForceOn;

    public bool TestShowOnHudRequirements(EventParticipant participant) =>
        Template is not null && (IsForcedOn || Template.TestShowOnHudRequirements(participant));

    public bool TestStartRequirements(EventParticipant participant) =>
        Template is not null && (IsForcedOn || Template.TestStartRequirements(participant));

    public bool CanParticipate(ActivityState state, DateTime currentTime) =>
        Template is not null && (IsForcedOn || Template.CanParticipate(state, this, currentTime));

    public bool CouldParticipateIfActive(ActivityState state) =>
        Template is not null && (IsForcedOn || Template.CouldParticipateIfActive(state, this));

    /// <summary>Whether the activity should be running. If it already is, the end that the service has set counts, not the schedule.</summary>
    public bool IsInActiveTimeRange(DateTime time)
    {
        if (Template is null || CSROverrideState != CSRActivityOverrideState.None)
            return Template is not null && IsForcedOn;
        var end = IsActive ? EndTime : Template.GetEndTime(time);
        return time >= Template.GetStartTime(time) && end != ActivityHelpers.EPOCH_START && time < end;
    }

    [PublicAPI]
    public DateTime GetStartTime(DateTime time) => Template?.GetStartTime(time) ?? ActivityHelpers.EPOCH_START;

    public DateTime GetEndTime(DateTime time) => Template?.GetEndTime(time) ?? ActivityHelpers.EPOCH_START;

    public DateTime GetNextStartTime(DateTime time) => Template?.GetNextStartTime(time) ?? ActivityHelpers.EPOCH_START;

    public bool IsNextStartTimeAvailable(DateTime time) => GetNextStartTime(time) != ActivityHelpers.EPOCH_START;

    public bool IsTimeToReveal(DateTime time) => Template?.GetRevealTime() <= time;

    public bool HasUnclaimedRewards() => Template is not null && LastRewardIndex < Template.GetLevelIndexForProgress(Progress);

    public void RegisterEvents(ActivityState state) => Template?.RegisterEvents(state, this);

    public void UnregisterEvents(ActivityState state) => Template?.UnregisterEvents(state, this);

    [PublicAPI]
    public bool ShouldRegisterForEvents(ActivityState state) => Template?.ShouldRegisterForEvents(state, this) == true;

    public void OnActivityStarted(ActivityState state)
    {
        Template?.OnActivityStarted(state, this);
        AlertSeen = false;
    }

    public void OnProgressUpdated(ActivityState state) => Template?.OnProgressUpdated(state, this);

    public void OnActivityEnded(ActivityState state) => Template?.OnActivityEnded(state, this);

    public void SetAlertSeen(bool value) => AlertSeen = value;

    /// <summary>Reloads the template after the player's segments have changed, because its content may differ now.</summary>
    public void ReloadTemplate(ActivityState state) => Template = state.LoadTemplate(TID);
}

/// <summary>One activity of this game, with its record in the player's container.</summary>
public sealed class MORVActivityInstance(MORVActivityTemplate template, ActivitySaveDataContainer.ActivitySaveData saveData)
    : ActivityInstance(template)
{
    public override IActivitySaveData SaveData => saveData;

    public MORVActivityTemplate? MORVTemplate => Template as MORVActivityTemplate;
    public bool IntroSeen => saveData.IntroSeen;
    public int HUDIconTID => MORVTemplate?.HUDIconTID ?? tid.NULL;
}

public static class ActivityHelpers
{
    /// <summary>Stands for "no time".</summary>
    public static readonly DateTime EPOCH_START = DateTime.UnixEpoch;

    public static DateTime DateTimeFromUnixSeconds(double seconds) => EPOCH_START.AddSeconds(seconds);
}
