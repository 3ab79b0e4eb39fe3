namespace MORV.Client;

/// <summary>Who gives a fight its face on a screen.</summary>
public static class Foes
{
    /// <summary>The one whom the last wave marks out, or else the one who stands farthest back.</summary>
    public static CombatantTemplate? GetLeader(this GameSession session, int encounterTID)
    {
        var wave = session.Loader.LoadAsset<EncounterCardTemplate>(encounterTID)?.Waves.LastOrDefault();
        var foes = wave?.Combatants.OfType<WaveDataCombatant>().Where(foe => foe.m_combatantTID != tid.NULL).ToList() ?? [];
        var leader = foes.FindLast(foe => foe.m_highLightInUI) ?? foes.LastOrDefault();
        return session.Loader.LoadAsset<CombatantTemplate>(leader?.m_combatantTID ?? tid.NULL);
    }

    public static CombatantTemplate? GetWanted(this GameSession session, BountyBoardSaveData.BountySaveData bounty) =>
        session.GetLeader(session.Loader.LoadAsset<TileTemplate>(bounty.m_bountyTileTID)?.GetFirstCardTID(session.Loader) ?? tid.NULL);
}
