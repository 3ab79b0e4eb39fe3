namespace MORV.Client;

// Items that the player has looked at are no longer marked as new once the list has been left.
public abstract partial class InventoryPanel
{
    /// <summary>How long the list must stay still before its visible items count as seen.</summary>
    private const float SEEN_SECONDS = 1;

    private readonly HashSet<string> m_unseenItemsToMarkSeen = [];
    private TimerAbsolute? m_markSeenTimer;

    public void OnScrollRectValueChanged(Vector2 _) => RestartSeenTimer();

    private void RestartSeenTimer()
    {
        if (!IsLive)
            return;
        m_markSeenTimer ??= new(recurring: false, _ => NoteWhatIsSeen(), SEEN_SECONDS);
        m_markSeenTimer.Reset();
    }

    private void NoteWhatIsSeen()
    {
        m_markSeenTimer = null;
        if (!AlertHelpers.AlertsEnabled())
            return;
        m_unseenItemsToMarkSeen.UnionWith(
            m_inventoryEntries.Where(row => row.Value.HasPoolInstance && PlayerDataManager.Instance.IsItemUnseen(row.Key))
                .Select(row => row.Key));
    }

    /// <summary>Marks the collected items as seen. During a tutorial, they are kept for later.</summary>
    private void MarkSeenItems()
    {
        if (m_multiSelect)
            m_unseenItemsToMarkSeen.Clear();
        if (m_multiSelect || !AlertHelpers.MayMarkItemsSeen)
            return;

        foreach (var id in m_unseenItemsToMarkSeen)
            PlayerDataManager.Instance.MarkItemSeen(id);
        m_unseenItemsToMarkSeen.Clear();
        PlayerDataManager.Instance.StartForceQueuedItemsSeenCR();
    }
}
