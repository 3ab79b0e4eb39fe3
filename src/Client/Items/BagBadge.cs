namespace MORV.Client;

/// <summary>On a button that leads to the bag: how many spare items the player hasn't seen yet.</summary>
public sealed class BagBadge : CountBadge
{
    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnAlertsUpdated), OnAlertsUpdated);
        Listen(Session, nameof(Session.OnItemCacheUpdated), Refresh);
        Refresh();
    }

    private void OnAlertsUpdated(AlertsModifications _) => Refresh();

    private void Refresh() =>
        Show(Session.AlertsSaveData.UnseenItemInvIDs.Count(id => Session.PowerCache.GetItem(id) is { IsEquipped: false }));
}
