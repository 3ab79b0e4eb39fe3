using static MORV.Shared.CSRActivityOverrideState;

namespace MORV.Service;

/// <summary>Lets developers start any activity, and set their progress in it.</summary>
[Api(ACTIVITY_API, Developer = true)]
internal sealed class ActivityConsoleCalls(Call call)
{
    private ActivityUpdater Updater => field ??= new(call.Changes);

    public MORVActivityResponse CSRStartActivity(CSRStartActivityRequest asked)
    {
        var activity = ActivityCalls.Require(call, asked.ActivityTID);
        Updater.StartNow(activity);

        // Today's attempts were granted without those that this activity adds.
        if (activity.Template is ExtraDungeonAttemptsActivityTemplate or ExtraHeroArenaAttemptsActivityTemplate or ExtraBossBattleAttemptsActivityTemplate)
            new DungeonAttempts(call.Changes).Refill();
        return Force(activity, ForceOn);
    }

    public MORVActivityResponse CSRStopActivity(CSRStopActivityRequest asked)
    {
        var activity = ActivityCalls.Require(call, asked.ActivityTID);
        call.Changes.Apply(new ActivityModification_EndActivity(activity.TID));
        return Force(activity, ForceOff);
    }

    public MORVActivityResponse CSRClearOverrideState(CSRClearOverrideStateRequest asked) =>
        Force(ActivityCalls.Require(call, asked.ActivityTID), None);

    public MORVActivityResponse CSRResetActivity(CSRResetActivityRequest asked)
    {
        var activity = ActivityCalls.Require(call, asked.ActivityTID);
        if (activity.SaveData!.Active)
            Updater.Start(activity, activity.EndTime);
        else
            SetProgress(activity, 0);
        call.Changes.Apply(new ActivityModification_UpdateLastReward(activity.TID, 0, -1));
        return new();
    }

    public MORVActivityResponse CSRSetActivityProgress(CSRSetActivityProgressRequest asked) =>
        SetProgress(ActivityCalls.Require(call, asked.ActivityTID), asked.Progress);

    public MORVActivityResponse CSRAddActivityProgress(CSRAddActivityProgressRequest asked)
    {
        var activity = ActivityCalls.Require(call, asked.ActivityTID);
        ActivityCalls.AddProgress(call.Changes, activity, asked.Delta);
        return new();
    }

    public MORVActivityResponse CSRSetActivityLevel(CSRSetActivityLevelRequest asked)
    {
        var activity = ActivityCalls.Require(call, asked.ActivityTID);
        return SetProgress(activity, activity.Template!.GetProgressForLevel(asked.LevelIndex));
    }

    public MORVActivityResponse CSRSetActivityTier(CSRSetActivityTierRequest asked)
    {
        var activity = ActivityCalls.Require(call, asked.ActivityTID);
        return SetProgress(activity, activity.Template!.GetProgressForTier(asked.TierIndex));
    }

    private MORVActivityResponse Force(ActivityInstance activity, CSRActivityOverrideState state)
    {
        call.Changes.Apply(new ActivityModification_SetCSROverrideState(activity.TID, state));
        Updater.Update();
        return new();
    }

    private MORVActivityResponse SetProgress(ActivityInstance activity, int progress)
    {
        ActivityCalls.SetProgress(call.Changes, activity, Math.Max(progress, 0));
        return new();
    }
}
