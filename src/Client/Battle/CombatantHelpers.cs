namespace MORV.Client;

public static class CombatantHelpers
{
    /// <summary>Returns the enemy who represents a tile: the first one in the back line of its encounter.</summary>
    /// <returns>0 if there is none.</returns>
    public static int GetBackLineCombatant(int tileTID)
    {
        var loader = Session.Loader;
        if (loader.LoadAsset<TileTemplate>(tileTID)?.GetFirstCardTID(loader) is not { } cardTID
            || loader.LoadAsset<EncounterCardTemplate>(cardTID) is not { } card)
            return tid.NULL;
        var (first, last) = card.GetBacklineRanges(CombatTeamID.Enemy);
        return card.GetFirstAvailableWave(Session)?.Combatants
            .Where((foe, index) => index >= first && index <= last && foe is { m_combatantTID: not tid.NULL })
            .FirstOrDefault()?.m_combatantTID ?? tid.NULL;
    }
}
