namespace MORV.Shared;

/// <summary>A currency that refills by itself, up to a capacity: at intervals, or once a day.</summary>
public sealed class RegeneratingCurrencyTemplate : CurrencyTemplate
{
    public enum RestoreMethodType { None, TimeInterval, TimeOfDay }

    [DataSheetField] public CapacityLogic? m_capacityLogic;
    [DataSheetField] public RestoreMethodType m_restoreType = RestoreMethodType.TimeInterval;

    /// <summary>In seconds.</summary>
    [DataSheetField] public float m_restoreTimeInterval = 1800;

    /// <summary>In seconds after midnight, UTC.</summary>
    [DataSheetField] public float m_restoreTimeOfDay = 1800;

    [DataSheetField] public int m_restoreAmount = 1;
    [DataSheetField] public LocalizationText? m_maxedOutText;
    [TemplateIDField] public int m_activityTID;
    [DataSheetField] public CurrencyClampingStyle m_clampingStyle;

    public override CurrencyClampingStyle ClampingStyle => m_clampingStyle;

    public int GetCapacity(GameSession session) => FindCapacity(new EventParticipant(session), ProductID);

    public int FindCapacity(EventParticipant participant, string currencyID) =>
        m_capacityLogic?.FindCapacity(participant, currencyID) ?? 0;

    /// <summary>A player without a record has had no refill yet.</summary>
    public RegeneratingCurrencySaveData GetRegenCurrencySaveData(GameSession session) =>
        session.CurrencySaveData.GetRegeneratingCurrencySaveData(ProductID) ?? new RegeneratingCurrencySaveData(ProductID);

    /// <returns>False: it has never been refilled.</returns>
    public bool GetTimeSinceLastRestore(GameSession session, out float totalSeconds)
    {
        var last = GetRegenCurrencySaveData(session).LastRestoreTime;
        totalSeconds = last > 0 ? TimeHelpers.GetSecondsSinceTimeStamp(last, session.UtcNow) : 0;
        return last > 0;
    }

    /// <summary>In seconds; 0 when a refill is due.</summary>
    public float GetTimeRemainingForRestore(GameSession session) =>
        GetTimeRemainingForRestore(GetRegenCurrencySaveData(session), session.UtcNow);

    public float GetTimeRemainingForRestore(RegeneratingCurrencySaveData saveData, DateTime utcNow)
    {
        var last = TimeHelpers.DateTimeForUnixSeconds(Math.Max(saveData.LastRestoreTime, 0));
        if (ClockBounds.IsAhead(last, utcNow))
            return 0;

        var today = utcNow.Date.AddSeconds(TimeOfDay(saveData));
        var next = m_restoreType switch
        {
            RestoreMethodType.TimeInterval when saveData.LastRestoreTime > 0 => last.AddSeconds(Interval(saveData)),
            RestoreMethodType.TimeOfDay => last > today ? today.AddDays(1) : today,
            _ => utcNow,
        };
        return Math.Max((float)(next - utcNow).TotalSeconds, 0);
    }

    /// <summary>What the time since the last refill has brought.</summary>
    /// <param name="now">In Unix seconds.</param>
    /// <returns>The new balance, and the moment from which the next refill counts.</returns>
    public (int Balance, long LastRestoreTime) Restore(RegeneratingCurrencySaveData saveData, int balance, int capacity, long now)
    {
        // The game asks for the next refill a moment early. It gets it, and the one after counts from when this one was due.
        var daily = m_restoreType == RestoreMethodType.TimeOfDay;
        var until = daily ? now : now + RegeneratingCurrency.UPDATE_WINDOW_DURATION;

        // A clock that was set back brings nothing, and takes nothing back: the refill under way begins again.
        var last = saveData.LastRestoreTime <= until ? saveData.LastRestoreTime : now;
        if (last <= 0 || balance >= capacity || m_restoreType == RestoreMethodType.None)
            return (balance, now);

        double interval = Interval(saveData), offset = TimeOfDay(saveData);
        var refills = (long)(daily ? DayOf(now - offset) - DayOf(last - offset) : (until - last) / interval);
        var restored = (int)Math.Min(balance + (double)refills * Math.Max(m_restoreAmount, 0), capacity);
        return (restored, daily || restored >= capacity ? now : last + (long)(refills * interval));
    }

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_restoreTimeInterval < 1)
            report.Error(this, nameof(m_restoreTimeInterval), $"a refill takes a second or more, not {m_restoreTimeInterval}");
    }

    private static double DayOf(double unixSeconds) => Math.Floor(unixSeconds / TimeHelpers.SECONDS_PER_DAY);

    private float Interval(RegeneratingCurrencySaveData saveData) =>
        saveData.CSROverrideRestoreInterval > 0 ? saveData.CSROverrideRestoreInterval : m_restoreTimeInterval;

    private float TimeOfDay(RegeneratingCurrencySaveData saveData) =>
        saveData.CSROverrideRestoreTimeOfDay > 0 ? saveData.CSROverrideRestoreTimeOfDay : m_restoreTimeOfDay;
}

/// <summary>A capacity that is the same for every player.</summary>
[DataSheetObject(AllFields = true)]
public sealed class ValueCapacityLogic : CapacityLogic
{
    public int m_capacity;

    public override int FindCapacity(EventParticipant? participant, string currencyID) => m_capacity;
}
