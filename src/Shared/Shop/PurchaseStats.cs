namespace MORV.Shared;

/// <summary>How often one item was bought in each period, and when last.</summary>
public sealed class PurchaseStats
{
    public enum TimePeriod { Daily, Weekly, Monthly, Lifetime }

    public DateTime m_lastPurchaseTime;

    /// <summary>By <see cref="TimePeriod"/>.</summary>
    private List<int> m_purchases = [0, 0, 0, 0];

    public int GetCount(TimePeriod period) => m_purchases.ElementAtOrDefault((int)period);

    public void Increment(DateTime now, int amount)
    {
        if (amount <= 0)
            throw new ArgumentOutOfRangeException(nameof(amount), "Amount must be > 0");
        m_purchases = [.. Enum.GetValues<TimePeriod>().Select(period => int.CreateSaturating((long)GetCount(period) + amount))];
        m_lastPurchaseTime = now;
    }

    public void ResetAll() => m_purchases = m_purchases.ConvertAll(_ => 0);
}
