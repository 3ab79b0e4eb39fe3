using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts cards drawn on tiles.</summary>
public sealed class CardDrawnProgressCounter : ProgressCounterT<CardDrawnEventData>
{
    /// <summary>Cards, or descriptors that a card has; 0 for any. A card has to match both.</summary>
    [TemplateIDField(typeof(CardTemplate), typeof(DescriptorTemplate))] public int m_tid0, m_tid1;

    protected override int GetProgressForEventInternal(GoalInstance goal, CardDrawnEventData data) =>
        CardMatcher.Fits(data.Loader, data.CardTID, m_tid0, m_tid1) ? 1 : 0;
}

/// <summary>Counts cards that the player has played from the hand.</summary>
public sealed class CardUsedProgressCounter : ProgressCounterT<CardUsedData>
{
    /// <summary>Cards; 0 for any. A card has to match both.</summary>
    [TemplateIDField(typeof(InventoryCardTemplate))] public int m_tid0, m_tid1;

    protected override int GetProgressForEventInternal(GoalInstance goal, CardUsedData data) =>
        CardMatcher.Fits(data.Loader, data.CardTID, m_tid0, m_tid1) ? 1 : 0;
}

public sealed class CardDrawnEventData(int cardTID, AssetLoader loader) : EventData
{
    public int CardTID { get; } = cardTID;
    public AssetLoader Loader { get; } = loader;
}

public sealed class CardUsedData(int cardTID, AssetLoader loader) : EventData
{
    public int CardTID { get; } = cardTID;
    public AssetLoader Loader { get; } = loader;
}

internal static class CardMatcher
{
    public static bool Fits(AssetLoader loader, int cardTID, params ReadOnlySpan<int> wanted)
    {
        // Cards in the hand have a different template class than cards of a deck.
        if (loader.LoadAsset<TemplateObject>(cardTID) is not { } card)
            return false;
        foreach (var id in wanted)
        {
            if (id != tid.NULL && id != card.TID && (card as IHasDescriptors)?.DescriptorTIDs.Contains(id) != true)
                return false;
        }
        return true;
    }
}
