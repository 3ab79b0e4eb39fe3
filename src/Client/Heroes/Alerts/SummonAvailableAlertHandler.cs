namespace MORV.Client;

/// <summary>The alerts for portals for which the player has scrolls, identified by the portal's id.</summary>
public sealed class SummonAvailableAlertHandler : MappedAlertHandlerT<int>
{
    public override string AlertName => "SummonAvailable";

    public override void Initialize()
    {
        Session.OnCurrencyCacheUpdated += UpdateState;
        UpdateState();
    }

    private void UpdateState()
    {
        foreach (var portal in Session.GameSettings.Summonings)
            SetAlertActive(portal, AlertHelpers.SummoningCanBePurchasedWithScrolls(portal));
    }
}

/// <summary>The alert for any portal for which the player has scrolls.</summary>
public sealed class AnySummonAvailableAlertHandler : BasicAlertHandler
{
    public override string AlertName => "AnySummonAvailable";

    public override void Initialize()
    {
        Session.OnCurrencyCacheUpdated += UpdateState;
        UpdateState();
    }

    public override void MarkViewed(object? optionalData)
    {
    }

    public void UpdateState() =>
        SetAlertActive(null, Session.GameSettings.Summonings.Any(AlertHelpers.SummoningCanBePurchasedWithScrolls));
}
