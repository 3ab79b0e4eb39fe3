namespace MORV.Client;

// The rows for the boss and the enemies who live in it. A click on a row shows more about them.
public sealed partial class GuildBossUI
{
    public void RecreateCharacterEntries()
    {
        DestroyCharacterEntries();
        CreateCharacterEntries();
    }

    /// <returns>Null if there is no wave, or nobody in it.</returns>
    public CombatTeam? GetCurrentWaveEnemyTeam() =>
        m_combatInitInfo is { EncounterCard: { } card, EnemyTeam: { } enemies }
        && card.GetDisplayWaveIndex(m_combatInitInfo) is >= 0 and var index
        && enemies.GetCombatTeam(Session, m_combatInitInfo, index, rng: null, includeDead: false) is { } team && team.IsValid()
            ? team
            : null;

    public void CreateBoss(WaveData wave)
    {
        var position = wave.Combatants.FindIndex(enemy => enemy is { m_highLightInUI: true });
        if (position < 0 || GetCurrentWaveEnemyTeam()?.GetCombatant(position) is not { } boss)
            return;
        m_bossEntry = CreateCharacterEntry(boss, m_bossAnchor, hideShards: false);
        RefreshBossImage(boss.CombatantTID);
    }

    /// <summary>Creates the rows of the enemies who live in the boss. They are shown as strong as the boss is when it is fought.</summary>
    public void CreateMimics(WaveData wave)
    {
        if (m_combatInitInfo?.EncounterCard is not GuildBossFightEncounterTemplate card)
            return;
        var progress = new ProgressionSaveData(null, wave.GetCombatantProgression(new(Session)));
        foreach (var (combatantTID, anchor) in card.AdditionalCombatantTIDs.Zip(m_mimicsAnchors).Where(pair => pair.First != tid.NULL))
        {
            var mimic = new CombatantSaveData(combatantTID, InventoryHelpers.BAD_INVENTORY_GUID_STR, progress, 0);
            if (CreateCharacterEntry(mimic, anchor, hideShards: true) is { } entry)
                m_mimicEntries.Add(entry);
        }
    }

    /// <returns>Null if there is nothing to show.</returns>
    public static CharacterEntry? CreateCharacterEntry(CombatantSaveData? saveData, SceneObject? parentAnchor, bool hideShards)
    {
        if (saveData is null || parentAnchor is null
            || AssetCacher.Instance.CacheAsset<CombatantTemplate>(saveData.CombatantTID)?.Appearance is not { ScaledEntryVisualTID: not tid.NULL and var rowTID }
            || GameObjectPool.GetFromPool<CharacterEntry>(rowTID, parentAnchor) is not { } entry)
            return null;
        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(
            hideLevel: false, hideShards, hideAlerts: true, hideHealth: true, hideElement: false);
        entry.Initialize(new(saveData, showLockedState: false, hidden), InCombatCharacterInspectorUI.OpenUI);
        entry.Owner.IsActive = true;
        entry.ObjectTransform.FullReset(resetAnchor: true);
        return entry;
    }

    public void RefreshBossImage(int bossTID) =>
        m_bossVisualPanel?.Initialize(AssetCacher.Instance.CacheAsset<CombatantTemplate>(bossTID)?.Appearance);

    public void CreateCharacterEntries()
    {
        if (m_combatInitInfo?.EncounterCard is not { } card || card.Waves.ElementAtOrDefault(card.GetDisplayWaveIndex(m_combatInitInfo)) is not { } wave)
            return;
        CreateBoss(wave);
        CreateMimics(wave);
    }

    public void DestroyCharacterEntries()
    {
        GameObjectPool.ReleaseToPool(m_bossEntry);
        m_bossEntry = null;
        GameObjectPool.ReleaseAllToPool(m_mimicEntries);
    }
}
