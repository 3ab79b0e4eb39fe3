namespace MORV.Shared;

/// <summary>The cards that a kind of tile draws from.</summary>
[CreateETLObjectType("deck")]
public sealed class DeckTemplate : TemplateObject
{
    /// <summary>Unshuffled, the cards come by their priority.</summary>
    public bool m_shuffle;

    /// <summary>When it has run out, all cards go back in.</summary>
    public bool m_loop;

    [ReorderableListField] public List<CardIDInfo> m_cards = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    public bool ShouldShuffle => m_shuffle;
    public bool CanLoop => m_loop;

    public override void Check(ContentReport report)
    {
        if (m_cards.Exists(card => card is null))
            report.Error(this, nameof(m_cards), "an empty entry is no card");
        if (m_cards.DistinctBy(card => card?.m_cardID).Count() < m_cards.Count)
            report.Error(this, nameof(m_cards), "saves tell the cards of a deck apart by m_cardID: each needs its own");
    }

    public sealed class CardIDInfo
    {
        public int m_cardID;
        [TemplateIDField(typeof(CardTemplate), Required = true)] public int m_cardTID;

        public int CardID => m_cardID;
        public int CardTID => m_cardTID;
    }
}

/// <summary>How a deck stands: its shuffle, and the ids of the cards drawn since.</summary>
public sealed record DeckInitInfo(int Seed, IReadOnlyList<int> DrawnCards);
