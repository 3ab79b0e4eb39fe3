namespace MORV.Shared;

/// <summary>Landing here draws a card.</summary>
public sealed class DeckTileFunction : TileFunction
{
    /// <summary>Draws from anywhere in the deck instead of from its top.</summary>
    public bool m_shuffle;

    /// <summary>Fills the deck again when it has nothing left for this tile, even if the deck itself doesn't loop.</summary>
    public bool m_loop;

    /// <summary>Only cards that have all of these are drawn.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_cardFilterDescriptorTIDs = [];

    /// <summary>Of several cards drawn, the one with the lowest priority number is played.</summary>
    public int m_drawCount = 1;

    [TemplateIDField(typeof(DeckTemplate), Required = true)] public int m_deckTID;
    public CardValidator? m_cardValidator;

    public bool MatchesFilter(CardTemplate card) => m_cardFilterDescriptorTIDs.All(card.m_descriptorTIDs.Contains);

    public bool CanDraw(CardTemplate card, EventParticipant participant) =>
        MatchesFilter(card) && card.IsValidPull(participant) && (m_cardValidator?.IsValid(card.TID, participant) ?? true);

    public override IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex) => [this];
}
