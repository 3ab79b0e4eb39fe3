namespace MORV.Client;

/// <summary>One section of the tower: its floors and their keeper, the reward for the first climb, and the ways up.</summary>
public sealed class TowerSectionEntry : Component
{
    private readonly SceneObject m_lit = null!;
    private readonly Label m_number = null!;
    private readonly Image m_boss = null!;
    private readonly Label m_floorDescription = null!;
    private readonly Label m_strength = null!;
    private readonly DisplayInfoListVisual m_rewards = null!;
    private readonly SceneObject m_rewardCollectedRoot = null!;
    private readonly SceneObject m_lockedParent = null!;
    private readonly Label m_lockedText = null!;
    private readonly CurrencyButtonObjects m_autoWinButton = null!;
    private readonly CurrencyButtonObjects m_goButton = null!;

    private int m_startingFloor;

    private static TowerSettings Settings => Session.TowerSettings;
    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;
    private int TopFloor => Settings.GetFinalFloorOfSection(m_startingFloor);
    private bool IsUnderWay => Tower.m_sessionActive && Settings.GetFinalFloorOfSection(Tower.m_currentSessionFloorIndex) == TopFloor;

    /// <param name="isNext">It is the one to climb now, and lit.</param>
    public void Initialize(int startingFloor, bool isNext)
    {
        var number = startingFloor / Settings.m_numBoardsPerSection + 1;
        (m_startingFloor, Owner.Name) = (startingFloor, $"section{number}");
        var isLocked = startingFloor > Session.BoardSaveData.m_farthestTowerFloorUnlocked + 1;
        m_lit.IsActive = isNext;
        m_number.SetNumber(number);
        m_number.Color = Theme.Color(isNext ? "brassLight" : isLocked ? "creamFaint" : "cream");
        m_floorDescription.SetText("TOWER_FLOORS", MadlibBlock.With("MIN", startingFloor + 1).AddArg("MAX", TopFloor + 1));
        m_floorDescription.Color = Theme.Color(isLocked ? "creamFaint" : "cream");
        ShowBoss(isLocked);

        m_rewards.Initialize([Settings.GetFirstClearReward(TopFloor)], nameof(TowerSectionEntry));
        m_rewardCollectedRoot.IsActive = !Tower.HasFirstClearReward(TopFloor, Settings);
        m_lockedParent.IsActive = isLocked;
        m_lockedText.SetText("TOWER_OPENS_AFTER", MadlibBlock.With("AMT", startingFloor));

        var cost = Settings.m_sectionEntranceCost;
        m_goButton.Owner.IsActive = !isLocked;
        m_goButton.SetStyle(isNext ? "primary" : "secondary");
        m_goButton.Initialize(IsUnderWay ? "TOWER_CLIMB_ON" : "TOWER_CLIMB", IsUnderWay ? null : cost, interactable: true);
        m_autoWinButton.Owner.IsActive = !isLocked && !Tower.m_sessionActive && Tower.HasAutoWinUnlocked(startingFloor, Settings);
        m_autoWinButton.Initialize("MAP_SWEEP", cost, interactable: true);
    }

    protected override void OnCreated()
    {
        m_goButton.Initialize(interactable: OnGoButtonClicked);
        m_autoWinButton.Initialize(interactable: OnAutoWinButtonClicked);
    }

    private static void SendAutoWin(List<string> team, int startingFloor) => PlayerDataManager.Instance.ProcessTowerAutoWinResults(
        team, startingFloor,
        (rewards, _) => RewardsUI.OpenUI(rewards, onClose: () => TowerClimb.ClaimFirstClearRewards()),
        new AlwaysReloadNetworkErrorHandler(() => SendAutoWin(team, startingFloor)));

    private void ShowBoss(bool isLocked)
    {
        var boss = Session.GetLeader(Tower.m_towerSectionData[m_startingFloor].m_bossEncounterTID)?.Appearance;
        var top = Settings.GetProgressionForTowerLevel(TopFloor, Session);
        m_boss.ApplySprite(boss?.SpriteTID ?? tid.NULL);
        m_boss.Color = isLocked ? Theme.Color("creamFaint") : Skin.White;
        var level = (top?.m_bossOverride ?? top)?.m_level ?? 0;
        m_strength.SetText("TOWER_KEEPER", MadlibBlock.With("NAME", boss?.Name).AddArg("AMT", level + 1));
        m_strength.Color = Theme.Color(isLocked ? "creamFaint" : "creamSoft");
    }

    private void OnGoButtonClicked()
    {
        var startingFloor = m_startingFloor;
        if (IsUnderWay)
            TowerClimb.Restore();
        else if (TowerClimb.CanAffordEntrance())
            EnterTowerConfirmation.Ask(() => TowerClimb.StartTowerSection(startingFloor));
    }

    /// <summary>It takes the party that last fought in the tower, which must be strong enough for the top floor.</summary>
    private void OnAutoWinButtonClicked()
    {
        if (!TowerClimb.CanAffordEntrance())
            return;

        List<string> team = [.. Session.GetTeamByType(Settings.m_towerModeDescriptor)!
            .Where(id => Session.GetCombatantSaveData(id) is { m_unlocked: true, IsMercenary: false })];
        var power = new LocalPlayerTeam(Session, team).GetTeamPower(Session);
        var needed = Settings.GetProgressionForTowerLevel(TopFloor, Session)?.m_instantWinPowerReq ?? 0;
        if (power >= needed)
            SendAutoWin(team, m_startingFloor);
        else
            MessageBox.OK("TOWER_TOO_WEAK", madlibs: MadlibBlock.With("CUR", power).AddArg("AMT", needed), icon: "broom");
    }
}
