namespace MORV.Shared;

/// <summary>The tuning of subscriptions. None are sold, so there is none.</summary>
[CreateETLObjectType("subscriptionsettings")]
public sealed class SubscriptionSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/subscriptions");
}

/// <summary>The subscriptions that an answer may report.</summary>
public sealed class SubscriptionSaveDataContainer;
