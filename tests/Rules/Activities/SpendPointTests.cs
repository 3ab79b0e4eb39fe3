namespace MORV.Tests;

public sealed class SpendPointTests
{
    [Theory]
    [InlineData("gold", -7, 0.5f, 3)]
    [InlineData("gold", -50, 0.02f, 1)]
    [InlineData("gold", -500, 0.02f, 10)]
    [InlineData("amber", -7, 0.5f, 0)]
    public void Only_whole_points_count_and_only_for_currencies_with_a_rate(string currency, int spent, float ratio, int points)
    {
        var spender = new StandardTieredSpenderActivityTemplate { m_spendPointConversionRates = [new() { m_currency = "gold", m_ratio = ratio }] };
        Assert.Equal(points, spender.ConvertToSpendPoints(new CurrencyChangedEventData(currency, spent, null)));
    }
}
