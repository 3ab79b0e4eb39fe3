namespace MORV.Client;

/// <summary>Alerts for inventory cards that the player hasn't seen, by the id of the card's creator.</summary>
public sealed class UnseenCardAlertHandler : MappedAlertHandlerT<int>
{
    private readonly List<int> m_unseenCards = [];
    private readonly List<CardCreator> m_cardCreators = [];

    public override string AlertName => "UnseenCard";

    public override void Initialize()
    {
        m_cardCreators.AddRange(Session.ItemFactory.AllCreators.OfType<CardCreator>());
        PlayerDataManager.OnUnseenCardsChanged += UpdateState;
        UpdateState();
    }

    private void UpdateState()
    {
        m_unseenCards.Clear();
        PlayerDataManager.Instance.GetUnseenCards(m_unseenCards);
        m_cardCreators.ForEach(card => SetAlertActive((int)card.ID, m_unseenCards.Contains((int)card.ID)));
    }
}

public sealed class AnyUnseenCardAlertHandler : AnyUnseenAlertHandler
{
    public override string AlertName => "AnyUnseenCard";

    protected override bool IsAnyUnseen => Player.AnyCardUnseen();

    public override void Initialize()
    {
        PlayerDataManager.OnUnseenCardsChanged += UpdateState;
        base.Initialize();
    }
}
