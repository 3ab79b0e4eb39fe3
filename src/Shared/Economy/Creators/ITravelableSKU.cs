namespace MORV.Shared;

/// <summary>How a reward flies to its place. What isn't said otherwise flies as an item does.</summary>
public interface ITravelableSKU
{
    /// <summary>Whether the currency counters are told, also when nothing flies.</summary>
    bool NotifiesCurrencyActions(GameSession session) => false;

    /// <summary>Without a target of its own: to the currencies, or to the bag.</summary>
    bool UsesCurrencyTravelTarget(GameSession session) => false;

    /// <summary>Has the tiles ready that its effects will carry.</summary>
    /// <param name="prefill">Makes so many tiles for a reward. Only the UI knows their layout.</param>
    void CacheExtraVisuals(GameSession session, MORVDisplayInfo displayInfo, int effectCount, Action<MORVDisplayInfo, int> prefill)
    {
        if (EffectCreatesSubEntry(session))
            prefill(displayInfo, effectCount);
    }

    /// <summary>The effects show the first of them; with none, nothing flies.</summary>
    IReadOnlyList<DisplayInfo> CreateDisplayInfoForTravelEffect(GameSession session, int amount) =>
        (this as ItemCreator)?.CreateDisplayInfo(session, amount) ?? [];

    /// <summary>Whether each effect carries a small tile of the reward.</summary>
    bool EffectCreatesSubEntry(GameSession session) => true;

    /// <param name="usualMax">The most that the UI lets fly.</param>
    int GetMaxEffectCount(GameSession session, int skuAmount, int usualMax) => Math.Min(skuAmount, usualMax);

    /// <summary>0: that of the display info.</summary>
    int GetOverrideTravelEffectTID(GameSession session) => 0;
}
