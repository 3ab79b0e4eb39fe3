namespace MORV.Client;

/// <summary>The first stage. It shows how many enemies have been beaten, but not their health.</summary>
public sealed class ZigguratStage1Panel : ZigguratRowsPanel
{
    [FromLayout] private readonly Label? m_numCompletedText;

    private readonly List<InitInfoCombatantCombo> m_combatList = [];

    public static CombatSorter Sorter { get; } = new();

    protected override void DestroyEnemyEntries()
    {
        base.DestroyEnemyEntries();
        m_combatList.Clear();
    }

    protected override void CreateEnemyEntries()
    {
        if (m_activityData is not { Stage1Encounters: { } encounters })
            return;
        foreach (var encounter in encounters)
        {
            if (SetUp(encounter) is not var (initInfo, enemy, _))
                continue;
            if (!encounter.IsComplete && !m_activityData.Stage1Complete)
                enemy.StatsContainer?.EvaluateStats(1);
            var flags = CharacterEntryUIElementsFlagsHelpers.FromBools(
                hideLevel: false, hideShards: true, hideAlerts: true, hideHealth: true, hideElement: false);
            m_combatList.Add(new(initInfo, new(enemy, showLockedState: false, flags)));
        }
        m_combatList.Sort(Sorter);
        m_combatList.ForEach(fight => AddEnemyEntry(fight.m_combatant, fight.m_initInfo, showEncounterInProgress: true));
        m_numCompletedText.SetMadlibArgs("CUR", m_enemyEntries.Count(entry => entry.EncounterSaveData is { IsComplete: true }), refresh: false);
        m_numCompletedText.SetMadlibArgs("MAX", m_enemyEntries.Count);
    }

    /// <summary>A fight and its main enemy.</summary>
    public sealed class InitInfoCombatantCombo(CombatPhaseInitInfo initInfo, CharacterEntry.EntryInitData combatant)
    {
        public readonly CombatPhaseInitInfo m_initInfo = initInfo;
        public readonly CharacterEntry.EntryInitData m_combatant = combatant;

        public int Level => m_combatant.Combatant?.SaveData?.Progress.m_level ?? 0;
    }

    /// <summary>Sorts the weakest enemies first.</summary>
    public sealed class CombatSorter : IComparer<InitInfoCombatantCombo?>
    {
        public int Compare(InitInfoCombatantCombo? leftHand, InitInfoCombatantCombo? rightHand) =>
            (leftHand is null, leftHand?.Level ?? 0).CompareTo((rightHand is null, rightHand?.Level ?? 0));
    }
}
