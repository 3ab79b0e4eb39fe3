using System.Globalization;
using System.Text.RegularExpressions;
using Platform.Accounting;

namespace Platform.Store;

/// <summary>One bundle as it can be bought: what it costs, and the products that it gives.</summary>
public sealed partial class Item : ITaggedItem
{
    private const string SEPARATORS = ",. '\u00B7\u2009\u00A0\u02D9";

    private static readonly char[] sm_numericSeparators = SEPARATORS.ToCharArray();

    private Availability m_availability = Availability.NotAvailable;

    public enum Availability { Available, NotAvailable }

    /// <summary>Where an item's price comes from while it is being bought, and what its products are to be told.</summary>
    public interface IBundlePriceCalculator
    {
        /// <returns>Null: the item's own price counts.</returns>
        decimal? CalculateSalePrice(Item? item);

        ItemCreateParams? ConstructItemParams();
    }

    /// <summary>The game has made it from a store's catalogue. The platform doesn't know it.</summary>
    public bool ManagedByClient { get; private set; }

    public string Title { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>The lowest stands first.</summary>
    public int Position { get; set; }

    public string Banner { get; set; } = "";
    public string Sku { get; set; } = "";

    /// <summary>Before a sale.</summary>
    public decimal Cost { get; set; }

    /// <summary>What is to be paid.</summary>
    public decimal Sale { get; set; }

    /// <summary>The kind of money that pays for it.</summary>
    public TenderType Currency { get; set; } = TenderType.Unknown;

    /// <summary>The SKU of the currency that pays for it.</summary>
    public string CurrencyType { get; set; } = "";

    public List<Product> Products { get; set; } = [];
    public IReadOnlyList<string>? Tags { get; set; }
    public PurchaseType Type { get; set; } = PurchaseType.Unknown;

    /// <summary>The end of an offer: Unix milliseconds, as text.</summary>
    public string ExpireTime { get; set; } = "";

    /// <summary>It is a limited offer, of which <see cref="Purchasable"/> are left.</summary>
    public bool Offer { get; set; }

    /// <summary>By this name marketing offers mean it; empty: none does.</summary>
    public string PublicRelId { get; set; } = "";

    public int Purchasable { get; set; } = 1;

    /// <summary>Set while a store's entry is being bought through it.</summary>
    public IBundlePriceCalculator? CustomPriceCalculator { get; set; }

    /// <summary>What has sold out isn't available.</summary>
    public Availability Available
    {
        get => m_availability == Availability.Available && Purchasable == 0 ? Availability.NotAvailable : m_availability;
        set => m_availability = value;
    }

    /// <summary>Reads a price as shops print it: "1.234,56 €". What can't be read is 0.</summary>
    public static decimal LocalizedCostToDecimal(string? text)
    {
        string[] pieces = PricePattern().Match(text ?? "").Groups[2].Value.Trim(sm_numericSeparators).Split(sm_numericSeparators);
        string whole = string.Concat(pieces), fraction = "0";

        // Two digits at the end are a fraction; any other group only makes the number easier to read.
        if (pieces is [_, .., { Length: 2 } last])
            (whole, fraction) = (whole[..^2], last);
        return decimal.TryParse(whole, NumberStyles.None, CultureInfo.InvariantCulture, out decimal units)
            ? units + int.Parse(fraction, CultureInfo.InvariantCulture) / 100m
            : 0;
    }

    public void SetCost(string text) => Cost = LocalizedCostToDecimal(text);

    public void SetSale(string text) => Sale = LocalizedCostToDecimal(text);

    public decimal GetCurrentSalePrice() => CustomPriceCalculator?.CalculateSalePrice(this) ?? Sale;

    public void SetClientManaged() => ManagedByClient = true;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"[SKU: {Sku}][Cost: {Cost}][Sale: {Sale}][Currency: {Currency}][Availability: {Available}]");

    /// <summary>What stands before the number, the number, and what stands behind it.</summary>
    [GeneratedRegex($@"([^0-9{SEPARATORS}]*\s*)([0-9{SEPARATORS}]+)(\s*[^0-9{SEPARATORS}]*)")]
    private static partial Regex PricePattern();
}

/// <summary>One thing that a bundle gives.</summary>
public sealed class Product
{
    public int Quantity { get; set; }

    /// <summary>Its SKU.</summary>
    public string ItemId { get; set; } = "";

    /// <summary>Its share of the bundle's price, against those of the others.</summary>
    public decimal Price { get; set; }
}
