using System.Globalization;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Platform.Accounting;

namespace Platform.Store;

/// <summary>One bundle as it can be bought: what it costs, and the products that it gives.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed partial class Item : PicturedRecord, ITaggedItem
{
    private const string SEPARATORS = ",. '\u00B7\u2009\u00A0\u02D9";

    private static readonly char[] sm_numericSeparators = SEPARATORS.ToCharArray();

    private Availability m_availability = Availability.NotAvailable;

    public enum Availability { Available, NotAvailable }

    /// <summary>Provides an item's price while it's being bought, and the parameters for creating its products.</summary>
    public interface IBundlePriceCalculator
    {
        /// <returns>Null for the item's own price.</returns>
        decimal? CalculateSalePrice(Item? item);

        ItemCreateParams? ConstructItemParams();
    }

    /// <summary>Whether the game has created the item from a store's catalogue. The platform doesn't know such items.</summary>
    public bool ManagedByClient { get; private set; }

    [JsonProperty("title")] public string Title { get; set; } = "";
    [JsonProperty("description")] public string Description { get; set; } = "";

    /// <summary>Items are sorted by this, the lowest first.</summary>
    [JsonProperty("position")] public int Position { get; set; }

    [JsonProperty("banner")] public string Banner { get; set; } = "";
    [JsonProperty("sku")] public string Sku { get; set; } = "";

    /// <summary>The price before a sale.</summary>
    [JsonProperty("cost")] public decimal Cost { get; set; }

    /// <summary>The price that has to be paid.</summary>
    [JsonProperty("sale")] public decimal Sale { get; set; }

    /// <summary>The text that was last passed to <see cref="SetCost"/>, or null.</summary>
    public string? CostStr { get; private set; }

    /// <summary>The text that was last passed to <see cref="SetSale"/>, or null.</summary>
    public string? SaleStr { get; private set; }

    /// <summary>The kind of money that pays for it.</summary>
    [JsonProperty("currency")] public TenderType Currency { get; set; } = TenderType.Unknown;

    /// <summary>The SKU of the currency that pays for it.</summary>
    [JsonProperty("currencyType")] public string CurrencyType { get; set; } = "";

    [JsonProperty("products")] public List<Product> Products { get; set; } = [];
    [JsonProperty("tags")] public IReadOnlyList<string>? Tags { get; set; }
    [JsonProperty("type")] public PurchaseType Type { get; set; } = PurchaseType.Unknown;

    /// <summary>When the offer ends: Unix milliseconds, as text.</summary>
    [JsonProperty("expireTime")] public string ExpireTime { get; set; } = "";

    /// <summary>Whether this is a limited offer, of which a player can buy <see cref="Purchasable"/> in total. That is 0 if none are left.</summary>
    [JsonProperty("offer")] public bool Offer { get; set; }

    /// <summary>The name by which marketing offers refer to the item, or empty if none does.</summary>
    [JsonProperty("publicRelId")] public string PublicRelId { get; set; } = "";

    [JsonProperty("purchasable")] public int Purchasable { get; set; } = 1;

    /// <summary>Set while an entry of a store is being bought through this item.</summary>
    public IBundlePriceCalculator? CustomPriceCalculator { get; set; }

    [JsonProperty("image")] public override string ImagePath { get; set; } = "";

    protected override string ImageName => $"item_{Sku}";

    /// <summary>An item that is sold out isn't available.</summary>
    public Availability Available
    {
        get => m_availability == Availability.Available && Purchasable == 0 ? Availability.NotAvailable : m_availability;
        set => m_availability = value;
    }

    /// <summary>Reads a price in the format of a shop, such as "1.234,56 €". Returns 0 if it can't be read.</summary>
    public static decimal LocalizedCostToDecimal(string? text)
    {
        var pieces = PricePattern().Match(text ?? "").Groups[2].Value.Trim(sm_numericSeparators).Split(sm_numericSeparators);
        var number = string.Concat(pieces);

        // Two digits at the end are a fraction. All other groups are only separated for readability.
        if (pieces is [_, .., { Length: 2 }])
            number = number.Insert(number.Length - 2, ".");
        return decimal.TryParse(number, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var price) ? price : 0;
    }

    public void SetCost(string text)
    {
        Cost = LocalizedCostToDecimal(text);
        CostStr = text;
    }

    public void SetSale(string text)
    {
        Sale = LocalizedCostToDecimal(text);
        SaleStr = text;
    }

    public decimal GetCurrentSalePrice() => CustomPriceCalculator?.CalculateSalePrice(this) ?? Sale;

    public void SetClientManaged() => ManagedByClient = true;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"[SKU: {Sku}][Cost: {Cost}][Sale: {Sale}][Currency: {Currency}][Availability: {Available}]");

    /// <summary>The text before the number, the number, and the text after it.</summary>
    [GeneratedRegex($@"([^0-9{SEPARATORS}]*\s*)([0-9{SEPARATORS}]+)(\s*[^0-9{SEPARATORS}]*)")]
    private static partial Regex PricePattern();
}

/// <summary>One thing that a bundle contains.</summary>
public sealed class Product
{
    [JsonProperty("quantity")] public int Quantity { get; set; }

    /// <summary>The product's SKU.</summary>
    [JsonProperty("itemId")] public string ItemId { get; set; } = "";

    /// <summary>The product's share of the bundle's price, in proportion to the other products.</summary>
    [JsonProperty("price")] public decimal Price { get; set; }
}
