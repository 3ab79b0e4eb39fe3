namespace MORV.Client;

/// <summary>The second stage. All its enemies share an effect, which is shown below them.</summary>
public sealed class ZigguratStage2Panel : ZigguratRowsPanel
{
    [FromLayout] private readonly AppearanceVisualPanel? m_enchantVisual;

    public override void Refresh()
    {
        RefreshEnchantVisual();
        base.Refresh();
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

    protected override void CreateEnemyEntries()
    {
        if (m_activityData is not { Stage2Encounters: { } encounters })
            return;
        var survivors = 0;
        var flags = CharacterEntryUIElementsFlagsHelpers.FromBools(
            hideLevel: false, hideShards: true, hideAlerts: true, hideHealth: false, hideElement: false);
        foreach (var encounter in encounters)
        {
            if (SetUp(encounter) is not var (initInfo, enemy, position))
                continue;
            UpdateHPForHighlightedCharacter(encounter, position, enemy);
            survivors += enemy.IsAlive ? 1 : 0;
            AddEnemyEntry(
                new(enemy, showLockedState: false, flags, addedStats: encounter.GetAddedStatsForPosition(position)), initInfo,
                showEncounterInProgress: false);
        }
        m_enemyEntries.ForEach(entry => entry.RefreshStageMetaBuff(m_activityData.Stage2MetaBuffTID, entry.IsDead, survivors));
        RefreshEnemyHealthBar();
    }
}
