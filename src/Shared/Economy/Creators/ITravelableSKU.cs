namespace MORV.Shared;

/// <summary>How a reward flies to its place. What isn't said otherwise flies as an item does.</summary>
public interface ITravelableSKU
{
    /// <summary>Whether the currency counters are told, also when nothing flies.</summary>
    bool NotifiesCurrencyActions(GameSession session) => false;

    /// <summary>Without a target of its own: to the currencies, or to the bag.</summary>
    bool UsesCurrencyTravelTarget(GameSession session) => false;

    /// <summary>Whether each effect carries a small tile of the reward.</summary>
    bool EffectCreatesSubEntry(GameSession session) => true;

    /// <param name="usualMax">The most that the UI lets fly.</param>
    int GetMaxEffectCount(GameSession session, int skuAmount, int usualMax) => Math.Min(skuAmount, usualMax);

    /// <summary>0: that of the display info.</summary>
    int GetOverrideTravelEffectTID(GameSession session) => 0;
}
