namespace MORV.Shared;

/// <summary>
/// Bundles that stand in no store: the platform's catalogue lists them while they last. Written in
/// <c>content/shop/marketing-offers.json</c>.
/// </summary>
[CreateETLObjectType("marketingoffers")]
public sealed class MarketingOffersTemplate : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("shop/marketing-offers");

    [ReorderableListField] public List<MarketingOffer> m_offers = [];

    public MarketingOffer? Find(string bundleSKU) => m_offers.Find(offer => offer.m_bundleSKU == bundleSKU);
}

/// <summary>One bundle, which can hold several products.</summary>
public sealed class MarketingOffer
{
    public string m_bundleSKU = "";

    /// <summary>By this name the platform grants it.</summary>
    public string m_publicRelId = "";

    /// <summary>What must happen to the player for it.</summary>
    public string m_event = "";

    /// <summary>How long it lasts from then on.</summary>
    public int m_hours = 24;

    public LocalizationText m_title = new();
    public LocalizationText m_description = new();

    [Currency] public string m_currencyType = "";
    public int m_price;

    /// <summary>Before the sale; 0: there is none.</summary>
    public int m_originalPrice;

    /// <summary>How often a player can buy it.</summary>
    public int m_purchasable = 1;

    public List<SKUAmount> m_products = [];
}
