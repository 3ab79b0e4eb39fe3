namespace MORV.Client;

/// <summary>One section of the tower: its floors, its boss, the reward for a first climb, and buttons to play or to win it at once.</summary>
public sealed class TowerSectionEntry : Component
{
    private const string INV_ITEM_UI_MARKER = "TowerSectionEntry";

    [FromLayout] private readonly SceneObject m_lit = null!;
    [FromLayout] private readonly Label m_number = null!;
    [FromLayout] private readonly SceneObject m_characterAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_enemyCharacterEntryTID;
    [FromLayout] private readonly Label m_floorDescription = null!;
    [FromLayout] private readonly Label m_strength = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;
    [FromLayout] private readonly SceneObject m_rewardCollectedRoot = null!;
    [FromLayout] private readonly SceneObject m_lockedParent = null!, m_unlockedParent = null!;
    [FromLayout] private readonly Label m_lockedText = null!;

    /// <summary>While it's disabled, a click says why.</summary>
    [FromLayout] private readonly CurrencyButtonObjects m_autoWinButton = null!;

    [FromLayout] private readonly CurrencyButtonObjects m_goButton = null!;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private CharacterEntry? m_enemyCharacterEntry;
    private TowerUI? m_parent;

    public int StartingFloor { get; private set; }

    public bool IsRewardClaimed => !Tower.HasFirstClearReward(TopFloor, Settings);

    /// <summary>Whether the section gives talent points. Then the player chooses the heroes who receive them.</summary>
    public bool RewardsHave2Or3TalentDescriptor => Settings.GetTalentTier(StartingFloor, Session) is not null;

    private static TowerSettings Settings => Session.TowerSettings;
    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;
    private int TopFloor => Settings.GetFinalFloorOfSection(StartingFloor);
    private bool IsLocked => StartingFloor > Session.BoardSaveData.FarthestTowerFloorUnlocked + 1;

    public void Initialize(int startingFloor, TowerUI parent)
    {
        var number = Tower.GetSectionIndex(startingFloor, Session) + 1;
        StartingFloor = startingFloor;
        m_parent = parent;
        Owner.Name = $"section{number}";
        var isNext = startingFloor == TowerUI.NextSection;
        m_lit.IsActive = isNext;
        m_number.SetNumber(number);
        m_number.Color = Theme.Color(isNext ? "brassLight" : IsLocked ? "creamFaint" : "cream");
        m_floorDescription.SetText("TOWER_FLOORS", MadlibBlock.With("MIN", startingFloor + 1).AddArg("MAX", TopFloor + 1));
        m_floorDescription.Color = Theme.Color(IsLocked ? "creamFaint" : "cream");
        m_characterAnchor.Box!.Alpha = IsLocked ? 0.5f : 1;
        RecreateEnemyEntry();
        m_rewards.Initialize([Settings.GetFirstClearReward(TopFloor)], INV_ITEM_UI_MARKER);
        m_rewardCollectedRoot.IsActive = IsRewardClaimed;

        m_lockedParent.IsActive = IsLocked;
        m_unlockedParent.IsActive = !IsLocked;
        m_lockedText.SetText("TOWER_OPENS_AFTER", MadlibBlock.With("AMT", startingFloor));
        m_goButton.SetStyle(isNext ? "primary" : "secondary");
        m_goButton.Initialize("TOWER_CLIMB", Settings.SectionEntranceCost, interactable: true);
        var canSweep = Tower.HasAutoWinUnlocked(startingFloor, Settings);

        // If the player still has to choose heroes, the price is shown on the next screen.
        m_autoWinButton.Initialize(
            canSweep && RewardsHave2Or3TalentDescriptor ? "TOWER_SWEEP_WITH" : "MAP_SWEEP",
            RewardsHave2Or3TalentDescriptor ? null : Settings.SectionEntranceCost, interactable: canSweep);
    }

    public static bool CanAffordAutoWin() => Session.CanSpendAmount(Settings.SectionEntranceCost);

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
        var boss = Session.Loader.LoadAsset<CombatantTemplate>(Tower.GetBossForTowerSection(StartingFloor, Session));
        var strength = new ProgressionSaveData(Settings.GetBossProgressionForFloor(TopFloor, Session));
        m_strength.SetText("TOWER_KEEPER", MadlibBlock.With("NAME", boss?.Appearance?.Name).AddArg("AMT", strength.LevelDisplay));
        m_strength.Color = Theme.Color(IsLocked ? "creamFaint" : "creamSoft");
        if (boss?.Appearance is null || GameObjectPool.GetFromPool<CharacterEntry>(m_enemyCharacterEntryTID, m_characterAnchor) is not { } entry)
            return;

        var record = new CombatantSaveData(boss.TID, InventoryHelpers.BAD_INVENTORY_GUID_STR, strength);
        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(false, hideShards: true, hideAlerts: true, hideHealth: true, false);
        entry.Owner.Box.FullReset();
        entry.Owner.IsActive = true;
        entry.Initialize(new(record, hideFlags: hidden, inventory: []), InCombatCharacterInspectorUI.OpenUI);
        m_enemyCharacterEntry = entry;
    }

    public void OnGoButtonClicked()
    {
        if (!TowerClimb.CanAffordEntrance())
            return;
        if (SaveDataManager.Instance.ShowTowerModeWarning)
            EnterTowerConfirmation.OpenUI(OnEnterTowerConfirmed, onCancel: null);
        else
            OnEnterTowerConfirmed();
    }

    public void OnEnterTowerConfirmed()
    {
        if (Tower.TowerOpen)
            TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        TowerClimb.StartTowerSection(StartingFloor);
    }

    public void OnAutoWinButtonClicked()
    {
        if (!TowerClimb.CanAffordEntrance() || !TowerClimb.CanSweep())
            return;
        if (RewardsHave2Or3TalentDescriptor)
        {
            TowerCharacterSelectionUI.OpenUI(StartingFloor);
            return;
        }

        SetClickblockerEnabled(true);
        DungeonHelpers.SendTowerAutoWin([], StartingFloor, ReleaseClicks, CanAffordAutoWin, OnCannotAfford, ReleaseClicks, OnRewardsClosed);
    }

    public void OnAutoWinLockedButtonClicked() => MessageBox.OK(Session.LocSettings.TowerAutoWinLocked, icon: "broom");

    public void OnRewardsClosed() => TowerClimb.CheckForFirstClearReward();

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        m_goButton.Initialize(interactable: OnGoButtonClicked);
        m_autoWinButton.Initialize(interactable: OnAutoWinButtonClicked, nonInteractable: OnAutoWinLockedButtonClicked);
    }

    protected override void OnDeactivated()
    {
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
        DestroyEnemyEntry();
        m_rewards.Clear();
    }

    private void OnCannotAfford()
    {
        ReleaseClicks();
        ServiceManager.ShowErrorMessage(PlayerDataResponseStatus.CantAfford, "", null);
    }

    private void ReleaseClicks() => SetClickblockerEnabled(false);

    private void SetClickblockerEnabled(bool isOn) => m_parent?.SetClickblockerEnabled(isOn);
}
