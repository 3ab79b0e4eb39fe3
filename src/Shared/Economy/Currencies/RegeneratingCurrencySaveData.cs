namespace MORV.Shared;

/// <summary>When a currency was last refilled, and the refill times that a developer may have set for this player.</summary>
public sealed class RegeneratingCurrencySaveData(string id, long lastRestoreTime = 0)
{
    private readonly string m_id = id;
    private long m_lastRestoreTime = lastRestoreTime;
    private float m_csrOverrideRestoreTimeOfDay;
    private float m_csrOverrideRestoreInterval;

    private RegeneratingCurrencySaveData() : this("") { }

    public string ID => m_id;

    /// <summary>In Unix seconds; 0 or less for never.</summary>
    public long LastRestoreTime => m_lastRestoreTime;

    /// <summary>0 or less to use the template's value.</summary>
    public float CSROverrideRestoreTimeOfDay => m_csrOverrideRestoreTimeOfDay;

    /// <summary>0 or less to use the template's value.</summary>
    public float CSROverrideRestoreInterval => m_csrOverrideRestoreInterval;

    [PublicAPI]
    public void SetLastRestoreTime(long value) => m_lastRestoreTime = value;

    public void SetCSROverrideRestoreInterval(float value) => m_csrOverrideRestoreInterval = value;

    /// <summary>Ignores values that aren't a time of day. Values down to a minute below 0 are accepted, and mean that none is set.</summary>
    public void SetCSROverrideRestoreTimeOfDay(float value)
    {
        if (value is > -TimeHelpers.SECONDS_PER_MINUTE and < TimeHelpers.SECONDS_PER_DAY)
            m_csrOverrideRestoreTimeOfDay = value;
    }

    public void CopyFrom(RegeneratingCurrencySaveData other)
    {
        m_lastRestoreTime = other.m_lastRestoreTime;
        SetCSROverrideRestoreTimeOfDay(other.m_csrOverrideRestoreTimeOfDay);
        SetCSROverrideRestoreInterval(other.m_csrOverrideRestoreInterval);
    }

    public RegeneratingCurrencySaveData RestoredAt(long time)
    {
        var copy = (RegeneratingCurrencySaveData)MemberwiseClone();
        copy.m_lastRestoreTime = time;
        return copy;
    }
}
