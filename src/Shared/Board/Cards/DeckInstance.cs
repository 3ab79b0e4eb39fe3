namespace MORV.Shared;

/// <summary>A deck on the board, restored from its seed and the cards drawn so far. Only the service draws from it.</summary>
public sealed class DeckInstance
{
    private readonly AssetLoader m_loader;
    private readonly List<DeckTemplate.CardIDInfo> m_drawnCards = [];
    private List<DeckTemplate.CardIDInfo> m_undrawnCards = [];

    private DeckInstance(DeckTemplate template, DeckInitInfo initInfo, AssetLoader loader)
    {
        Template = template;
        m_loader = loader;
        CreateNewCards(initInfo);
    }

    public DeckTemplate Template { get; }
    public int Seed { get; private set; }

    /// <summary>The remaining cards, the top one first.</summary>
    public IReadOnlyList<DeckTemplate.CardIDInfo> UndrawnCards => m_undrawnCards;

    [PublicAPI] public bool IsEmpty => m_undrawnCards.Count == 0;
    [PublicAPI] public int CardCount => m_undrawnCards.Count;
    [PublicAPI] public int TotalCardsInDeck => Template.Cards.Count;

    public static DeckInstance? CreateDeckInstance(int deckTID, DeckInitInfo initInfo, AssetLoader loader) =>
        loader.LoadAsset<DeckTemplate>(deckTID) is { } template ? new DeckInstance(template, initInfo, loader) : null;

    /// <summary>Compares cards for a deck that isn't shuffled: by priority, with cards that can't be loaded at the end.</summary>
    public static int CardSorter(AssetLoader? loader, DeckTemplate.CardIDInfo left, DeckTemplate.CardIDInfo right)
    {
        if (loader is null)
            return 0;
        var one = loader.LoadAsset<CardTemplate>(left.CardTID);
        var other = loader.LoadAsset<CardTemplate>(right.CardTID);
        return one is null || other is null ? (one is null).CompareTo(other is null) : one.Priority.CompareTo(other.Priority);
    }

    /// <summary>Returns the ids within the deck of all cards drawn so far, in their order.</summary>
    public List<int> GetDrawnCards() => m_drawnCards.ConvertAll(card => card.CardID);

    /// <returns>The card to play; null when the deck has none for this tile.</returns>
    public CardTemplate? Draw(DeckTileFunction tile, EventParticipant participant, RNGContainer random) =>
        Enumerable.Range(0, Math.Max(tile.m_drawCount, 0))
            .Select(_ => DrawOne(tile, participant, random))
            .OfType<CardTemplate>()
            .MinBy(card => card.Priority);

    private CardTemplate? DrawOne(DeckTileFunction tile, EventParticipant participant, RNGContainer random)
    {
        bool Fits(DeckTemplate.CardIDInfo entry) => Load(entry) is { } card && tile.CanDraw(card, participant);

        var last = m_drawnCards.LastOrDefault();
        if (!m_undrawnCards.Any(Fits) && (Template.CanLoop || tile.m_loop))
            CreateNewCards(new DeckInitInfo(random.Next(int.MaxValue), []));

        // After a refill, don't begin with the card that was drawn last.
        var fitting = m_undrawnCards.FindAll(Fits);
        if (fitting.Count > 1)
            fitting.RemoveAll(entry => entry == last);
        if (fitting.Count == 0)
            return null;

        var drawn = fitting[tile.m_shuffle ? random.Next(fitting.Count) : 0];
        MarkDrawn(drawn);
        return Load(drawn);
    }

    private void CreateNewCards(DeckInitInfo initInfo)
    {
        Seed = initInfo.Seed;
        m_drawnCards.Clear();
        m_undrawnCards = [.. Template.Cards.OfType<DeckTemplate.CardIDInfo>()];
        if (Template.ShouldShuffle)
            m_undrawnCards.Shuffle(new SubtractiveRandom(Seed));
        else
            m_undrawnCards = [.. m_undrawnCards.Order(Comparer<DeckTemplate.CardIDInfo>.Create(Compare))];

        foreach (var cardID in initInfo.DrawnCards)
        {
            if (m_undrawnCards.Find(entry => entry.CardID == cardID) is { } drawn)
                MarkDrawn(drawn);
        }

        int Compare(DeckTemplate.CardIDInfo left, DeckTemplate.CardIDInfo right) => CardSorter(m_loader, left, right);
    }

    private void MarkDrawn(DeckTemplate.CardIDInfo entry)
    {
        m_undrawnCards.Remove(entry);
        m_drawnCards.Add(entry);
    }

    private CardTemplate? Load(DeckTemplate.CardIDInfo entry) => m_loader.LoadAsset<CardTemplate>(entry.CardTID);
}
