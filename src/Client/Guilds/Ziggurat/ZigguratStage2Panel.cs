namespace MORV.Client;

/// <summary>The second stage: its enemies have something in common, which is told beneath them.</summary>
public sealed class ZigguratStage2Panel : ZigguratTabPanelBase
{
    private readonly SceneObject m_entryAnchor = null!;
    private readonly AppearanceVisualPanel? m_enchantVisual;

    private readonly List<ZigguratEnemyEntry> m_enemyEntries = [];

    public override void Refresh()
    {
        RefreshEnchantVisual();
        RecreateEnemyEntries();
    }

    public void RefreshEnchantVisual()
    {
        if (m_activityData is not null)
            m_enchantVisual?.Initialize(m_activityData.GetMetaBuff(Session.Loader)?.Appearance);
    }

    public void RefreshEnemyHealthBar()
    {
        foreach (var entry in m_enemyEntries)
        {
            var enemy = ZigguratHelper.GetHighlightedCharacterInfo(Session, entry.CombatInitInfo!, entry.EncounterSaveData!, out var position);
            if (enemy is not null && position != -1)
                entry.RefreshHP(UpdateHPForHighlightedCharacter(entry.EncounterSaveData, position, enemy));
        }
    }

    protected override void OnDeactivated() => DestroyEnemyEntries();

    private void RecreateEnemyEntries()
    {
        DestroyEnemyEntries();
        CreateEnemyEntries();
    }

    private void DestroyEnemyEntries()
    {
        m_enemyEntries.ForEach(GameObjectPool.ReleaseToPool);
        m_enemyEntries.Clear();
    }

    private void CreateEnemyEntries()
    {
        if (m_activityData is not { Stage2Encounters: { } encounters })
            return;
        var survivors = 0;
        var flags = CharacterEntryUIElementsFlagsHelpers.FromBools(false, true, true, false, false);
        foreach (var encounter in encounters)
        {
            if (SetUp(encounter) is not var (initInfo, enemy, position))
                continue;
            UpdateHPForHighlightedCharacter(encounter, position, enemy);
            survivors += enemy.IsAlive ? 1 : 0;
            var initData = new CharacterEntry.EntryInitData(enemy, showLockedState: false, flags, addedStats: encounter.GetAddedStatsForPosition(position));
            if (CreateEnemyEntry(m_enemyEntryTID, m_entryAnchor, initData, initInfo, showEncounterInProgress: false) is { } entry)
                m_enemyEntries.Add(entry);
        }
        m_enemyEntries.ForEach(entry => entry.RefreshStageMetaBuff(m_activityData.Stage2MetaBuffTID, entry.IsDead, survivors));
        RefreshEnemyHealthBar();
    }
}
