namespace MORV.Client;

/// <summary>One difficulty of the twilight halls: its boss, its runes and its rewards.</summary>
public sealed class TwilightHallsEntry : Component
{
    private const string INV_ITEM_UI_MARKER = "TwilightHallsEntry";

    [FromLayout] private readonly Label m_difficultyIndexText = null!;
    [FromLayout] private readonly SceneObject m_wonMark = null!;
    [FromLayout] private readonly SceneObject? m_characterAnchor, m_runesAnchor;
    [FromLayout, TemplateIDField] private readonly int m_enemyCharacterEntryTID, m_runeEntryTID;
    [FromLayout] private readonly SceneObject m_lockedParent = null!, m_unlockedParent = null!;

    /// <summary>Says which difficulty has to be won first.</summary>
    [FromLayout] private readonly Label? m_lockedText;

    [FromLayout] private readonly CoreButton m_goButton = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_goEnergyCostLabel = null!;
    [FromLayout] private readonly DisplayInfoListVisual? m_lootDisplay;

    private readonly List<RuneEntry> m_runeEntries = [];
    private MORVActivityInstance? m_activity;
    private TwilightHallsActivityTemplate? m_template;
    private int m_difficultyIndex = -1;
    private TwilightHallsActivityTemplate.DifficultyLevel? m_difficultyLevel;
    private CharacterEntry? m_enemyBoss;
    private Action<int>? m_onGoClicked;

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    public void Initialize(TwilightHallsActivityTemplate template, int difficultyIndex, Action<int>? onGoClicked)
    {
        m_activity = MORVActivityManager.Instance.GetActivity<TwilightHallsActivityTemplate>() as MORVActivityInstance;
        m_template = template;
        m_difficultyIndex = difficultyIndex;
        m_onGoClicked = onGoClicked;
        Owner.Name = $"depth{difficultyIndex + 1}";
        m_difficultyLevel = GetDifficultyLevel();
        Refresh();
    }

    public TwilightHallsActivityTemplate.DifficultyLevel? GetDifficultyLevel() => m_template?.GetDifficultyLevel(m_difficultyIndex);

    public void Refresh()
    {
        var isOpen = Session.IsTwilightHallsDifficultyLevelUnlocked(m_template, m_difficultyIndex);
        m_lockedParent.IsActive = !isOpen;
        m_unlockedParent.IsActive = isOpen;
        m_goButton.Owner.IsActive = isOpen;

        // Winning a difficulty unlocks the next one. This works for the last one too, although there is none after it.
        m_wonMark.IsActive = Session.IsTwilightHallsDifficultyLevelUnlocked(m_template, m_difficultyIndex + 1);
        m_goButton.Style = m_wonMark.IsActive ? "secondary" : "primary";
        m_difficultyIndexText.SetMadlibArgs("AMT", m_difficultyIndex + 1);
        m_lockedText?.SetMadlibArgs("AMT", m_difficultyIndex);
        m_goEnergyCostLabel.Initialize(m_template?.EntranceCost, showAmtOnly: false, colorize: true, BalanceDisplayType.On);
        if (m_difficultyLevel is not null)
            m_lootDisplay?.Initialize(m_difficultyLevel.SuccessRewards, INV_ITEM_UI_MARKER);
        RecreateEnemy();
        RecreateRunes();
    }

    public void RecreateEnemy()
    {
        DestroyEnemy();
        CreateEnemy();
    }

    public void DestroyEnemy()
    {
        m_enemyBoss?.ClearInitData();
        GameObjectPool.ReleaseToPool(m_enemyBoss);
        m_enemyBoss = null;
    }

    public void CreateEnemy()
    {
        if (m_characterAnchor is not null && GetCurrentWaveEnemyBoss() is { } boss)
            m_enemyBoss = TwilightHallsFighters.CreateEntry(m_enemyCharacterEntryTID, m_characterAnchor, boss, OnEnemyCombatantClicked);
    }

    public void RecreateRunes()
    {
        DestroyRunes();
        CreateRunes();
    }

    public void DestroyRunes() => GameObjectPool.ReleaseAllToPool(m_runeEntries);

    /// <summary>Creates the runes. All rows show those of the highest difficulty, with the inactive ones in grey.</summary>
    public void CreateRunes()
    {
        if (m_runesAnchor is null || m_difficultyLevel is not { } level || m_activity is not { IsActive: true }
            || m_template?.DifficultyLevels is not [.., var deepest] levels)
            return;
        var runes = new TwilightHallsEncounterOwner(Session, deepest.BoardTID, levels.Count - 1).Runes;
        if (runes.Count < Math.Max(level.RuneCount, 1))
            return;
        foreach (var (index, rune) in runes.Index())
        {
            if (GameObjectPool.GetFromPool<RuneEntry>(m_runeEntryTID, m_runesAnchor) is not { } entry)
                continue;
            m_runeEntries.Add(entry);
            entry.Owner.IsActive = true;
            entry.Initialize(rune, isInactive: index >= level.RuneCount, displayDifficulty: true);
        }
    }

    /// <summary>Returns the first enemy of the boss's kind.</summary>
    public CombatantSaveData? GetCurrentWaveEnemyBoss() => TwilightHallsFighters.GetBossWave(m_activity, m_difficultyIndex) is var (boss, team)
        ? team.Combatants.FirstOrDefault(enemy => enemy is not null && enemy.CombatantTID == boss)
        : null;

    [FromLayout]
    public void OnGoButtonClicked() => m_onGoClicked?.Invoke(m_difficultyIndex);

    public void OnEnemyCombatantClicked(CharacterEntry entry) => InCombatCharacterInspectorUI.OpenUI(entry);

    protected override void OnDeactivated()
    {
        m_lootDisplay?.Clear();
        DestroyEnemy();
        DestroyRunes();
    }
}
