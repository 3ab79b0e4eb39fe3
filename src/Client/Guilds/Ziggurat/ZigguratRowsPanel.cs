namespace MORV.Client;

/// <summary>A stage with several encounters side by side.</summary>
public abstract class ZigguratRowsPanel : ZigguratTabPanelBase
{
    [FromLayout] protected readonly SceneObject m_entryAnchor = null!;

    protected readonly List<ZigguratEnemyEntry> m_enemyEntries = [];

    public override void Refresh() => RecreateEnemyEntries();

    protected override void OnDeactivated() => DestroyEnemyEntries();

    protected abstract void CreateEnemyEntries();

    protected virtual void DestroyEnemyEntries() => GameObjectPool.ReleaseAllToPool(m_enemyEntries);

    /// <inheritdoc cref="ZigguratTabPanelBase.CreateEnemyEntry"/>
    protected void AddEnemyEntry(CharacterEntry.EntryInitData initData, CombatPhaseInitInfo combatInitInfo, bool showEncounterInProgress)
    {
        if (CreateEnemyEntry(m_enemyEntryTID, m_entryAnchor, initData, combatInitInfo, showEncounterInProgress) is { } entry)
            m_enemyEntries.Add(entry);
    }

    private void RecreateEnemyEntries()
    {
        DestroyEnemyEntries();
        CreateEnemyEntries();
        var next = m_enemyEntries.Find(entry => entry is { IsDead: false, IsTaken: false }) ?? m_enemyEntries.Find(entry => !entry.IsDead);
        m_enemyEntries.ForEach(entry => entry.SetNext(entry == next));
    }
}
