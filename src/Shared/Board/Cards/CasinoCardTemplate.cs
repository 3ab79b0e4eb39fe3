namespace MORV.Shared;

/// <summary>A game of chance, in which the player rolls dice against a gambler.</summary>
[CreateETLObjectType("casinocard")]
public sealed class CasinoCardTemplate : CardTemplate
{
    /// <summary>The stake. The player wins or loses all of it.</summary>
    [ReorderableListField] public List<CurrencyAmount> m_ante = [];

    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] public List<int> m_diceTIDs = [];
    public LocalizationText? m_winPrompt;
    public LocalizationText? m_lossPrompt;
    public LocalizationText? m_tiePrompt;
    [TemplateIDField] public int m_potImageTID;

    /// <summary>Creates the dice for one of the two players.</summary>
    public DieCollection CreateDice(GameSession session) =>
        new(m_diceTIDs.SelectMany(dieTID => DieCollection.Create(dieTID, session).Dice));

    public override BoardAction CreateAction(EventParticipant participant) => new PresentCasinoAction(this);
}
