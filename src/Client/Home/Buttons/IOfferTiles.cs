namespace MORV.Client;

/// <summary>An offer that the player may open, as far as its tile needs it.</summary>
public interface IOffer
{
    MORVShopItem? GetShopItem();

    DateTime GetExpireTime();

    /// <summary>With the shop that it belongs to, if it has one.</summary>
    void OpenOffer();
}

/// <summary>Whoever shows the tiles of offers.</summary>
public interface IOfferTiles
{
    /// <summary>Something comes up by itself: clicks don't count.</summary>
    bool DenyEntryClick { get; }

    /// <summary>There is no room for the names: they stand in the tooltips.</summary>
    bool ShowsOnlyPictures => false;
}
