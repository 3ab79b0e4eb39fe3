namespace MORV.Shared;

/// <summary>All changes that an answer makes to the cards in the player's hand.</summary>
public sealed class CardModifications
{
    private readonly List<AddCardMod> m_addedCards = [];
    private readonly Dictionary<int, int> m_removedCards = [];

    public IReadOnlyList<AddCardMod> AddedCards => m_addedCards;

    /// <summary>How many of each card were removed, by template id.</summary>
    public IReadOnlyDictionary<int, int> RemovedCards => m_removedCards;

    public bool HasModifications => m_addedCards.Count > 0 || m_removedCards.Count > 0;

    public void Add(AddCardMod mod) => m_addedCards.Add(mod);

    public void Remove(int cardTID, int count) => m_removedCards[cardTID] = m_removedCards.GetValueOrDefault(cardTID) + count;
}

public sealed class AddCardMod : SourcedModification
{
    public int CardTID { get; init; }
    public int Count { get; init; }
}
