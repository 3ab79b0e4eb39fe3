namespace MORV.Client;

/// <summary>On a button that leads to the bag: how many spare items the player hasn't seen yet.</summary>
public sealed class BagBadge : CountBadge
{
    private static GameSession Session => GameManager.Session;

    protected override void OnActivated()
    {
        Session.OnAlertsUpdated += OnAlertsUpdated;
        Session.OnItemCacheUpdated += Refresh;
        Refresh();
    }

    protected override void OnDeactivated()
    {
        Session.OnAlertsUpdated -= OnAlertsUpdated;
        Session.OnItemCacheUpdated -= Refresh;
    }

    private void OnAlertsUpdated(AlertsModifications _) => Refresh();

    private void Refresh() =>
        Show(Session.AlertsSaveData.UnseenItemInvIDs.Count(id => Session.PowerCache.GetItem(id) is { IsEquipped: false }));
}
