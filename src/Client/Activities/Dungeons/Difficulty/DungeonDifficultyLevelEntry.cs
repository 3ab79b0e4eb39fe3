namespace MORV.Client;

/// <summary>One level of a dungeon: its enemy, a button for the fight, and one to win without fighting.</summary>
public sealed class DungeonDifficultyLevelEntry : Component
{
    [FromLayout] private readonly SceneObject m_characterAnchor = null!;
    [FromLayout] private readonly int m_enemyCharacterEntryTID;
    [FromLayout] private readonly SceneObject m_lockedParent = null!, m_unlockedParent = null!;

    /// <summary>Shown if this is the next level to win.</summary>
    [FromLayout] private readonly SceneObject? m_nextAnchor;

    [FromLayout] private readonly Label? m_powerText, m_lockedText;
    [FromLayout] private readonly CurrencyButtonObjects m_goButton = null!, m_autowinButton = null!;
    [FromLayout] private readonly CoreButton m_autowinLockedButton = null!;

    /// <summary>Shown if the level was won without losses.</summary>
    [FromLayout] private readonly SceneObject? m_perfectAnchor;

    [FromLayout] private readonly DungeonDifficultyLevelExtension? m_difficultyLevelExtension;

    private DungeonDifficultyListUI? m_parentUI;
    private Action? m_onAutoWinSuccess;
    private CharacterEntry? m_enemyCharacterEntry;
    private DungeonTemplate? m_dungeonTemplate;
    private DungeonDifficultyLevelTemplate? m_difficultyTemplate;
    private EventParticipant? m_combatantCreateParticipant;
    private CombatPhaseInitInfo? m_initInfo;

    /// <summary>Whether a request is under way.</summary>
    private bool m_autoWinProcessing;

    [PublicAPI] public SceneObject ObjectTransform => Owner;

    /// <summary>-1 while no level is shown.</summary>
    public int DifficultyIndex { get; private set; } = -1;

    public int DifficultyDisplay => DifficultyIndex + 1;

    public DungeonRuneSet? RuneSet => m_difficultyLevelExtension?.RuneSet;

    public void Initialize(
        DungeonDifficultyListUI parentUI, DungeonTemplate dungeonTemplate, int difficultyIndex, Action? onAutoWinSuccess,
        int recommendedHeroesTID)
    {
        m_parentUI = parentUI;
        m_dungeonTemplate = dungeonTemplate;
        DifficultyIndex = difficultyIndex;
        m_onAutoWinSuccess = onAutoWinSuccess;
        Owner.Name = FormattableString.Invariant($"level{DifficultyDisplay}");
        m_difficultyTemplate = dungeonTemplate.GetDifficultyLevel(difficultyIndex, Session.Loader);
        m_autoWinProcessing = false;
        if (m_difficultyTemplate is not { } level)
            return;

        m_initInfo = CombatPhaseInitInfo.CreateDungeonInitInfo(
            Session, dungeonTemplate, difficultyIndex, level, [], dungeonTemplate.CreateEncounterOwner(Session, difficultyIndex));
        m_initInfo.RecommendedHeroesTID = recommendedHeroesTID;
        m_initInfo.AllowedHeroDescriptorTIDs = dungeonTemplate.AllowedHeroDescriptorTIDs;
        m_combatantCreateParticipant = CombatHelpers.CreateCombatantCreateParticipant(Session, m_initInfo);
        m_powerText?.SetMadlibArgs("AMT", GetEnemyPower(m_initInfo));
        m_lockedText?.SetMadlibArgs("AMT", difficultyIndex);
        Refresh();
        RecreateEnemyEntry();
        m_difficultyLevelExtension?.OnInit(dungeonTemplate, level);
    }

    /// <summary>Updates what the player may do with the level.</summary>
    public void Refresh()
    {
        if (m_dungeonTemplate is not { } dungeon || m_difficultyTemplate is not { } level)
            return;

        var isUnlocked = Session.IsDungeonDifficultyLevelUnlocked(dungeon, DifficultyIndex);
        var canAutoWin = isUnlocked && Session.IsDungeonDifficultyLevelAutoWinnable(dungeon, DifficultyIndex);
        var isNext = isUnlocked && !Session.IsDungeonDifficultyLevelUnlocked(dungeon, DifficultyIndex + 1);
        m_lockedParent.IsActive = !isUnlocked;
        m_unlockedParent.IsActive = isUnlocked;
        m_nextAnchor?.IsActive = isNext;
        m_autowinButton.Owner.IsActive = canAutoWin;
        m_perfectAnchor?.IsActive = canAutoWin;
        m_autowinLockedButton.Owner.IsActive = !canAutoWin;

        var cost = new CurrencyAmount(Session.DungeonSettings.EntryCurrency, level.EntryCost);
        m_goButton.SetStyle(isNext && dungeon.GetTriesToEnter(Session) > 0 ? "primary" : "secondary");
        m_goButton.Initialize("DUNGEON_GO", cost, isUnlocked);
        m_autowinButton.Initialize("DUNGEON_SWEEP", cost, interactable: true);
    }

    public void RecreateEnemyEntry()
    {
        DestroyEnemyEntry();
        CreateEnemyEntry();
    }

    public void DestroyEnemyEntry()
    {
        GameObjectPool.ReleaseToPool(m_enemyCharacterEntry);
        m_enemyCharacterEntry = null;
    }

