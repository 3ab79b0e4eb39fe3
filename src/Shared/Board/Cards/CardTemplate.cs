namespace MORV.Shared;

/// <summary>A card that a tile can draw.</summary>
public abstract class CardTemplate : TemplateObject, IHasAppearance, IHasDescriptors
{
    public AppearanceComponent? m_appearance;
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    /// <summary>In an unshuffled deck the lowest number comes first.</summary>
    public int m_priority;

    public AppearanceComponent? Appearance => m_appearance;
    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;

    /// <summary>The card asks nothing of the player: what it gives came with the move.</summary>
    public virtual bool IsDisplayOnly => false;

    public static void PlayCard(int cardTID, EventParticipant participant, BoardGameInstance game)
    {
        if (game.GameSession.Loader.LoadAsset<CardTemplate>(cardTID)?.CreateAction(participant) is { } action)
            game.QueueAction(action);
    }

    /// <summary>What shows the card; null when there is nothing to show.</summary>
    public abstract BoardAction? CreateAction(EventParticipant participant);

    public virtual bool IsValidPull(EventParticipant participant) => true;
}

/// <summary>Lets a tile pass over cards of its deck.</summary>
public abstract class CardValidator : PolymorphicObject
{
    public abstract bool IsValid(int cardTID, EventParticipant participant);
}
