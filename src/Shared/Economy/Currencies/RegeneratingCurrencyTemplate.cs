namespace MORV.Shared;

/// <summary>A currency that refills by itself, up to a capacity: at intervals, or once a day.</summary>
public sealed class RegeneratingCurrencyTemplate : CurrencyTemplate
{
    public enum RestoreMethodType { None, TimeInterval, TimeOfDay }

    [DataSheetField] public CapacityLogic? m_capacityLogic;
    [DataSheetField] public RestoreMethodType m_restoreType = RestoreMethodType.TimeInterval;

    /// <summary>In seconds.</summary>
    [DataSheetField] public float m_restoreTimeInterval = 1800;

    /// <summary>In seconds after midnight UTC.</summary>
    [DataSheetField] public float m_restoreTimeOfDay = 1800;

    [DataSheetField] public int m_restoreAmount = 1;
    [DataSheetField] public LocalizationText? m_maxedOutText;
    [TemplateIDField] public int m_activityTID;
    [DataSheetField] public CurrencyClampingStyle m_clampingStyle;

    public override CurrencyClampingStyle ClampingStyle => m_clampingStyle;

    public int GetCapacity(GameSession session) => FindCapacity(new EventParticipant(session), ProductID);

    public int FindCapacity(EventParticipant participant, string currencyID) =>
        m_capacityLogic?.FindCapacity(participant, currencyID) ?? 0;

    /// <summary>Returns the refill data. If the player has none, the currency has never been refilled.</summary>
    public RegeneratingCurrencySaveData GetRegenCurrencySaveData(GameSession session) =>
        session.CurrencySaveData.GetRegeneratingCurrencySaveData(ProductID) ?? new RegeneratingCurrencySaveData(ProductID);

    /// <returns>False if the currency has never been refilled.</returns>
    [PublicAPI]
    public bool GetTimeSinceLastRestore(GameSession session, out float totalSeconds)
    {
        var last = GetRegenCurrencySaveData(session).LastRestoreTime;
        totalSeconds = last > 0 ? TimeHelpers.GetSecondsSinceTimeStamp(last, session.UtcNow) : 0;
        return last > 0;
    }

    /// <summary>Returns the seconds until the next refill, or 0 if it is due.</summary>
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

    /// <summary>Calculates the refills since the last one.</summary>
    /// <param name="now">In Unix seconds.</param>
    /// <returns>The new balance, and the time from which the next refill is counted.</returns>
    public (int Balance, long LastRestoreTime) Restore(RegeneratingCurrencySaveData saveData, int balance, int capacity, long now)
    {
        // The game requests refills slightly early. It gets them, but the next interval still starts when this refill was due.
        var daily = m_restoreType == RestoreMethodType.TimeOfDay;
        var until = daily ? now : now + RegeneratingCurrency.UPDATE_WINDOW_DURATION;

        // If the clock was set back, there is no refill and nothing is taken away, but the current interval starts again.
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
            report.Error(this, nameof(m_restoreTimeInterval), $"must be at least 1 second, not {m_restoreTimeInterval}");
    }

    private static double DayOf(double unixSeconds) => Math.Floor(unixSeconds / TimeHelpers.SECONDS_PER_DAY);

    private float Interval(RegeneratingCurrencySaveData saveData) =>
        saveData.CSROverrideRestoreInterval > 0 ? saveData.CSROverrideRestoreInterval : m_restoreTimeInterval;

    private float TimeOfDay(RegeneratingCurrencySaveData saveData) =>
        saveData.CSROverrideRestoreTimeOfDay > 0 ? saveData.CSROverrideRestoreTimeOfDay : m_restoreTimeOfDay;
}

/// <summary>A capacity that is the same for every player.</summary>
[DataSheetObject(AllFields = true)]
public class ValueCapacityLogic : CapacityLogic
{
    public int m_capacity;

    public override int FindCapacity(EventParticipant? participant, string currencyID) => m_capacity;
}
