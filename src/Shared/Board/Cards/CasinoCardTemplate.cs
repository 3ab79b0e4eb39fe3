namespace MORV.Shared;

/// <summary>A game of chance, in which the player rolls dice against a gambler.</summary>
[CreateETLObjectType("casinocard")]
public sealed class CasinoCardTemplate : CardTemplate
{
    /// <summary>The stake. The player wins or loses all of it.</summary>
    [ReorderableListField] private readonly List<CurrencyAmount> m_ante = [];

    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] private readonly List<int> m_diceTIDs = [];
    private readonly LocalizationText? m_winPrompt;
    private readonly LocalizationText? m_lossPrompt;
    private readonly LocalizationText? m_tiePrompt;
    [TemplateIDField] private readonly int m_potImageTID;

    public IReadOnlyList<CurrencyAmount> Ante => m_ante;
    public IReadOnlyList<int> DiceTIDs => m_diceTIDs;
    public LocalizationText? WinPrompt => m_winPrompt;
    public LocalizationText? LossPrompt => m_lossPrompt;
    public LocalizationText? TiePrompt => m_tiePrompt;
    public int PotImageTID => m_potImageTID;

    /// <summary>Creates the dice for one of the two players.</summary>
    public DieCollection CreateDice(GameSession session) =>
        new(m_diceTIDs.SelectMany(dieTID => DieCollection.Create(dieTID, session).Dice));

    public override BoardAction CreateAction(EventParticipant participant) => new PresentCasinoAction(this);
}
