namespace Platform.Marketing;

/// <summary>One partner of the marketing on this device. Whatever class implements it is made when the marketing begins.</summary>
public interface IMarketingService
{
    /// <returns>False: it can't be used here, and is dropped.</returns>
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

/// <summary>Shows advertisements, and may reward who watches them.</summary>
public interface IAdNetwork : IMarketingService
{
    MarketingDispatcher.RewardHandler GrantReward { set; }

    string ID { get; }
}

/// <summary>Learns which campaign has brought the player, and how far they come.</summary>
public interface IAttributionPartner : IMarketingService;
