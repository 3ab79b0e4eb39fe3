namespace MORV.Client;

/// <summary>The ways into a run through the tower and out of it, which its screens share.</summary>
public static class TowerClimb
{
    private static PlayerDataManager Player => PlayerDataManager.Instance;
    private static LocSettings Texts => Session.LocSettings;

    /// <summary>Where the player has too little, a box says so.</summary>
    public static bool CanAffordEntrance()
    {
        if (Session.TowerSettings.SectionEntranceCost is not { } cost || Session.CanSpendAmount(cost))
            return true;
        NotEnoughCurrencyUI.OpenUI(cost, numTimesToBuy: 1, onCloseAfterPurchase: null);
        return false;
    }

    /// <summary>Only patrons win a section without playing it. Others are told from which level on.</summary>
    public static bool CanSweep()
    {
        if (VipProgressionCostTemplate.GetTowerAutoWinEnabled(Session))
            return true;
        NotEnoughVipUI.OpenUI(
            VipProgressionCostTemplate.GetLevelTowerAutoWinEnabled(Session), Texts.m_increaseVipToUnlockAutoWin, showGoToVipButton: true);
        return false;
    }

    /// <summary>Where every hero has fallen, a box says so and offers to end the run.</summary>
    public static bool CanSendSomebody()
    {
        if (Session.Combatants.Any(hero => hero is { m_unlocked: true, m_remainingHealthPerc: not 0 }
            && (!hero.IsMercenary || hero.m_allowedTeamTypeTID == Session.CurrentGameModeTID)))
        {
            return true;
        }

        MessageBox.Custom("TABLE_TOWER_NOBODY_LEFT", null, "skull", new("UI_LEAVE", OnTowerRestoreError) { Style = "secondary" }, new("TABLE_STAY"));
        return false;
    }

    public static void StartTowerSection(int sectionStartingFloorIndex)
    {
        if (Session.BoardSaveData.TowerState.TowerOpen)
            Player.EnterTowerSection(sectionStartingFloorIndex, _ => EnterNextTowerBoard(),
                new TowerEntranceNetworkErrorHandler(() => StartTowerSection(sectionStartingFloorIndex)));
        else
            ShowClosed();
    }

    /// <summary>Onto the floor that the run has reached; without a run, back to the tower.</summary>
    /// <returns>False: there is no run.</returns>
    public static bool EnterNextTowerBoard()
    {
        var boardTID = Session.CurrentTowerBoardTID;
        if (boardTID != tid.NULL)
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));
        else
            HomePhase.GoToDestination(HomePhase.Destination.Tower);
        return boardTID != tid.NULL;
    }

    /// <summary>Takes up a run that was broken off.</summary>
    public static void TryRestoreActiveTowerSession() => Player.RestoreActiveTowerSession(boards =>
    {
        boards.ForEach(Session.AddBoardState);
        EnterNextTowerBoard();
    }, new TowerRestoreNetworkErrorHandler(TryRestoreActiveTowerSession, OnTowerRestoreError));

    /// <summary>The run can't go on, or the player doesn't want it to.</summary>
    public static void OnTowerRestoreError() => EndRun(() => HomePhase.GoToDestination(HomePhase.Destination.Tower));

    public static void EndRun(Action? onEnded) =>
        Player.ClearActiveTowerSessionData(new AlwaysReloadNetworkErrorHandler(() => EndRun(onEnded)), onEnded);

    /// <summary>The tower's time has run out under the player. Told once, though several screens may notice it.</summary>
    public static void ShowClosed()
    {
        if (!MessageBox.IsShowing("TOWER_CLOSED"))
            MessageBox.OK("TOWER_CLOSED", () => HomePhase.GoToDestination(HomePhase.Destination.None), icon: "clock");
    }

    /// <summary>Fetches and shows each reward that waits for a first climb. One that can't be fetched waits for the next time.</summary>
    /// <param name="done">Called when none is left.</param>
    public static void CheckForFirstClearReward(Action? done = null)
    {
        var floor = Session.BoardSaveData.TowerState.GetFirstClearUnclaimedFloorIndex();
        if (floor == -1)
        {
            done?.Invoke();
            return;
        }

        Player.ClaimFirstClearReward(floor, answer =>
        {
            if (RewardsUI.OpenUI(answer.GetRewards(), onClose: () => CheckForFirstClearReward(done)) is { } screen)
                screen.SetTitle("TOWER_FLOOR_REACHED", MadlibBlock.With("AMT", floor + 1));
            else
                CheckForFirstClearReward(done);
        }, new AlwaysReloadNetworkErrorHandler(() => CheckForFirstClearReward(done)));
    }
}
