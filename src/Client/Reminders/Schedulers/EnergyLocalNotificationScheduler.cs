namespace MORV.Client;

/// <summary>Reminds the player when a currency that refills by itself is full.</summary>
public sealed class EnergyLocalNotificationScheduler : LocalNotificationScheduler<EnergyFullNotificationData>
{
    public const string ENERGY_FULL_ID = "EnergyFull";

    protected override string NotificationID => ENERGY_FULL_ID;

    protected override double GetDelay(EnergyFullNotificationData data)
    {
        if (Session.GetCurrencyTemplate(data.CurrencyID) is not RegeneratingCurrencyTemplate
            { m_restoreAmount: >= 1, m_restoreType: not RegeneratingCurrencyTemplate.RestoreMethodType.None } currency)
            return 0;
        var missing = currency.GetCapacity(Session) - CurrencyHelpers.GetCurrencyBalanceSansTraveling(currency);
        if (missing <= 0)
            return 0;

        // How many refills it takes after the next one. If in doubt one more, because a late reminder is better than an early one.
        var further = MathF.Round(Math.Max((missing - 1f) / currency.m_restoreAmount, 1));
        double delay = currency.GetTimeRemainingForRestore(Session);
        if (currency.m_restoreType == RegeneratingCurrencyTemplate.RestoreMethodType.TimeInterval)
            delay += currency.m_restoreTimeInterval * further;
        return IsOverBefore(currency.m_activityTID, Math.Ceiling(delay)) ? 0 : delay;
    }

    private static bool IsOverBefore(int activityTID, double delay) =>
        activityTID != tid.NULL && MORVActivityManager.Instance.GetActiveActivity(activityTID) is { } activity
            && delay >= Math.Floor(SecondsUntil(activity.GetEndTime(ServerTimeManager.Instance.CachedTimeUTC)));
}

public sealed class EnergyFullNotificationData : NotificationData
{
    [Currency] private readonly string m_currencyID = "";

    public string CurrencyID => m_currencyID;
}
