namespace MORV.Service;

/// <summary>The daily rewards of subscriptions.</summary>
[Polls]
internal sealed class SubscriptionPolls(Call call)
{
    /// <summary>No subscriptions are sold, so there is never anything to collect.</summary>
    public InventoryModifyingResponseMessage PollForSubscriptionDailyRewards(SubscriptionDailyRewardsMessage _) => call.Changes.Answer;
}
