namespace MORV.Client;

/// <summary>The ways into a run through the tower and out of it, which its screens share.</summary>
public static class TowerClimb
{
    private static PlayerDataManager Player => PlayerDataManager.Instance;

    /// <summary>Where the player has too little, a box says so.</summary>
    public static bool CanAffordEntrance()
    {
        if (Session.TowerSettings.m_sectionEntranceCost is not { } cost || Session.CanSpendAmount(cost))
            return true;
        Session.ShowNotEnough(cost);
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

        MessageBox.Custom("TABLE_TOWER_NOBODY_LEFT", null, "skull", new("UI_LEAVE", Abandon), new("TABLE_STAY"));
        return false;
    }

    public static void StartTowerSection(int startingFloor)
    {
        if (Session.BoardSaveData.TowerState.m_towerOpen)
            Player.EnterTowerSection(startingFloor, _ => EnterNextTowerBoard(),
                new AlwaysReloadNetworkErrorHandler(() => StartTowerSection(startingFloor)));
        else
            ShowClosed();
    }

    /// <summary>Onto the floor that the run has reached; without a run, back to the tower.</summary>
    public static void EnterNextTowerBoard()
    {
        if (Session.CurrentTowerBoardTID is not tid.NULL and var boardTID)
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));
        else
            HomePhase.GoToDestination(HomePhase.Destination.Tower);
    }

    public static void Restore() => Player.RestoreActiveTowerSession(boards =>
    {
        boards.ForEach(Session.AddBoardState);
        EnterNextTowerBoard();
    }, new TowerRestoreNetworkErrorHandler(Restore, Abandon));

    public static void Abandon() => EndRun(() => HomePhase.GoToDestination(HomePhase.Destination.Tower));

    public static void EndRun(Action? onEnded) =>
        Player.ClearActiveTowerSessionData(new AlwaysReloadNetworkErrorHandler(() => EndRun(onEnded)), onEnded);

    /// <summary>The tower's time has run out under the player.</summary>
    public static void ShowClosed() =>
        MessageBox.OK("TOWER_CLOSED", () => HomePhase.GoToDestination(HomePhase.Destination.None), icon: "clock");

    /// <summary>Fetches and shows each reward that waits for a first climb. One that can't be fetched waits for the next time.</summary>
    /// <param name="done">Called when none is left.</param>
    public static void ClaimFirstClearRewards(Action? done = null)
    {
        var floor = Session.BoardSaveData.TowerState.GetFirstClearUnclaimedFloorIndex();
        if (floor == -1)
        {
            done?.Invoke();
            return;
        }

        Player.ClaimFirstClearReward(floor, answer =>
        {
            List<DisplayInfo> rewards = [];
            answer.GetDisplayInfos(Session, rewards);
            if (RewardsUI.OpenUI(rewards, onClose: () => ClaimFirstClearRewards(done)) is { } screen)
                screen.SetTitle("TOWER_FLOOR_REACHED", MadlibBlock.With("AMT", floor + 1));
            else
                ClaimFirstClearRewards(done);
        }, new SilentNetworkErrorHandler());
    }
}

/// <summary>A run that can't be taken up again is given up, so that the player gets past the title.</summary>
public sealed class TowerRestoreNetworkErrorHandler(Action onRetry, Action onCancel)
    : NetworkErrorHandler(onRetry, PlayerDataResponseStatus.DungeonBlockedBySchedule)
{
    protected override void OnCancelOnlyError(PlayerDataResponseStatus code)
    {
        if (code == PlayerDataResponseStatus.DungeonBlockedBySchedule)
            MessageBox.OK("TOWER_CLOSED", () => OnCancel(true), icon: "clock");
        else
            base.OnCancelOnlyError(code);
    }

    protected override void DefaultCancelBehavior(bool cancelOnlyError) => onCancel();
}
