using static MORV.Shared.ActivitySaveDataContainer;

namespace MORV.Shared;

/// <summary>One change of the player's timed activities.</summary>
[Tagged]
public abstract record ActivityModification(int ActivityTID)
{
    public virtual bool IsValid => ActivityTID != 0;

    public abstract void ApplyModification(ActivitySaveDataContainer activities);
}

/// <summary>What one answer does to the timed activities.</summary>
public sealed class ActivityModifications(params IEnumerable<ActivityModification> modifications)
{
    private readonly List<ActivityModification> m_modifications = [.. modifications];

    public ActivityModifications() : this([]) { }

    public IReadOnlyList<ActivityModification> Modifications => m_modifications;

    public void Apply(ActivitySaveDataContainer activities)
    {
        foreach (var mod in m_modifications.Where(mod => mod?.IsValid == true))
            mod.ApplyModification(activities);
    }
}

/// <summary>The player learns of an activity. It isn't running yet.</summary>
public sealed record ActivityModification_NewActivityData(int ActivityTID) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities)
    {
        if (activities.GetActivityData(ActivityTID) is null)
            activities.m_activitySaveData.Add(new() { m_tid = ActivityTID });
    }
}

/// <summary>A change of an activity's own record. Without one, nothing changes.</summary>
public abstract record ActivityModification_Record(int ActivityTID) : ActivityModification(ActivityTID)
{
    public sealed override void ApplyModification(ActivitySaveDataContainer activities)
    {
        if (activities.GetActivityData(ActivityTID) is { } record)
            Change(record);
    }

    protected abstract void Change(ActivitySaveData record);
}

public sealed record ActivityModification_StartActivity(int ActivityTID, long EndTime) : ActivityModification_Record(ActivityTID)
{
    protected override void Change(ActivitySaveData record)
    {
        record.ResetProgress();
        record.SetActivityFlag(ActivityFlags.Active, true);
        record.SetActivityFlag(ActivityFlags.IntroSeen, false);
        record.m_endTime = EndTime;
    }
}

public sealed record ActivityModification_EndActivity(int ActivityTID) : ActivityModification_Record(ActivityTID)
{
    protected override void Change(ActivitySaveData record)
    {
        if (record.m_flags.HasFlag(ActivityFlags.Active))
            record.SetActivityFlag(ActivityFlags.HasEnded, true);
        record.SetActivityFlag(ActivityFlags.Active, false);
    }
}

public sealed record ActivityModification_UpdateProgress(int ActivityTID, bool Completed, int Progress)
    : ActivityModification_Record(ActivityTID)
{
    protected override void Change(ActivitySaveData record)
    {
        record.m_progress = Progress;
        record.SetActivityFlag(ActivityFlags.Completed, Completed);
    }
}

public sealed record ActivityModification_UpdateLastReward(int ActivityTID, int LastSeenProgress, int LastRewardIndex)
    : ActivityModification_Record(ActivityTID)
{
    protected override void Change(ActivitySaveData record) =>
        (record.m_lastSeenProgress, record.m_lastRewardIndex) = (LastSeenProgress, LastRewardIndex);
}

public sealed record ActivityModification_SetCSROverrideState(int ActivityTID, CSRActivityOverrideState OverrideState)
    : ActivityModification_Record(ActivityTID)
{
    protected override void Change(ActivitySaveData record) => record.m_csrOverrideState = OverrideState;
}

public sealed record ActivityModification_ActivityIntroSeen(int ActivityTID) : ActivityModification_Record(ActivityTID)
{
    protected override void Change(ActivitySaveData record) => record.SetActivityFlag(ActivityFlags.IntroSeen, true);
}
