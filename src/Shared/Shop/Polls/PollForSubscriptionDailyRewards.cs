namespace MORV.Shared;

/// <summary>Asks for what the player's subscriptions give today.</summary>
[Tagged]
public sealed class SubscriptionDailyRewardsMessage
{
    /// <summary>Only a claim: the service goes by the login.</summary>
    public string PlayerHandle { get; set; } = "";
}
