namespace MORV.Shared;

/// <summary>A timed offer that can currently be shown to the player.</summary>
public sealed class TimedOffer
{
    public required CatalogEntry OfferEntry { get; set; }
    public DateTime ExpirationDate { get; set; }

    /// <summary>The store that contains the offer.</summary>
    public int ShopID { get; set; }
}
