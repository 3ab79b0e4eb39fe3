namespace MORV.Shared;

/// <summary>The player's pity meters, the number of summons at each portal, and the results of the latest ones.</summary>
public sealed class SummoningSaveData : CGSSaveData
{
    private readonly Dictionary<int, int> m_pityValues = [];
    private readonly Dictionary<int, int> m_summonCounts = [];
    private readonly SummoningHistorySaveData m_summoningHistory = new();

    public override string PersistObjectName => "Summoning";

    public SummoningHistorySaveData SummoningHistory => m_summoningHistory;

    public int GetPityValue(int summoningTID) => m_pityValues.GetValueOrDefault(summoningTID);

    public int GetSummonCount(int summoningTID) => m_summonCounts.GetValueOrDefault(summoningTID);

    /// <summary>Returns true if the meter is full. It then restarts with the excess.</summary>
    public bool RaisePity(SummoningTemplate portal, int increment)
    {
        if (portal.m_pityMeterMaxValue <= 0)
            return false;
        var value = GetPityValue(portal.PityMeterValueSourceTID) + increment;
        var full = value >= portal.m_pityMeterMaxValue;
        m_pityValues[portal.PityMeterValueSourceTID] = full ? value - portal.m_pityMeterMaxValue : value;
        return full;
    }

    public void AddSummon(SummoningRecord record)
    {
        m_summonCounts[record.m_summoningTID] = GetSummonCount(record.m_summoningTID) + 1;
        m_summoningHistory.AddRecord(record);
    }
}

/// <summary>The latest summons, starting with the oldest.</summary>
public sealed class SummoningHistorySaveData
{
    public const int MAX_RECORDS = 50;

    private readonly List<SummoningRecord> m_records = [];

    public IReadOnlyList<SummoningRecord> GetSummoningRecords() => m_records;

    public void AddRecord(SummoningRecord record)
    {
        m_records.Add(record);
        m_records.RemoveRange(0, Math.Max(m_records.Count - MAX_RECORDS, 0));
    }
}

/// <summary>The result of a summon.</summary>
public sealed class SummoningRecord
{
    public int m_summoningTID;
    public DateTime m_summoningTime;
    public List<CurrencyModification> m_currencyMods = [];

    public IReadOnlyList<CurrencyModification> CurrencyModsFromSummoning => m_currencyMods;
}
