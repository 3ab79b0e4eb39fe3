namespace MORV.Shared;

/// <summary>A timed offer that the player can be shown now.</summary>
public sealed class TimedOffer
{
    public required CatalogEntry OfferEntry { get; set; }
    public DateTime ExpirationDate { get; set; }

    /// <summary>The store that it stands in.</summary>
    public int ShopID { get; set; }
}
