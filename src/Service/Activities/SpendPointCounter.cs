namespace MORV.Service;

/// <summary>Counts what the player spends and which points they receive during a call, for the tiered spender activities that are running.</summary>
internal static class SpendPointCounter
{
    public static PlayerChanges StartCounting(PlayerChanges changes)
    {
        changes.Events.RegisterEvent(typeof(CurrencyChangedEventData), data => Count(changes, (CurrencyChangedEventData)data));
        return changes;
    }

    private static void Count(PlayerChanges changes, CurrencyChangedEventData change)
    {
        foreach (var activity in changes.Session.ActivityState.Activities.Where(activity => activity.IsRunning(changes.Session.UtcNow)).ToList())
        {
            if (activity.Template is not TieredSpenderActivityBase spender)
                continue;
            var points = change.Delta < 0 ? spender.ConvertToSpendPoints(change)
                : change.CurrencyID == spender.SpendPointsCurrencyID ? change.Delta
                : 0;
            if (points > 0)
                ActivityCalls.AddProgress(changes, activity, points);
        }
    }
}
