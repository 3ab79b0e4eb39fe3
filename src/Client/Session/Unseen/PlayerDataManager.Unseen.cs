namespace MORV.Client;

// Things are new until the player has looked at them. The service keeps the lists, but a mark takes effect here at once.
public sealed partial class PlayerDataManager
{
    private readonly UnseenTracker<string> m_queuedItemsToMarkSeen = new(() => Alerts.UnseenItemInvIDs);
    private readonly UnseenTracker<int> m_queuedCardsToMarkSeen = new(() => Alerts.UnseenCardIDs);
    private readonly SeenQueue<string> m_queuedOffersToMarkSeen = [];
    private readonly SeenQueue<string> m_queuedDungeonTypeResetToMarkSeen = [];
    private readonly Dictionary<int, bool> m_queuedDungeonGroupToMarkSeen = [];

    /// <summary>The queued items that no longer count as unseen.</summary>
    private readonly HashSet<string> m_itemsForcedSeen = [];

    private bool m_queuedBountyBoardToMarkSeen;

    public static event Action? OnUnseenItemsChanged;
    public static event Action? OnUnseenCardsChanged;
    public static event Action? OnUnseenBountyBoardChanged;

    private static AlertsSaveDataContainer Alerts => Session.AlertsSaveData;

    public bool IsItemUnseen(string invId) => m_queuedItemsToMarkSeen.IsUnseen(invId);

    /// <summary>Includes items that are already marked, because a list keeps its markers while the player is looking at it.</summary>
    public void GetUnseenItems(ISet<string>? into) => into?.UnionWith(Alerts.UnseenItemInvIDs.Where(id => !m_itemsForcedSeen.Contains(id)));

    public void MarkItemSeen(string invId) => m_queuedItemsToMarkSeen.MarkSeen(invId);

    /// <summary>Waits for the end of the frame, when all lists that close in it have marked their items.</summary>
    public void StartForceQueuedItemsSeenCR() => Runnable.Run(ForceQueuedItemsSeenCR(), nameof(ForceQueuedItemsSeenCR));

    /// <summary>Removes the marked items from <see cref="GetUnseenItems"/>, without waiting for the service.</summary>
    public void ForceQueuedItemsSeen()
    {
        m_itemsForcedSeen.UnionWith(m_queuedItemsToMarkSeen);
        OnUnseenItemsChanged?.Invoke();
    }

    [PublicAPI]
    public bool IsCardUnseen(int cardID) => m_queuedCardsToMarkSeen.IsUnseen(cardID);

    public bool AnyCardUnseen() => m_queuedCardsToMarkSeen.IsAnyUnseen;

    public void GetUnseenCards(List<int> into) => m_queuedCardsToMarkSeen.GetUnseen(into);

    public void MarkCardSeen(int cardID) => m_queuedCardsToMarkSeen.MarkSeen(cardID);

    /// <summary>True until the service has confirmed the mark.</summary>
    public bool IsBountyBoardUnseen() => Alerts.UnseenBountyBoard;

    public void MarkBountyBoardSeen() => m_queuedBountyBoardToMarkSeen = true;

    public bool IsOfferSeen(string offerID) =>
        offerID.Length > 0 && (m_queuedOffersToMarkSeen.Contains(offerID) || Session.StoreSaveData.IsOfferViewed(offerID));

    [PublicAPI]
    public bool AnyOfferUnseen() => Session.StoreSaveData.AnyOfferUnviewed(m_queuedOffersToMarkSeen);

    /// <param name="queueUpdate">Whether to refresh the shop's screens.</param>
    public void MarkOfferSeen(string offerID, bool queueUpdate)
    {
        if (offerID.Length > 0 && !IsOfferSeen(offerID) && m_queuedOffersToMarkSeen.Enqueue(offerID) && queueUpdate)
            Session.StoreDataUpdated();
    }

    public void MarkDungeonTypeResetSeen(string dungeonType)
    {
        if (!Session.DungeonSaveData.DungeonResetSeen(dungeonType))
            m_queuedDungeonTypeResetToMarkSeen.Enqueue(dungeonType);
    }

    /// <summary>Does nothing if the group already has that state.</summary>
    public void MarkDungeonGroupSeen(int groupID, bool seen)
    {
        if (Session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(groupID)?.GroupUnseen == seen)
            m_queuedDungeonGroupToMarkSeen[groupID] = seen;
    }

    /// <summary>Called after a full load, to notify all listeners that the lists are new.</summary>
    public void UpdateAlerts(AlertsSaveDataContainer? alerts)
    {
        if (alerts is null)
            return;
        OnUnseenItemsChanged?.Invoke();
        OnUnseenCardsChanged?.Invoke();
        OnUnseenCustomizationOptionsChanged?.Invoke();
        OnUnseenBountyBoardChanged?.Invoke();
    }

    /// <summary>Raises the event if an answer has set this, which has already changed the session.</summary>
    public static void UpdateUnseenBountyBoard(bool? isUnseen)
    {
        if (isUnseen is not null)
            OnUnseenBountyBoardChanged?.Invoke();
    }

    /// <summary>
    /// Called when an answer has changed the session's lists. New items need no event here, because the inventory's own event follows.
    /// </summary>
    private void UpdateAlerts(AlertsModifications mods)
    {
        if (mods.UnseenCardIDs is not null)
            OnUnseenCardsChanged?.Invoke();
        object?[] customization =
        [
            mods.UnseenAvatarKeys, mods.UnseenAvatarFrameTIDs, mods.UnseenBoardDieTIDs, mods.UnseenPlayerTitleTIDs,
            mods.UnseenTokenModelTIDs, mods.UnseenTokenBaseTIDs, mods.UnseenTokenEffectTIDs,
        ];
        if (customization.Any(list => list is not null))
            OnUnseenCustomizationOptionsChanged?.Invoke();
        UpdateUnseenBountyBoard(mods.UnseenBountyBoard);
    }

    private IEnumerator ForceQueuedItemsSeenCR()
    {
        yield return Wait.EndOfFrame;
        ForceQueuedItemsSeen();
    }
}
