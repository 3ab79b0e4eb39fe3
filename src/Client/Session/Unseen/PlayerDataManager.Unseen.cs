namespace MORV.Client;

// A thing is new until the player has looked at it. The service keeps the lists; a mark counts here at once.
public sealed partial class PlayerDataManager
{
    private readonly UnseenTracker<string> m_queuedItemsToMarkSeen = new(() => Alerts.UnseenItemInvIDs);
    private readonly UnseenTracker<int> m_queuedCardsToMarkSeen = new(() => Alerts.UnseenCardIDs);
    private readonly SeenQueue<string> m_queuedOffersToMarkSeen = [];
    private readonly SeenQueue<string> m_queuedDungeonTypeResetToMarkSeen = [];
    private readonly Dictionary<int, bool> m_queuedDungeonGroupToMarkSeen = [];

    /// <summary>Those of the queued items that no longer count among the unseen ones.</summary>
    private readonly HashSet<string> m_itemsForcedSeen = [];

    private bool m_queuedBountyBoardToMarkSeen;

    public static event Action? OnUnseenItemsChanged;
    public static event Action? OnUnseenCardsChanged;
    public static event Action? OnUnseenBountyBoardChanged;

    private static AlertsSaveDataContainer Alerts => Session.AlertsSaveData;

    public bool IsItemUnseen(string invId) => m_queuedItemsToMarkSeen.IsUnseen(invId);

    /// <summary>With those that are marked already: a list keeps its markers while the player is looking at it.</summary>
    public void GetUnseenItems(ISet<string>? into) => into?.UnionWith(Alerts.UnseenItemInvIDs.Where(id => !m_itemsForcedSeen.Contains(id)));

    public void MarkItemSeen(string invId) => m_queuedItemsToMarkSeen.MarkSeen(invId);

    /// <summary>At the end of this frame, when all lists that close in it have made their marks.</summary>
    public void StartForceQueuedItemsSeenCR() => Runnable.Run(ForceQueuedItemsSeenCR(), nameof(ForceQueuedItemsSeenCR));

    /// <summary>Takes the marked items out of <see cref="GetUnseenItems"/> without waiting for the service.</summary>
    public void ForceQueuedItemsSeen()
    {
        m_itemsForcedSeen.UnionWith(m_queuedItemsToMarkSeen);
        OnUnseenItemsChanged?.Invoke();
    }

    public bool IsCardUnseen(int cardID) => m_queuedCardsToMarkSeen.IsUnseen(cardID);

    public bool AnyCardUnseen() => m_queuedCardsToMarkSeen.IsAnyUnseen;

    public void GetUnseenCards(List<int> into) => m_queuedCardsToMarkSeen.GetUnseen(into);

    public void MarkCardSeen(int cardID) => m_queuedCardsToMarkSeen.MarkSeen(cardID);

    /// <summary>Until the service has confirmed the mark.</summary>
    public bool IsBountyBoardUnseen() => Alerts.UnseenBountyBoard;

    public void MarkBountyBoardSeen() => m_queuedBountyBoardToMarkSeen = true;

    public bool IsOfferSeen(string offerID) =>
        offerID.Length > 0 && (m_queuedOffersToMarkSeen.Contains(offerID) || Session.StoreSaveData.IsOfferViewed(offerID));

    public bool AnyOfferUnseen() => Session.StoreSaveData.AnyOfferUnviewed(m_queuedOffersToMarkSeen);

    /// <param name="queueUpdate">Has the shop's screens refresh.</param>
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

    /// <summary>Does nothing where the group is so already.</summary>
    public void MarkDungeonGroupSeen(int groupID, bool seen)
    {
        if (Session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(groupID)?.GroupUnseen == seen)
            m_queuedDungeonGroupToMarkSeen[groupID] = seen;
    }

    /// <summary>After a full load: tells everybody that all lists are new.</summary>
    public void UpdateAlerts(AlertsSaveDataContainer? alerts)
    {
        if (alerts is null)
            return;
        OnUnseenItemsChanged?.Invoke();
        OnUnseenCardsChanged?.Invoke();
        OnUnseenCustomizationOptionsChanged?.Invoke();
        OnUnseenBountyBoardChanged?.Invoke();
    }

    /// <summary>An answer has changed the session's lists. New items need no word of their own: the bag's event follows.</summary>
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
        if (mods.UnseenBountyBoard is not null)
            OnUnseenBountyBoardChanged?.Invoke();
    }

    private IEnumerator ForceQueuedItemsSeenCR()
    {
        yield return Wait.EndOfFrame;
        ForceQueuedItemsSeen();
    }
}
