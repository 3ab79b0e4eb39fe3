namespace MORV.Client;

/// <summary>Starts, continues and ends runs through the tower, for all of its screens.</summary>
public static class TowerClimb
{
    private static PlayerDataManager Player => PlayerDataManager.Instance;
    private static LocSettings Texts => Session.LocSettings;
    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    /// <summary>Returns whether the player can pay the entrance fee. If not, a screen says so.</summary>
    public static bool CanAffordEntrance()
    {
        if (Session.TowerSettings.SectionEntranceCost is not { } cost || Session.CanSpendAmount(cost))
            return true;
        NotEnoughCurrencyUI.OpenUI(cost);
        return false;
    }

    /// <summary>Returns whether the player may win sections without fighting. If not, a screen says which VIP level allows it.</summary>
    public static bool CanSweep()
    {
        if (VipProgressionCostTemplate.GetTowerAutoWinEnabled(Session))
            return true;
        NotEnoughVipUI.OpenUI(
            VipProgressionCostTemplate.GetLevelTowerAutoWinEnabled(Session), Texts.IncreaseVipToUnlockAutoWin, showGoToVipButton: true);
        return false;
    }

    public static void StartTowerSection(int sectionStartingFloorIndex)
    {
        if (Tower.TowerOpen)
            Player.EnterTowerSection(sectionStartingFloorIndex, _ => EnterNextTowerBoard(),
                new TowerEntranceNetworkErrorHandler(() => StartTowerSection(sectionStartingFloorIndex), reloadsIfDeclined: true));
        else
            ShowClosed();
    }

    /// <summary>Goes to the current floor of the run. Without a run, returns to the hub.</summary>
    /// <returns>False if there is no run.</returns>
    public static bool EnterNextTowerBoard()
    {
        var boardTID = Session.CurrentTowerBoardTID;
        if (boardTID != tid.NULL)
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));
        else
            SessionRestoreHelpers.GoToHomePhase();
        return boardTID != tid.NULL;
    }

    /// <summary>Goes to the hub and opens the tower's screen there.</summary>
    public static void OpenTowerViaHomePhase() => HomePhase.GoToDestination(HomePhase.Destination.Tower);

    /// <summary>Continues an interrupted run.</summary>
    public static void TryRestoreActiveTowerSession() => Player.RestoreActiveTowerSession(boards =>
    {
        boards.ForEach(Session.AddBoardState);
        EnterNextTowerBoard();
    }, new TowerRestoreNetworkErrorHandler(TryRestoreActiveTowerSession, OnTowerRestoreError));

    /// <summary>Ends the run, because it can't be continued or the player doesn't want to.</summary>
    public static void OnTowerRestoreError() => EndRun(SessionRestoreHelpers.GoToHomePhase);

    /// <param name="onRetry">Called if the player wants to try again after an error. If null, the request is sent again.</param>
    public static void EndRun(Action? onEnded, Action? onRetry = null) =>
        Player.ClearActiveTowerSessionData(new AlwaysReloadNetworkErrorHandler(onRetry ?? (() => EndRun(onEnded))), onEnded);

    /// <summary>Tells the player that the tower has closed. Several screens may notice this, but the message is only shown once.</summary>
    public static void ShowClosed()
    {
        if (!MessageBox.IsShowing("TOWER_CLOSED"))
            MessageBox.OK("TOWER_CLOSED", () => HomePhase.GoToDestination(HomePhase.Destination.None), icon: "clock");
    }

    /// <summary>Claims and shows the first reward for a first climb. If there are more, or it can't be claimed, the next check does it.</summary>
    public static void CheckForFirstClearReward()
    {
        if (Tower.GetFirstClearUnclaimedFloorIndex() is not -1 and var floor)
            ClaimFirstClearReward(floor, onClosed: null);
    }

    /// <param name="floor">The last floor of a section.</param>
    /// <param name="onClosed">Called when the player has seen the reward, but not if it can't be claimed.</param>
    public static void ClaimFirstClearReward(int floor, Action? onClosed) => Player.ClaimFirstClearReward(floor, answer =>
    {
        if (RewardsUI.OpenUI(answer.GetRewards(), onClose: onClosed) is { } screen)
            screen.SetTitle("TOWER_FLOOR_REACHED", MadlibBlock.With("AMT", floor + 1));
        else
            onClosed?.Invoke();
    }, new SilentGiftNetworkErrorHandler());
}