    public void CreateEnemyEntry()
    {
        if (m_difficultyTemplate is not { } level || Session.Loader.LoadAsset<CombatantTemplate>(level.EnemyDisplayTID) is not { Appearance: not null })
            return;
        var own = m_difficultyLevelExtension?.GetEnemeyEntryOverride(DifficultyIndex) ?? tid.NULL;
        m_enemyCharacterEntry = GameObjectPool.GetFromPool<CharacterEntry>(tid.IsNull(own) ? m_enemyCharacterEntryTID : own, m_characterAnchor);
        if (m_enemyCharacterEntry is not { } entry)
            return;

        // Create the enemy as for the fight. Otherwise its skills would seem to have the same level as the enemy itself.
        var team = new CombatTeam();
        var record = CombatTeamSequence.CreateCombatantSaveData(
            Session, level.EnemyDisplayTID, new(level.GetProgression(new EventParticipant(Session))), new RNGContainer(level.TID), team);
        var enemy = CombatantInstance.CreateUICombatant(
            Session, record, participant: m_combatantCreateParticipant, inventory: team.Inventory, isGivenPassives: true);
        entry.Owner.Box?.FullReset();
        entry.Owner.IsActive = true;
        entry.Initialize(
            new CharacterEntry.EntryInitData(enemy!, showLockedState: false,
                CharacterEntryUIElementsFlagsHelpers.FromBools(
                    hideLevel: false, hideShards: false, hideAlerts: true, hideHealth: true, hideElement: false)),
            EnemyCombatantClickedHandler);
    }

    /// <summary>Returns whether the player can enter. If not, offers what is missing: an attempt, patronage, or the currency.</summary>
    /// <param name="onPurchaseBonusAttemptSuccess">Called after an attempt was bought, to continue with what the player wanted.</param>
    public bool CheckIfPlayerCanAfford(Action onPurchaseBonusAttemptSuccess)
    {
        // Don't repeat a request if the row no longer shows its level.
        if (m_dungeonTemplate is not { } dungeon || m_difficultyTemplate is not { } level)
            return false;
        if (dungeon.GetTriesToEnter(Session) < 1)
        {
            dungeon.OfferAttempt(onPurchaseBonusAttemptSuccess);
            return false;
        }

        var cost = new CurrencyAmount(Session.DungeonSettings.EntryCurrency, level.EntryCost);
        if (cost.Amount < 1 || cost.CanSpendAmount(Session))
            return true;
        NotEnoughCurrencyUI.OpenUI(cost, 1, () => m_parentUI?.RefreshAttemptsDisplay());
        return false;
    }

    public void EnemyCombatantClickedHandler(CharacterEntry entry) => InCombatCharacterInspectorUI.OpenUI(entry);

    public void OnGoButtonClicked()
    {
        if (m_dungeonTemplate is not { } dungeon || m_difficultyTemplate is null || !CheckIfPlayerCanAfford(OnGoButtonClicked)
            || !dungeon.IsUnlocked(Session))
            return;
        if (m_initInfo!.PlayerTeam is null or LocalPlayerTeam)
            m_initInfo.PlayerTeam = LocalPlayerTeam.Create(Session, Session.GetTeamByType(dungeon.TID));
        m_initInfo.TryOpenCharacterSelectUI();
    }

    public void OnAutoWinButtonClicked()
    {
        if (m_autoWinProcessing || m_dungeonTemplate is not { } dungeon || !MayAutoWin() || !CheckIfPlayerCanAfford(OnAutoWinButtonClicked)
            || !dungeon.IsUnlocked(Session))
            return;
        m_autoWinProcessing = true;
        DungeonHelpers.AutoWinDungeonDifficultyLevel(
            dungeon, DifficultyIndex, OnWon, () => CheckIfPlayerCanAfford(OnAutoWinButtonClicked), null, () => m_autoWinProcessing = false);

        void OnWon()
        {
            m_onAutoWinSuccess?.Invoke();
            m_autoWinProcessing = false;
        }
    }

    public void OnAutoWinLockedButtonClicked()
    {
        if (MayAutoWin())
            MessageBox.OK(Session.LocSettings.AutoWinLocked);
    }

    protected override void OnCreated()
    {
        m_goButton.Initialize(interactable: OnGoButtonClicked);
        m_autowinButton.Initialize(interactable: OnAutoWinButtonClicked);
        m_autowinLockedButton.Clicked += OnAutoWinLockedButtonClicked;
    }

    protected override void OnDeactivated()
    {
        DestroyEnemyEntry();
        m_dungeonTemplate = null;
        m_difficultyTemplate = null;
        DifficultyIndex = -1;
        m_onAutoWinSuccess = null;
        m_parentUI = null;
    }

    /// <summary>Returns whether the player has this perk. If not, tells them which VIP level includes it.</summary>
    private static bool MayAutoWin()
    {
        if (VipProgressionCostTemplate.GetAutoWinEnabled(Session))
            return true;
        NotEnoughVipUI.OpenUI(VipProgressionCostTemplate.GetLevelAutoWinEnabled(Session), Session.LocSettings.IncreaseVipToUnlockAutoWin,
            showGoToVipButton: true);
        return false;
    }

    private static int GetEnemyPower(CombatPhaseInitInfo initInfo) =>
        initInfo.EnemyTeam?.GetCombatTeam(Session, initInfo, 0, rng: null, includeDead: false)?.GetTeamPower(Session) ?? 0;
}
