namespace MORV.Client;

/// <summary>Finds the final enemies of a difficulty, and creates the entries for them and for the party.</summary>
internal static class TwilightHallsFighters
{
    /// <returns>The boss's template id (0 if none is marked) and all enemies. Null if the difficulty has no such battle.</returns>
    public static (int BossTID, CombatTeam Team)? GetBossWave(MORVActivityInstance? activity, int difficultyIndex)
    {
        if (CombatPhaseInitInfo.CreateTwilightHallsFightInitInfo(Session, activity, difficultyIndex) is not { EncounterCard: { } card } initInfo)
            return null;
        var index = card.GetDisplayWaveIndex(initInfo);
        return card.GetWave(index) is { } wave && initInfo.EnemyTeam?.GetCombatTeam(Session, initInfo, index, null, includeDead: false) is { } team
            && team.IsValid() ? (wave.Combatants.FirstOrDefault(enemy => enemy is { m_highLightInUI: true })?.m_combatantTID ?? tid.NULL, team) : null;
    }

    /// <summary>Returns a pooled entry for a hero or an enemy, placed under an anchor.</summary>
    public static CharacterEntry? CreateEntry(
        int entryTID, SceneObject anchor, CombatantSaveData fighter, Action<CharacterEntry>? onClicked, Action? onHeld = null)
    {
        if (GameObjectPool.GetFromPool<CharacterEntry>(entryTID, anchor) is not { } entry)
            return null;
        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(false, hideShards: false, hideAlerts: true, hideHealth: true, false);
        entry.Owner.Box.FullReset();
        entry.Owner.IsActive = true;
        entry.Initialize(new(fighter, hideFlags: hidden, inventory: [.. Session.ItemSaveDatas]), onClicked, onHeld);
        return entry;
    }
}
