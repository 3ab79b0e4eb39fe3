namespace MORV.Shared;

/// <summary>A game of chance: the player's dice against the gambler's.</summary>
[CreateETLObjectType("casinocard")]
public sealed class CasinoCardTemplate : CardTemplate
{
    /// <summary>All of it is won, or lost.</summary>
    [ReorderableListField] public List<CurrencyAmount> m_ante = [];

    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] public List<int> m_diceTIDs = [];
    public LocalizationText? m_winPrompt;
    public LocalizationText? m_lossPrompt;
    public LocalizationText? m_tiePrompt;
    [TemplateIDField] public int m_potImageTID;

    /// <summary>The dice of one side.</summary>
    public DieCollection CreateDice(GameSession session) =>
        new(m_diceTIDs.SelectMany(dieTID => DieCollection.Create(dieTID, session).Dice));

    public override BoardAction CreateAction(EventParticipant participant) => new PresentCasinoAction(this);
}
