namespace MORV.Client;

// Rewards from video ads and subscriptions. Those from videos are only added to their counters when a screen lets them fly there.
public sealed partial class PlayerDataManager
{
    private const int SUBSCRIPTION_POLLING_TIME = 300;
    private const string SUBSCRIPTION_POLL = "PollForSubscriptionDailyRewards";

    public void VideoAdRestoreCurrency(
        int currencyTID, string sessionID, bool wasSuccess, Action<InventoryModifyingResponseMessage>? onSuccess,
        NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(VideoAdRestoreCurrency),
            new VideoAdRestoreCurrencyRequestMessage(currencyTID, sessionID, wasSuccess), errorHandler, onSuccess,
            queueCurrencyTravel: true);

    public void VideoAdCombatRewards(
        int dungeonTID, string sessionID, bool wasSuccess, Action<InventoryModifyingResponseMessage>? onSuccess,
        NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(VideoAdCombatRewards),
            new VideoAdCombatRewardsRequestMessage(dungeonTID, sessionID, wasSuccess), errorHandler, onSuccess,
            queueCurrencyTravel: true);

    public void StartSubscriptionDailyRewardsPoll() => StartApplyingPoll(
        SUBSCRIPTION_POLLING_TIME, SUBSCRIPTION_POLL, "SubscriptionDailyRewardsPolling", data: SubscriptionDailyRewardsDataProvider);

    [PublicAPI]
    public void StopSubscriptionDailyRewardsPoll() => StopPoll(SUBSCRIPTION_POLL);

    public void RestartSubscriptionDailyRewardsPoll() => StartSubscriptionDailyRewardsPoll();

    public static SubscriptionDailyRewardsMessage SubscriptionDailyRewardsDataProvider() =>
        new() { PlayerHandle = Social.LocalUser?.PlayerHandle?.ID ?? "" };

    [StartsWithGame]
    private void AddSubscriptionDailyRewardsPoll() => OnPollsStart += RestartSubscriptionDailyRewardsPoll;
}
