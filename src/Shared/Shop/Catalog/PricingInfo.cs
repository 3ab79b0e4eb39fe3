namespace MORV.Shared;

/// <summary>A price in one currency.</summary>
public readonly record struct PricingInfo
{
    /// <summary>The "currency" of what costs nothing.</summary>
    public const string FREE = "Free";

    /// <summary>What a thing costs that can't be had any more.</summary>
    public const decimal UNAFFORDABLE = decimal.MaxValue;

    public readonly decimal m_currentPrice;

    /// <summary>What it cost before a sale, to be shown struck out; null: there is none.</summary>
    public readonly decimal? m_originalPrice;

    public readonly string m_currencyID;

    public PricingInfo(decimal currentPrice, string currencyID, decimal? originalPrice = null)
    {
        m_currentPrice = currentPrice;
        m_currencyID = currencyID;
        m_originalPrice = originalPrice;
    }

    public bool IsFree => IsFreeCurrency(m_currencyID);

    /// <summary>In any case of letters. No currency at all isn't the free one.</summary>
    public static bool IsFreeCurrency(string? currencyID) => FREE.Equals(currencyID, StringComparison.OrdinalIgnoreCase);

    /// <summary>Beyond the largest number it stays <see cref="UNAFFORDABLE"/>.</summary>
    public decimal For(int quantity) => Times(m_currentPrice, quantity);

    /// <inheritdoc cref="For"/>
    public static decimal Times(decimal price, int quantity) =>
        quantity > 0 && price > UNAFFORDABLE / quantity ? UNAFFORDABLE : price * quantity;
}
