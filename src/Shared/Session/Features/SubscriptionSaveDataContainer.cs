namespace MORV.Shared;

/// <summary>The subscriptions that an answer may report. None are sold, so it holds nothing.</summary>
public sealed class SubscriptionSaveDataContainer;
