namespace MORV.Client;

/// <summary>Reminds the player when the shop has something free again.</summary>
public sealed class FreeLootBoxLocalNotificationScheduler : LocalNotificationScheduler<FreeLootBoxNotificationData>
{
    public const string FREE_LOOTBOX_READY_ID = "FreeLootBoxReady";

    protected override string NotificationID => FREE_LOOTBOX_READY_ID;

    protected override double GetDelay(FreeLootBoxNotificationData data) => SecondsUntil(GetTimeUntilRefresh());

    /// <returns>The time when something is free again, or the earliest possible date if there is nothing to wait for.</returns>
    private static DateTime GetTimeUntilRefresh()
    {
        List<CatalogEntry> free = [];
        MORVShopFrameworkClient.AllFreeItems(free, ignoreCanPurchase: true);
        return free is [var entry, ..] && AssetCacher.Instance.CacheAsset<MORVItemDefinitionTemplate>(entry.GameItemID) is { } product
            ? new MORVShopItem(null, entry, product).GetNextPurchaseTime()
            : DateTime.MinValue;
    }
}

public sealed class FreeLootBoxNotificationData : NotificationData;
