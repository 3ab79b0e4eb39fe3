namespace MORV.Client;

/// <summary>On a button that leads to the bag: how many spare items the player hasn't seen yet.</summary>
public sealed class BagBadge : CountBadge
{
    protected override void OnActivated()
    {
        Listen(typeof(PlayerDataManager), nameof(PlayerDataManager.OnUnseenItemsChanged), Refresh);
        Listen(Session, nameof(Session.OnItemCacheUpdated), Refresh);
        Refresh();
    }

    private void Refresh()
    {
        HashSet<string> unseen = [];
        PlayerDataManager.Instance.GetUnseenItems(unseen);
        Show(unseen.Count(id => Session.PowerCache.GetItem(id) is { IsEquipped: false }));
    }
}
