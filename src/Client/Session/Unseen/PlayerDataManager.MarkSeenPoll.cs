namespace MORV.Client;

// Sends the marks to the service, once a second while there are any. Each mark is kept until an answer has confirmed it.
public sealed partial class PlayerDataManager
{
    private const string MARK_SEEN_POLL = "PollForMarkSeen";

    static PlayerDataManager() => AppStatics.OnReset(() =>
    {
        OnInitPlayerDataSuccess = null;
        OnUnseenItemsChanged = null;
        OnUnseenCardsChanged = null;
        OnUnseenBountyBoardChanged = null;
        OnUnseenCustomizationOptionsChanged = null;
        OnUnseenSlotUpdated = null;
    });

    /// <summary>All queues except the one for level-ups, which can be paused.</summary>
    private ICollection[] SeenQueues => field ??=
    [
        m_queuedItemsToMarkSeen,
        m_queuedCardsToMarkSeen,
        m_queuedOffersToMarkSeen,
        m_queuedAvatarKeysToMarkSeen,
        m_queuedAvatarFramesToMarkSeen,
        m_queuedBoardDiceToMarkSeen,
        m_queuedPlayerTitlesToMarkSeen,
        m_queuedTokenBasesToMarkSeen,
        m_queuedTokenEffectsToMarkSeen,
        m_queuedTokenModelsToMarkSeen,
        m_queuedCombatantEmptySlotsToMarkSeen,
        m_queuedDungeonTypeResetToMarkSeen,
        m_queuedDungeonGroupToMarkSeen,
    ];

    public void StartMarkSeenPoll() => StartPoll(
        new(1, MARK_SEEN_POLL, OnMarkSeenAnswer, ShouldSendMarkSeenPoll) { RequestDataProvider = MarkSeenRequestDataProvider });

    [PublicAPI]
    public void StopMarkSeenPoll() => StopPoll(MARK_SEEN_POLL);

    public void RestartMarkSeenPoll() => StartMarkSeenPoll();

    /// <summary>Removes the first occurrence of each item. Does nothing if there is no list.</summary>
    public static void RemoveFromListInReverse<T>(IReadOnlyList<T>? itemsToRemove, IList<T>? removeFrom)
    {
        for (var i = itemsToRemove?.Count - 1; i >= 0; i--)
            removeFrom?.Remove(itemsToRemove![i.Value]);
    }

    /// <summary>Removes each key, whatever its value. Does nothing if there is no map.</summary>
    public static void RemoveFromDictionaryInReverse<TKey, TValue>(
        IReadOnlyDictionary<TKey, TValue>? itemsToRemove, IDictionary<TKey, TValue>? removeFrom)
        where TKey : notnull
    {
        foreach (var key in itemsToRemove?.Keys.Reverse() ?? [])
            removeFrom?.Remove(key);
    }

    public bool ShouldSendMarkSeenPoll() => m_queuedBountyBoardToMarkSeen || Array.Exists(SeenQueues, queue => queue.Count > 0)
        || (!PauseLevelUpMarkSeen && m_queuedAvailableCombatantLevelUpsToMarkSeen.Count > 0);

    public MarkSeenRequestMessage MarkSeenRequestDataProvider()
    {
        var marks = new MarkSeenRequestMessage
        {
            ItemsToMarkViewed = m_queuedItemsToMarkSeen.ToSend(),
            CardsToMarkViewed = m_queuedCardsToMarkSeen.ToSend(),
            AvatarKeysToMarkViewed = m_queuedAvatarKeysToMarkSeen.ToSend(),
            AvatarFramesViewed = m_queuedAvatarFramesToMarkSeen.ToSend(),
            BoardDiceViewed = m_queuedBoardDiceToMarkSeen.ToSend(),
            PlayerTitlesViewed = m_queuedPlayerTitlesToMarkSeen.ToSend(),
            TokenBasesViewed = m_queuedTokenBasesToMarkSeen.ToSend(),
            TokenEffectsViewed = m_queuedTokenEffectsToMarkSeen.ToSend(),
            TokenModelsViewed = m_queuedTokenModelsToMarkSeen.ToSend(),
            OffersToMarkViewed = m_queuedOffersToMarkSeen.ToSend(),
            AvailableCombatantLevelUpsToMarkViewed = m_queuedAvailableCombatantLevelUpsToMarkSeen.ToSend(),
            DungeonTypeResetViewed = m_queuedDungeonTypeResetToMarkSeen.ToSend(),
            DungeonGroupViewed = m_queuedDungeonGroupToMarkSeen.Count > 0 ? new(m_queuedDungeonGroupToMarkSeen) : null,
            BountyBoardViewed = m_queuedBountyBoardToMarkSeen,
        };
        if (m_queuedCombatantEmptySlotsToMarkSeen.Count == 0)
            return marks;

        marks.EquipSlotsToMarkViewed = m_queuedCombatantEmptySlotsToMarkSeen.ToDictionary(
            hero => hero.Key,
            hero => new MarkSeenRequestMessage.EquipSlotViewChanges
            {
                GearToMarkViewed = hero.Value.GearSlotsToMarkViewed.ToSend(),
                SkillSlotsToMarkViewed = hero.Value.SkillSlotsToMarkViewed.ToSend(),
            });
        OnUnseenSlotUpdated?.Invoke();
        return marks;
    }

