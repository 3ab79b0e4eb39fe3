namespace MORV.Client;

/// <summary>An offer that the player may open, as seen by its tile.</summary>
public interface IOffer
{
    MORVShopItem? GetShopItem();

    DateTime GetExpireTime();

    /// <summary>Opens the offer together with its shop, if it has one.</summary>
    void OpenOffer();
}

/// <summary>A screen or panel that shows tiles of offers.</summary>
public interface IOfferTiles
{
    /// <summary>Whether clicks on the tiles are ignored, because the player can't leave yet.</summary>
    bool DenyEntryClick { get; }

    /// <summary>Whether there is no room for the names, so that they are shown in tooltips.</summary>
    bool ShowsOnlyPictures => false;
}
