namespace MORV.Shared;

/// <summary>The rewarded videos that the player has watched, and what one more would give.</summary>
public sealed class AdsSaveData : CGSSaveData
{
    public List<CurrencyRestorePlayStats> m_restoreStats = [];
    public List<SKUAmount>? m_dungeonAdRewards;

    public override string PersistObjectName => "Ads";

    /// <summary>0 once the time of the count's reset has come.</summary>
    public int GetPlayCount(int currencyTID, DateTime utcNow) =>
        m_restoreStats.Find(stats => stats.m_currencyTID == currencyTID) is { } stats
        && (stats.m_resetTimeSeconds <= 0 || utcNow.ToUnixSeconds() < stats.m_resetTimeSeconds) ? stats.m_playCount : 0;
}

/// <summary>How often videos have restored one currency.</summary>
public sealed class CurrencyRestorePlayStats
{
    public int m_currencyTID;

    /// <summary>In Unix seconds; 0 or less: not set.</summary>
    public long m_resetTimeSeconds;

    public int m_playCount;
}
