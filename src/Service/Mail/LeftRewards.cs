using Platform.Goals;

namespace MORV.Service;

/// <summary>Sends after the player what they have won in an activity, a round of goals or the tower and never fetched, before that is forgotten.</summary>
internal static class LeftRewards
{
    public static PlayerChanges Watch(Call call, PlayerChanges changes)
    {
        changes.Events.RegisterEvent(typeof(ActivityForgetsProgressData), data =>
        {
            var activity = ((ActivityForgetsProgressData)data).Activity;
            Send(call, activity.Template?.GetUnclaimedRewards(call.Session, activity).SelectMany(level => level.Rewards) ?? []);
        });
        changes.Events.RegisterEvent(typeof(GoalsForgetRewardsData), data => Send(call, ((GoalsForgetRewardsData)data).Rewards));
        return changes;
    }

    public static void Send(Call call, IEnumerable<SKUAmount> left)
    {
        if (new SKUAmountAccumulator(call.Session, left).GetTotalsAsSKUAmount() is [_, ..] rewards)
            new Mailbox(call.Transaction, call.PlayerID).SendLeftBehind(rewards);
    }
}
