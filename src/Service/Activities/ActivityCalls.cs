using static MORV.Shared.ActivityErrorCode;

namespace MORV.Service;

/// <summary>Grants the rewards that a player has earned in a timed activity, and records what they have seen of it.</summary>
[Api(ACTIVITY_API)]
internal sealed class ActivityCalls(Call call)
{
    /// <summary>Works even after the activity has ended, so that earned rewards aren't lost.</summary>
    public MORVClaimActivityRewardsResponse ClaimActivityRewards(ClaimActivityRewardsRequest asked)
    {
        var activity = Require(call, asked.ActivityTID);
        if (activity.Template is TwilightHallsActivityTemplate halls)
            TwilightHallsCalls.Leave(call, halls);
        if (activity.Template is LootLagoonActivityTemplate lagoon)
            LootLagoonCalls.Leave(call, lagoon);
        var shown = activity.LastSeenProgress;

        // The rewards may contain points of the same activity, which count at once and may complete another level.
        do
        {
            var reached = activity.Progress;
            var last = activity.Template!.GetLevelIndexForProgress(reached);
            foreach (var (level, rewards) in activity.Template.GetUnclaimedRewards(call.Session, activity).ToList())
                call.Changes.Grant(rewards, $"{AccountingHelpers.ACTIVITY_REWARD}_{level}");
            call.Changes.Apply(new ActivityModification_UpdateLastReward(activity.TID, reached, Math.Max(last, activity.LastRewardIndex)));
        }
        while (activity.LastSeenProgress < activity.Progress);
        return new(activity.TID, shown, activity.Progress);
    }

    public MORVActivityResponse ActivityIntroSeen(ActivityIntroSeenRequest asked)
    {
        call.Changes.Apply(new ActivityModification_ActivityIntroSeen(Require(call, asked.ActivityTID).TID));
        return new();
    }

    internal static void SetProgress(PlayerChanges changes, ActivityInstance activity, int progress)
    {
        var template = activity.Template!;
        var isComplete = template.GetLevelCount() > 0 && template.GetLevelIndexForProgress(progress) == template.GetLevelCount() - 1;
        changes.Apply(new ActivityModification_UpdateProgress(activity.TID, isComplete, progress));
    }

    internal static void AddProgress(PlayerChanges changes, ActivityInstance activity, int delta) =>
        SetProgress(changes, activity, Math.Max(int.CreateSaturating((long)activity.Progress + delta), 0));

    internal static ActivityInstance Require(Call call, int activityTID) =>
        call.Session.ActivityState.GetActivity(activityTID) is { Template: not null } activity ? activity : throw new Refusal(InvalidActivity);
}

/// <summary>Starts and ends activities on time.</summary>
[Polls]
internal sealed class ActivityPolls(Call call)
{
    public InventoryModifyingResponseMessage PollForActivityUpdates()
    {
        new ActivityUpdater(call.Changes).Update();
        return new();
    }
}
