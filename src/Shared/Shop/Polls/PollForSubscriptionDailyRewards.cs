namespace MORV.Shared;

/// <summary>Requests today's rewards of the player's subscriptions.</summary>
[Tagged]
public sealed class SubscriptionDailyRewardsMessage
{
    /// <summary>Ignored by the service, which uses the logged-in player.</summary>
    public string PlayerHandle { get; set; } = "";
}
