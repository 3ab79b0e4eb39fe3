namespace MORV.Client;

/// <summary>A bundle in a store, with its contents on a background of its own. An offer also shows the remaining time.</summary>
public class BundleShopDisplayPanel : ShopDisplayPanel
{
    private const string UI_MARKER = "BundleShopDisplayPanel";

    [FromLayout] private readonly DisplayInfoListVisual? m_displayList;
    [FromLayout] private readonly Image? m_backgroundImage;
    [FromLayout] private readonly CountdownTimer? m_offerExpireTimeText;
    [FromLayout] private readonly SceneObject? m_offerExpireTextAnchor;

    protected override bool HasEnded => ShopItem is { } item && GetEnd(item) <= Session.UtcNow;

    public override void Refresh()
    {
        base.Refresh();
        if (ShopItem is not { } item)
            return;
        ShowEnd(item);
        List<DisplayInfo> contents = [];
        ShopHelpers.GetProductDisplayInfos(contents, item);
        m_displayList?.Initialize(contents, UI_MARKER);
        var own = item.CatalogEntry?.IconIDOverride ?? tid.NULL;
        SpriteHelpers.UpdateSprite(m_backgroundImage, own != tid.NULL ? own : Session.ShopSettings.DefaultBundleBackgroundSpriteTID);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_offerExpireTimeText?.OnCountdownComplete = UpdateCost;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_displayList?.Clear();
        SpriteHelpers.ClearSprite(m_backgroundImage);
    }

    private void ShowEnd(MORVShopItem item)
    {
        var end = GetEnd(item);
        m_offerExpireTextAnchor?.IsActive = end is not null;
        if (end is not null)
            m_offerExpireTimeText?.SetEndTime(end.Value);
    }

    /// <summary>Returns null if it doesn't expire.</summary>
    private static DateTime? GetEnd(MORVShopItem item) =>
        CoreManagers.FindManager<ICurrentOffers>()?.CurrentOffers.FirstOrDefault(offer => offer.OfferSKU == item.SKU) is { } offer
            ? offer.GetExpireTime()
        : item.CatalogEntry is { IsTimedOffer: true } entry && Session.GetOfferStartTime(entry.BundleSKU) is { } start
            ? entry.Duration!.CalculateExpiration(start)
        : item.Item is { ExpireTime: not "" } sold ? sold.ExpireTime.TryParseUTC()
        : null;
}

/// <summary>The wide card for a bundle.</summary>
public sealed class BundleShopDisplayEntry : BundleShopDisplayPanel;
