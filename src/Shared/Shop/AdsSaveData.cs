namespace MORV.Shared;

/// <summary>The rewarded videos that the player has watched, and the rewards for the next one. Only the service counts videos.</summary>
public sealed class AdsSaveData : CGSSaveData
{
    public List<CurrencyRestorePlayStats> m_restoreStats = [];

    /// <summary>The additional rewards of the last dungeon battle for watching a video. Null or empty if there are none.</summary>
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

    [PublicAPI]
    public DateTime GetResetTime(int currencyTID) => GetOrCreateRestoreStats(currencyTID).ResetTime;

    /// <summary>Returns 0 if the count is due to be reset. Doesn't create a record, because screens call this, too.</summary>
    public int GetPlayCount(int currencyTID, DateTime utcNow) =>
        Find(currencyTID) is { } stats && stats.CountsAt(utcNow) ? stats.PlayCount : 0;

    /// <summary>
    /// Resets all counts that are due. Must be called before a video is counted, otherwise an old count would keep its old reset time, and
    /// would never reach the limit again.
    /// </summary>
    public void CheckForReset(DateTime utcNow)
    {
        EnsureValid();
        foreach (var stats in m_restoreStats.Where(stats => stats?.CountsAt(utcNow) == false))
        {
            stats.m_playCount = 0;
            stats.SetResetTime(utcNow);
        }
    }

    /// <summary>Counts a video that has restored a currency.</summary>
    public void CurrencyRestored(int currencyTID, DateTime utcNow)
    {
        var stats = GetOrCreateRestoreStats(currencyTID);
        stats.m_playCount++;
        if (!stats.HasResetTime)
            stats.SetResetTime(utcNow);
    }

    public void SetDungeonAdRewards(IEnumerable<SKUAmount>? rewards) => m_dungeonAdRewards = rewards?.ToList();

    /// <summary>Called after changes. Does nothing, because the service detects changed containers itself.</summary>
    [PublicAPI]
    public void SetModified()
    {
    }

    private CurrencyRestorePlayStats? Find(int currencyTID) => m_restoreStats.Find(stats => stats?.CurrencyTID == currencyTID);
}

/// <summary>How many times videos have restored a currency.</summary>
public sealed class CurrencyRestorePlayStats
{
    public int m_currencyTID;

    /// <summary>In Unix seconds; 0 or negative if it isn't set.</summary>
    public long m_resetTimeSeconds;

    public int m_playCount;

    [JsonIgnore] public int CurrencyTID => m_currencyTID;
    [JsonIgnore] public long ResetTimeSeconds => m_resetTimeSeconds;
    [JsonIgnore] public DateTime ResetTime => TimeHelpers.DateTimeForUnixSeconds(m_resetTimeSeconds);
    [JsonIgnore] public bool HasResetTime => m_resetTimeSeconds > 0;
    [JsonIgnore] public int PlayCount { get => m_playCount; set => m_playCount = value; }

    /// <summary>
    /// Whether the count is still valid, because its reset lies in the future. If the reset is more than a day ahead, it was set with a
    /// wrong clock and is ignored.
    /// </summary>
    public bool CountsAt(DateTime utcNow) => HasResetTime && utcNow <= ResetTime && !ClockBounds.IsAhead(ResetTime, utcNow.AddDays(1));

    /// <summary>Sets the reset time to the next midnight in UTC.</summary>
    public void SetResetTime(DateTime utcNow) => m_resetTimeSeconds = utcNow.Date.AddDays(1).ToUnixSeconds();
}
