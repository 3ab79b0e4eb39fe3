namespace MORV.Shared;

/// <summary>
/// Bundles that aren't part of any store. They are listed in the platform's catalogue while they are available. Defined in
/// <c>content/shop/marketing-offers.json</c>.
/// </summary>
[CreateETLObjectType("marketingoffers")]
public sealed class MarketingOffersTemplate : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("shop/marketing-offers");

    [ReorderableListField] public List<MarketingOffer> m_offers = [];

    public MarketingOffer? Find(string bundleSKU) => m_offers.Find(offer => offer.m_bundleSKU == bundleSKU);
}

/// <summary>A bundle, which can contain several products.</summary>
public sealed class MarketingOffer : AutoPropertyBase
{
    public string m_bundleSKU = "";

    /// <summary>The name under which the platform grants the bundle.</summary>
    public string m_publicRelId = "";

    /// <summary>What makes the offer available to a player: "Login", or "BoardComplete_" for the board below.</summary>
    public string m_event = "";

    /// <summary>0 if the event isn't about a board.</summary>
    [TemplateIDField(typeof(BoardTemplate))] public int m_boardTID;

    /// <summary>How long the offer is available after that event.</summary>
    public int m_hours = 24;

    public LocalizationText m_title = new();
    public LocalizationText m_description = new();

    [Currency] public string m_currencyType = "";
    public int m_price;

    /// <summary>The price before the sale; 0 for none.</summary>
    public int m_originalPrice;

    /// <summary>How many times each player can buy the bundle.</summary>
    public int m_purchasable = 1;

    public List<SKUAmount> m_products = [];

    /// <summary>The event as the game reports it.</summary>
    public string Event => m_boardTID == tid.NULL ? m_event : $"{m_event}{m_boardTID}";
}
