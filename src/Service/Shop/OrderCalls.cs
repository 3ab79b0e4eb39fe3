using System.Globalization;
using Newtonsoft.Json.Linq;
using SQLite;

namespace MORV.Service;

/// <summary>The platform's catalogue. It contains only marketing offers, which are granted when something happens to the player.</summary>
[Rest(ORDER_SERVICE)]
internal sealed class OrderCalls(RestCall call)
{
    private const int NO_OFFER = 1112;

    private MarketingOffersTemplate? Offers => MarketingOffers.Of(call.Player.Session);

    /// <summary>Returns the marketing offers that the player has. Store bundles aren't included, because the game builds those itself.</summary>
    public JObject GetCatalog()
    {
        var words = new StringTable(call.Transaction.Options.Content.Index.ReadText, call.Localize);
        return new()
        {
            ["bundles"] = new JArray(
                from row in MarketingOffers.GrantedTo(call.Transaction, call.Account)
                let offer = Offers?.Find(row.BundleSKU)
                where offer is not null && CountLeft(offer) > 0
                select Describe(offer, row, words)),
        };
    }

    /// <summary>Reports that something has happened to the player, which may bring them an offer.</summary>
    public JObject GetInterstitialOfferV2()
    {
        var happened = call.Required("event");
        var granted = MarketingOffers.GrantedTo(call.Transaction, call.Account);
        var offer = Offers?.m_offers.Find(offer =>
            offer.Event == happened && CountLeft(offer) > 0 && !granted.Exists(row => row.BundleSKU == offer.m_bundleSKU));
        if (offer is null)
            return new() { ["status"] = NO_OFFER, ["statusMessage"] = "no offer" };
        MarketingOffers.Grant(call.Transaction, call.Account, offer);
        return new() { ["publicRelIds"] = new JArray(offer.m_publicRelId) };
    }

    private JObject Describe(MarketingOffer offer, GrantedOfferRow granted, StringTable words) => new()
    {
        ["sku"] = offer.m_bundleSKU,
        ["title"] = words.GetString(offer.m_title.CachedSTKey),
        ["description"] = words.GetString(offer.m_description.CachedSTKey),

        // The card's heading is what is sold; the banner is shown above it.
        ["banner"] = words.GetString(offer.m_title.CachedSTKey),
        ["currency"] = "BASIC",
        ["currencyType"] = offer.m_currencyType,
        ["sale"] = offer.m_price,
        ["cost"] = Math.Max(offer.m_price, offer.m_originalPrice),
        ["type"] = "CONSUMABLE",
        ["offer"] = true,
        ["publicRelId"] = offer.m_publicRelId,

        // The total: the game itself subtracts what the player has already bought.
        ["purchasable"] = offer.m_purchasable,
        ["expireTime"] = granted.Ends.ToString(CultureInfo.InvariantCulture),
        ["products"] = new JArray(offer.m_products.Select(product =>
            new JObject { ["itemId"] = product.ID, ["quantity"] = product.Amount, ["price"] = 0 })),
    };

    private int CountLeft(MarketingOffer offer) => offer.m_purchasable - call.Player.Session.GetPurchaseCount(offer.m_bundleSKU);
}

/// <summary>Which marketing offers a player has now.</summary>
internal sealed class MarketingOffers : IPlayerDataEraser
{
    public static MarketingOffersTemplate? Of(GameSession session) =>
        session.Loader.LoadAsset<MarketingOffersTemplate>(MarketingOffersTemplate.DefaultTID);

    /// <summary>Returns the player's offers that haven't expired.</summary>
    public static List<GrantedOfferRow> GrantedTo(Transaction transaction, Account account) => transaction.Database.Query<GrantedOfferRow>(
        "SELECT * FROM granted_offers WHERE Profile = ? AND Ends > ?", account.ProfileID, transaction.UtcNow.ToUnixMS());

    public static void Grant(Transaction transaction, Account account, MarketingOffer offer) =>
        transaction.Database.InsertOrReplace(new GrantedOfferRow
        {
            Key = $"{account.ProfileID}/{offer.m_bundleSKU}",
            Profile = account.ProfileID,
            BundleSKU = offer.m_bundleSKU,
            Ends = EndOf(offer, transaction),
        });

    /// <summary>Runs at each load: marks expired offers as unseen, and shortens those that last longer than if they were granted now.</summary>
    public static void Review(Call call)
    {
        var granted = GrantedTo(call.Transaction, call.Account);
        foreach (var offer in Of(call.Session)?.m_offers ?? [])
        {
            if (granted.Find(row => row.BundleSKU == offer.m_bundleSKU) is not { } row)
                call.Session.StoreSaveData.ForgetOfferViewed(offer.m_bundleSKU);
            else if (ClockBounds.ClampPast(row.Ends, EndOf(offer, call.Transaction)) != row.Ends)
                Grant(call.Transaction, call.Account, offer);
        }
    }

    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM granted_offers WHERE Profile = ?", account.ProfileID);

    /// <summary>When an offer would expire if it were granted now.</summary>
    private static long EndOf(MarketingOffer offer, Transaction transaction) => transaction.UtcNow.AddHours(offer.m_hours).ToUnixMS();
}

[Table("granted_offers")]
internal sealed class GrantedOfferRow
{
    /// <summary>The profile and the bundle.</summary>
    [PrimaryKey]
    public string Key { get; set; } = "";

    [Indexed]
    public string Profile { get; set; } = "";

    public string BundleSKU { get; set; } = "";

    /// <summary>When the offer expires, in Unix milliseconds.</summary>
    public long Ends { get; set; }
}
