namespace MORV.Client;

/// <summary>Finds the enemy who represents a fight on a screen.</summary>
public static class EnemyFinder
{
    /// <summary>Returns the highlighted enemy of the last wave, otherwise the one at the very back.</summary>
    /// <param name="tile">The fight's tile. If one of the enemies is already visible on it, that one is returned.</param>
    public static CombatantTemplate? GetLeadingEnemy(this GameSession session, int encounterTID, TileTemplate? tile = null)
    {
        var wave = session.Loader.LoadAsset<EncounterCardTemplate>(encounterTID)?.Waves.LastOrDefault();
        var foes = wave?.Combatants.OfType<WaveDataCombatant>().Where(foe => foe.m_combatantTID != tid.NULL).ToList() ?? [];
        var leader = foes.Find(StandsThere) ?? foes.FindLast(foe => foe.m_highLightInUI) ?? foes.LastOrDefault();
        return Load(leader);

        CombatantTemplate? Load(WaveDataCombatant? foe) => session.Loader.LoadAsset<CombatantTemplate>(foe?.m_combatantTID ?? tid.NULL);

        bool StandsThere(WaveDataCombatant foe) =>
            tile?.BlockadeDisplay is AnimatedFaceOffDisplayType gate && Load(foe)?.Appearance?.VisualTID == gate.m_opponentVisualTID;
    }

    public static CombatantTemplate? GetBountyTarget(this GameSession session, BountyBoardSaveData.BountySaveData bounty) =>
        session.Loader.LoadAsset<CombatantTemplate>(CombatantHelpers.GetBackLineCombatant(bounty.m_bountyTileTID));
}
