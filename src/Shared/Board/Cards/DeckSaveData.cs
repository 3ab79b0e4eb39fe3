namespace MORV.Shared;

/// <summary>The saved state of one deck. Cards are identified by their ids within the deck.</summary>
public sealed class DeckSaveData
{
    private readonly List<int> m_seenCards = [];
    private readonly List<int> m_drawnCards = [];
    private bool m_seenAllCards;
    private int m_seed;

    /// <summary>The seed of the shuffle. Setting it shuffles the deck again, with no cards drawn.</summary>
    public int Seed
    {
        get => m_seed;
        set
        {
            m_seed = value;
            m_drawnCards.Clear();
        }
    }

    /// <summary>The cards drawn since the last shuffle, in their order.</summary>
    public IReadOnlyList<int> DrawnCards => m_drawnCards;

    [PublicAPI] public int SeenCardCount => m_seenCards.Count;

    public void CardDrawn(int cardID)
    {
        if (!m_seenCards.Contains(cardID))
            m_seenCards.Add(cardID);
        m_drawnCards.Add(cardID);
    }

    public bool HasSeenCard(int cardID) => m_seenAllCards || m_seenCards.Contains(cardID);

    [PublicAPI]
    public void ClearDrawnCards() => m_drawnCards.Clear();

    [PublicAPI]
    public void MarkAllCardsSeen() => m_seenAllCards = true;

    public void Sync(DeckInstance deck)
    {
        Seed = deck.Seed;
        deck.GetDrawnCards().ForEach(CardDrawn);
    }

    public DeckInitInfo GetInitInfo() => new(m_seed, [.. m_drawnCards]);
}
