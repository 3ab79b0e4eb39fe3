namespace MORV.Shared;

/// <summary>The balancing of subscriptions. It is empty, because none are for sale.</summary>
[CreateETLObjectType("subscriptionsettings")]
public sealed class SubscriptionSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/subscriptions");
}

/// <summary>The subscriptions in a response.</summary>
public sealed class SubscriptionSaveDataContainer;
