namespace MORV.Client;

/// <summary>The last stage, with a single enemy and its remaining health.</summary>
public sealed class ZigguratStage3Panel : ZigguratTabPanelBase
{
    [FromLayout] private readonly SceneObject m_entryAnchor = null!;
    [FromLayout] private readonly Label? m_healthPercentText;
    [FromLayout] private readonly TooltipArea? m_healthTooltip;
    [FromLayout] private readonly Image? m_healthBarFill;

    private ZigguratEnemyEntry? m_enemyEntry;

    public override void Refresh() => RecreateEnemyEntry();

    public void RecreateEnemyEntry()
    {
        DestroyEnemyEntry();
        CreateEnemyEntry();
    }

    public void DestroyEnemyEntry()
    {
        GameObjectPool.ReleaseToPool(m_enemyEntry);
        m_enemyEntry = null;
    }

    protected override void OnDeactivated() => DestroyEnemyEntry();

    private void CreateEnemyEntry()
    {
        if (m_activityData?.Stage3Encounter is not { } encounter || SetUp(encounter) is not var (initInfo, enemy, position))
            return;
        var fraction = UpdateHPForHighlightedCharacter(encounter, position, enemy);
        m_healthPercentText?.SetMadlibArgs("AMT", DisplayNumbers.HealthPercent(fraction));
        m_healthTooltip?.Madlibs
            .AddWords("CUR", () => Session.LocSettings.GetTextForNumber(enemy.CurrentHealth))
            .AddWords("MAX", () => Session.LocSettings.GetTextForNumber(enemy.MaxHealth));
        m_healthBarFill?.Fill = DisplayNumbers.HealthBar(fraction);
        var flags = CharacterEntryUIElementsFlagsHelpers.FromBools(
            hideLevel: false, hideShards: true, hideAlerts: true, hideHealth: true, hideElement: false);
        m_enemyEntry = CreateEnemyEntry(
            m_enemyEntryTID, m_entryAnchor, new(enemy, showLockedState: false, flags, addedStats: encounter.GetAddedStatsForPosition(position)),
            initInfo, showEncounterInProgress: false);
        m_enemyEntry?.SetNext(true);
    }
}
