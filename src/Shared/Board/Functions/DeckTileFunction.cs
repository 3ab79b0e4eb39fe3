namespace MORV.Shared;

/// <summary>Draws a card when the token lands on the tile.</summary>
public sealed class DeckTileFunction : TileFunction
{
    /// <summary>Whether to draw a random card instead of the top one.</summary>
    public bool m_shuffle;

    /// <summary>Whether this tile refills the deck if it has no fitting card left. Decks that loop are refilled in any case.</summary>
    public bool m_loop;

    /// <summary>Only cards with all of these descriptors are drawn.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_cardFilterDescriptorTIDs = [];

    /// <summary>How many cards are drawn. Of these, the one with the lowest priority number is played.</summary>
    public int m_drawCount = 1;

    [TemplateIDField(typeof(DeckTemplate), Required = true)] public int m_deckTID;
    public CardValidator? m_cardValidator;

    public bool MatchesFilter(CardTemplate card) => m_cardFilterDescriptorTIDs.All(card.DescriptorTIDs.Contains);

    public bool CanDraw(CardTemplate card, EventParticipant participant) =>
        MatchesFilter(card) && card.IsValidPull(participant) && (m_cardValidator?.IsValid(card.TID, participant) ?? true);

    public override IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex) => [this];
}
