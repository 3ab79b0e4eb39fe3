namespace MORV.Shared;

/// <summary>How a reward is animated as it flies to its destination. The defaults are those for items.</summary>
public interface ITravelableSKU
{
    /// <summary>Whether currency counters are notified, even if nothing flies.</summary>
    bool NotifiesCurrencyActions(GameSession session) => false;

    /// <summary>Whether the reward flies to the currencies if it has no destination of its own. Otherwise it flies to the inventory.</summary>
    bool UsesCurrencyTravelTarget(GameSession session) => false;

    /// <summary>Creates in advance the tiles that the effects will carry.</summary>
    /// <param name="prefill">Creates a number of tiles for a reward. Only the UI knows their layout.</param>
    void CacheExtraVisuals(GameSession session, MORVDisplayInfo displayInfo, int effectCount, Action<MORVDisplayInfo, int> prefill)
    {
        if (EffectCreatesSubEntry(session))
            prefill(displayInfo, effectCount);
    }

    /// <summary>Returns what the effects display: the first entry of this list. If it is empty, nothing flies.</summary>
    IReadOnlyList<DisplayInfo> CreateDisplayInfoForTravelEffect(GameSession session, int amount) =>
        (this as ItemCreator)?.CreateDisplayInfo(session, amount) ?? [];

    /// <summary>Whether each effect carries a small tile of the reward.</summary>
    bool EffectCreatesSubEntry(GameSession session) => true;

    /// <param name="usualMax">The UI's limit for the number of effects.</param>
    int GetMaxEffectCount(GameSession session, int skuAmount, int usualMax) => Math.Min(skuAmount, usualMax);

    /// <summary>Returns 0 to use the effect of the display info.</summary>
    int GetOverrideTravelEffectTID(GameSession session) => 0;
}
