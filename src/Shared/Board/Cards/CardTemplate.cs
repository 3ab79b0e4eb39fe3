namespace MORV.Shared;

/// <summary>A card that a tile can draw.</summary>
public abstract class CardTemplate : TemplateObject, IHasAppearance, IHasDescriptors
{
    private readonly AppearanceComponent? m_appearance;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];

    /// <summary>Decks that aren't shuffled begin with the lowest number.</summary>
    private readonly int m_priority;

    public int Priority => m_priority;
    public AppearanceComponent? Appearance => m_appearance;
    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;

    /// <summary>Whether the card needs no input, because its rewards have already come with the move.</summary>
    public virtual bool IsDisplayOnly => false;

    public static void PlayCard(int cardTID, EventParticipant participant, BoardGameInstance game)
    {
        if (game.GameSession.Loader.LoadAsset<CardTemplate>(cardTID)?.CreateAction(participant) is { } action)
            game.QueueAction(action);
    }

    /// <summary>Returns the action that shows the card, or null if there is nothing to show.</summary>
    public abstract BoardAction? CreateAction(EventParticipant participant);

    public virtual bool IsValidPull(EventParticipant participant) => true;
}

/// <summary>Lets a tile skip certain cards of its deck.</summary>
public abstract class CardValidator : PolymorphicObject
{
    public abstract bool IsValid(int cardTID, EventParticipant participant);
}