    public void ProcessMarkSeenComplete(MarkSeenRequestMessage confirmed)
    {
        RemoveFromListInReverse(confirmed.CardsToMarkViewed, m_queuedCardsToMarkSeen);
        RemoveFromListInReverse(confirmed.AvatarKeysToMarkViewed, m_queuedAvatarKeysToMarkSeen);
        RemoveFromListInReverse(confirmed.AvatarFramesViewed, m_queuedAvatarFramesToMarkSeen);
        RemoveFromListInReverse(confirmed.BoardDiceViewed, m_queuedBoardDiceToMarkSeen);
        RemoveFromListInReverse(confirmed.PlayerTitlesViewed, m_queuedPlayerTitlesToMarkSeen);
        RemoveFromListInReverse(confirmed.TokenBasesViewed, m_queuedTokenBasesToMarkSeen);
        RemoveFromListInReverse(confirmed.TokenEffectsViewed, m_queuedTokenEffectsToMarkSeen);
        RemoveFromListInReverse(confirmed.TokenModelsViewed, m_queuedTokenModelsToMarkSeen);
        RemoveFromListInReverse(confirmed.OffersToMarkViewed, m_queuedOffersToMarkSeen);
        RemoveFromListInReverse(confirmed.AvailableCombatantLevelUpsToMarkViewed, m_queuedAvailableCombatantLevelUpsToMarkSeen);
        RemoveFromListInReverse(confirmed.DungeonTypeResetViewed, m_queuedDungeonTypeResetToMarkSeen);
        RemoveFromDictionaryInReverse(confirmed.DungeonGroupViewed, m_queuedDungeonGroupToMarkSeen);
        m_queuedBountyBoardToMarkSeen &= !confirmed.BountyBoardViewed;

        if (m_queuedItemsToMarkSeen.Count > 0)
        {
            RemoveFromListInReverse(confirmed.ItemsToMarkViewed, m_queuedItemsToMarkSeen);
            m_itemsForcedSeen.IntersectWith(m_queuedItemsToMarkSeen);
            OnUnseenItemsChanged?.Invoke();
        }
        if (confirmed.EquipSlotsToMarkViewed is { } slots)
            ConfirmSlots(slots);

        // Notifies again, because these offers counted twice while the answer was applied: as seen and as queued.
        if (confirmed.OffersToMarkViewed is not null)
            Session.StoreDataUpdated();
    }

    [StartsWithGame]
    private void ListenForUnseenThings()
    {
        OnPollsStart += RestartMarkSeenPoll;
        OnCachedDataCleared += ClearSeenQueues;
        Session.OnAlertsUpdated += UpdateAlerts;
    }

    private bool OnMarkSeenAnswer(object? request, object? answer)
    {
        if (answer is not InventoryModifyingResponseMessage changes)
        {
            ServiceManager.LogError(
                PlayerDataResponseStatus.ServerResponseCorrupt, "Received corrupt response from server for MarkSeen", MARK_SEEN_POLL);
            return false;
        }

        var isApplied = ApplyPollAnswer(MARK_SEEN_POLL, "MarkSeenPoll", answer);
        if (!isApplied || request is not MarkSeenRequestMessage confirmed)
            return isApplied;

        ProcessMarkSeenComplete(confirmed);

        // Updates again. Counts made while the answer was applied were too low: a mark had left the service's list, but was still queued.
        if (changes.AlertMods is { } alerts)
            UpdateAlerts(alerts);
        return true;
    }

    private void ConfirmSlots(Dictionary<string, MarkSeenRequestMessage.EquipSlotViewChanges> confirmed)
    {
        foreach (var (heroID, slots) in confirmed)
        {
            var queued = QueuedSlotsOf(heroID);
            RemoveFromListInReverse(slots.GearToMarkViewed, queued.GearSlotsToMarkViewed);
            RemoveFromListInReverse(slots.SkillSlotsToMarkViewed, queued.SkillSlotsToMarkViewed);
            if (queued is { GearSlotsToMarkViewed: [], SkillSlotsToMarkViewed: [] })
                m_queuedCombatantEmptySlotsToMarkSeen.Remove(heroID);
        }
        Session.CombatantCacheUpdated();
    }

    /// <summary>Marks that weren't sent are lost, so the service will list those things as unseen again.</summary>
    private void ClearSeenQueues()
    {
        foreach (var queue in SeenQueues.Append(m_queuedAvailableCombatantLevelUpsToMarkSeen))
        {
            (queue as IList)?.Clear();
            (queue as IDictionary)?.Clear();
        }
        m_itemsForcedSeen.Clear();
        m_queuedBountyBoardToMarkSeen = false;
    }
}
