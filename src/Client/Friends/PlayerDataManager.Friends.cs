namespace MORV.Client;

public sealed partial class PlayerDataManager
{
    /// <summary>Fetches the gifts that the friend service has set aside. If the player's data isn't loaded yet, they wait for a later poll.</summary>
    public void DeliverSocialGifts()
    {
        if (HasPlayerData)
            RequestAndApply(PLAYER_DATA_SERVICE, nameof(DeliverSocialGifts), null, new AlwaysReloadNetworkErrorHandler(DeliverSocialGifts));
    }
}
