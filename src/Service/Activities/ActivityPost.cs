namespace MORV.Service;

/// <summary>Sends after the player what they have reached in a timed activity and never fetched, before that is forgotten.</summary>
internal static class ActivityPost
{
    public static PlayerChanges Watch(Call call, PlayerChanges changes)
    {
        changes.Events.RegisterEvent(typeof(ActivityForgetsProgressData), data => SendUnclaimed(call, ((ActivityForgetsProgressData)data).Activity));
        return changes;
    }

    private static void SendUnclaimed(Call call, ActivityInstance activity)
    {
        var left = activity.Template?.GetUnclaimedRewards(call.Session, activity).SelectMany(level => level.Rewards) ?? [];
        if (new SKUAmountAccumulator(call.Session, left).GetTotalsAsSKUAmount().ToList() is [_, ..] rewards)
            new Mailbox(call.Transaction, call.PlayerID).SendLeftByActivity(rewards);
    }
}
