namespace MORV.Shared;

/// <summary>The cards that can be drawn on a type of tile.</summary>
[CreateETLObjectType("deck")]
public sealed class DeckTemplate : TemplateObject
{
    /// <summary>If false, the cards are drawn in the order of their priority.</summary>
    private readonly bool m_shuffle;

    /// <summary>Whether all cards are put back once the deck is empty.</summary>
    private readonly bool m_loop;

    [ReorderableListField] private readonly List<CardIDInfo> m_cards = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];

    public IReadOnlyList<CardIDInfo> Cards => m_cards;
    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;
    public bool ShouldShuffle => m_shuffle;
    public bool CanLoop => m_loop;

    public override void Check(ContentReport report)
    {
        if (m_cards.Exists(card => card is null))
            report.Error(this, nameof(m_cards), "an entry is empty");
        if (m_cards.DistinctBy(card => card?.CardID).Count() < m_cards.Count)
            report.Error(this, nameof(m_cards), "each card in a deck needs its own m_cardID, by which saves identify it");
    }

    public sealed class CardIDInfo : AutoPropertyBase
    {
        public int m_cardID;
        [TemplateIDField(typeof(CardTemplate), Required = true)] public int m_cardTID;

        public int CardID => m_cardID;
        public int CardTID => m_cardTID;
    }
}

/// <summary>The state of a deck: the seed of its shuffle, and the ids of the cards drawn since.</summary>
public sealed record DeckInitInfo(int Seed, IReadOnlyList<int> DrawnCards);
