namespace MORV.Shared;

/// <summary>The rewarded videos that the player has watched, and what one more would give. Only the service counts.</summary>
public sealed class AdsSaveData : CGSSaveData
{
    public List<CurrencyRestorePlayStats> m_restoreStats = [];

    /// <summary>What a video after the last dungeon battle would give; null or empty: nothing.</summary>
    public List<SKUAmount>? m_dungeonAdRewards;

    public override string PersistObjectName => "Ads";

    public bool HasDungeonAdRewards => m_dungeonAdRewards is { Count: > 0 };

    public override void EnsureValid() => m_restoreStats ??= [];

    public CurrencyRestorePlayStats GetOrCreateRestoreStats(int currencyTID)
    {
        if (Find(currencyTID) is { } held)
            return held;
        var added = new CurrencyRestorePlayStats { m_currencyTID = currencyTID };
        m_restoreStats.Add(added);
        return added;
    }

    public DateTime GetResetTime(int currencyTID) => GetOrCreateRestoreStats(currencyTID).ResetTime;

    /// <summary>0 once the time of the count's reset has passed. Screens ask too, so it adds no record.</summary>
    public int GetPlayCount(int currencyTID, DateTime utcNow) =>
        Find(currencyTID) is { } stats && stats.CountsAt(utcNow) ? stats.m_playCount : 0;

    /// <summary>Before a video is counted: an old count would keep its old reset, and never reach its limit again.</summary>
    public void CheckForReset(DateTime utcNow)
    {
        EnsureValid();
        foreach (var stats in m_restoreStats)
        {
            if (stats.CountsAt(utcNow))
                continue;
            stats.m_playCount = 0;
            stats.SetResetTime(utcNow);
        }
    }

    /// <summary>One video has restored the currency.</summary>
    public void CurrencyRestored(int currencyTID, DateTime utcNow)
    {
        var stats = GetOrCreateRestoreStats(currencyTID);
        stats.m_playCount++;
        if (!stats.HasResetTime)
            stats.SetResetTime(utcNow);
    }

    public void SetDungeonAdRewards(IEnumerable<SKUAmount>? rewards) => m_dungeonAdRewards = rewards?.ToList();

    /// <summary>Something in it has changed. Nobody waits for that: the service finds changed containers by itself.</summary>
    public void SetModified()
    {
    }

    private CurrencyRestorePlayStats? Find(int currencyTID) => m_restoreStats.Find(stats => stats?.m_currencyTID == currencyTID);
}

/// <summary>How often videos have restored one currency.</summary>
public sealed class CurrencyRestorePlayStats
{
    public int m_currencyTID;

    /// <summary>In Unix seconds; 0 or less: not set.</summary>
    public long m_resetTimeSeconds;

    public int m_playCount;

    [JsonIgnore] public int CurrencyTID => m_currencyTID;
    [JsonIgnore] public long ResetTimeSeconds => m_resetTimeSeconds;
    [JsonIgnore] public DateTime ResetTime => TimeHelpers.DateTimeForUnixSeconds(m_resetTimeSeconds);
    [JsonIgnore] public bool HasResetTime => m_resetTimeSeconds > 0;
    [JsonIgnore] public int PlayCount { get => m_playCount; set => m_playCount = value; }

    /// <summary>Its reset is still to come. One that lies further ahead than a day is from a clock that was wrong.</summary>
    public bool CountsAt(DateTime utcNow) => HasResetTime && utcNow <= ResetTime && !ClockBounds.IsAhead(ResetTime, utcNow.AddDays(1));

    /// <summary>To the next midnight by UTC.</summary>
    public void SetResetTime(DateTime utcNow) => m_resetTimeSeconds = utcNow.Date.AddDays(1).ToUnixSeconds();
}
