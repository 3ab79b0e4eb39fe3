namespace MORV.Shared;

/// <summary>The cards in the player's hand.</summary>
public sealed class CardSaveData
{
    /// <summary>Sorted: game and service must find them in the same order, however they came, to draw the same one.</summary>
    private readonly SortedDictionary<int, int> m_cardsMapping = [];

    /// <summary>How many of each, by template id.</summary>
    public IReadOnlyDictionary<int, int> CardMappings => m_cardsMapping;

    /// <summary>Kinds of cards, also those of which none is left.</summary>
    public int CardCount => m_cardsMapping.Count;

    public int GetCardCount(int cardTID) => m_cardsMapping.GetValueOrDefault(cardTID);

    public void AddCards(int cardTID, int count) => m_cardsMapping[cardTID] = GetCardCount(cardTID) + count;

    /// <returns>How many there were to remove.</returns>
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

    /// <summary>All additions first, then the removals.</summary>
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

    /// <param name="payouts">Those of them of which none is left are not drawn.</param>
    /// <returns>0 when there is none.</returns>
    public int GetRandomCard(IReadOnlyCollection<int> payouts, RNGContainer random)
    {
        var candidates = m_cardsMapping.Keys.Where(cardTID => GetCardCount(cardTID) > 0 || !payouts.Contains(cardTID)).ToList();
        return candidates.ElementAtOrDefault(random.Next(candidates.Count));
    }
}
