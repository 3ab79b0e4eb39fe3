namespace Platform.Marketing;

/// <summary>A marketing partner on this device. Every class that implements this interface is created when the marketing starts.</summary>
public interface IMarketingService
{
    /// <returns>False if the service can't be used on this device. It is then removed.</returns>
    bool Initialize();

    void OnCreated()
    {
    }

    void OnDeactivated()
    {
    }

    void OnDestroyed()
    {
    }
}

/// <summary>Shows advertisements, and may reward players for watching them.</summary>
public interface IAdNetwork : IMarketingService
{
    MarketingDispatcher.RewardHandler GrantReward { set; }

    [PublicAPI] string ID { get; }
}

/// <summary>Tracks which campaign has brought the player, and how far the player gets.</summary>
public interface IAttributionPartner : IMarketingService;
