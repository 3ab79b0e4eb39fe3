namespace MORV.Shared;

/// <summary>A price in one currency.</summary>
public readonly record struct PricingInfo
{
    /// <summary>Used as the currency of free items.</summary>
    public const string FREE = "Free";

    /// <summary>The price of an item that is no longer available.</summary>
    public const decimal UNAFFORDABLE = decimal.MaxValue;

    public readonly decimal m_currentPrice;

    /// <summary>The price before a sale, which is shown crossed out; null for none.</summary>
    public readonly decimal? m_originalPrice;

    public readonly string m_currencyID;

    public PricingInfo(decimal currentPrice, string currencyID, decimal? originalPrice = null)
    {
        m_currentPrice = currentPrice;
        m_currencyID = currencyID;
        m_originalPrice = originalPrice;
    }

    public bool IsFree => IsFreeCurrency(m_currencyID);

    /// <summary>Ignores case. Returns false if there is no currency.</summary>
    public static bool IsFreeCurrency(string? currencyID) => FREE.Equals(currencyID, StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns the price of several items, limited to <see cref="UNAFFORDABLE"/>.</summary>
    public decimal For(int quantity) => Times(m_currentPrice, quantity);

    /// <inheritdoc cref="For"/>
    public static decimal Times(decimal price, int quantity) =>
        quantity > 0 && price > UNAFFORDABLE / quantity ? UNAFFORDABLE : price * quantity;
}
