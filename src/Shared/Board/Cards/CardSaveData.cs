namespace MORV.Shared;

/// <summary>The cards in the player's hand.</summary>
public sealed class CardSaveData
{
    /// <summary>Sorted, so that game and service pick the same random card even if they received the cards in a different order.</summary>
    private readonly SortedDictionary<int, int> m_cardsMapping = [];

    /// <summary>How many of each card the player has, by template id.</summary>
    public IReadOnlyDictionary<int, int> CardMappings => m_cardsMapping;

    /// <summary>The number of different cards, including those of which none are left.</summary>
    [PublicAPI] public int CardCount => m_cardsMapping.Count;

    public int GetCardCount(int cardTID) => m_cardsMapping.GetValueOrDefault(cardTID);

    public void AddCards(int cardTID, int count) => m_cardsMapping[cardTID] = GetCardCount(cardTID) + count;

    /// <returns>How many cards were actually removed.</returns>
    public int RemoveCards(int cardTID, int count)
    {
        var held = GetCardCount(cardTID);
        if (held < 1)
            return 0;

        if (held < count)
            m_cardsMapping.Remove(cardTID);
        else
            m_cardsMapping[cardTID] = held - count;
        return Math.Min(held, count);
    }

    /// <summary>Applies the additions first, then the removals.</summary>
    public bool UpdateCards(CardModifications? cardMods)
    {
        if (cardMods is null)
            return false;

        foreach (var added in cardMods.AddedCards)
            AddCards(added.CardTID, added.Count);
        foreach (var (cardTID, count) in cardMods.RemovedCards)
        {
            if (RemoveCards(cardTID, count) > 0 && GetCardCount(cardTID) == 0)
                m_cardsMapping.Remove(cardTID);
        }

        return true;
    }

    /// <param name="payouts">Cards that are picked only if the player still has any of them.</param>
    /// <returns>0 if there is no card.</returns>
    [PublicAPI]
    public int GetRandomCard(IReadOnlyCollection<int> payouts, RNGContainer random)
    {
        var candidates = m_cardsMapping.Keys.Where(cardTID => GetCardCount(cardTID) > 0 || !payouts.Contains(cardTID)).ToList();
        return candidates.ElementAtOrDefault(random.Next(candidates.Count));
    }
}
