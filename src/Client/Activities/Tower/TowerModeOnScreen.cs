namespace MORV.Client;

/// <summary>The screen half of the tower. A run ends when the player leaves, but can be continued after the game was closed.</summary>
internal sealed class TowerModeOnScreen(TowerModeDescriptor rule) : OnScreen<TowerModeDescriptor>(rule), IGameModeOnScreen
{
    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.Tower;

    public void ShowBoardComplete(BoardGameInstance game, Action complete)
    {
        if (game.GameSession.CurrentTowerBoardTID == tid.NULL)
        {
            BoardCompleteUI.OpenUI(MORVUISettings.Instance.TowerSectionCompleteUITID, game, complete);
            return;
        }

        TowerClimb.EnterNextTowerBoard();
        complete();
    }

    /// <summary>If the run can't be ended, trying again asks again, so that the player can still stay.</summary>
    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel) => MessageBox.IrreversibleOKCancel(
        Session.LocSettings.LeavingTowerPrematurelyWarning,
        () => TowerClimb.EndRun(switchModeCallback, onRetry: () => ShowExitWarning(switchModeCallback, onCancel)), onCancel, icon: "tower");

    public bool TryRestoreSession(GameSession session)
    {
        var tower = session.BoardSaveData.TowerState;
        if (!tower.SessionActive)
            return false;
        if (tower.TowerOpen)
        {
            SessionRestoreHelpers.AskToContinue(
                session.LocSettings.RestoreTowerSessionConfirmationText, TowerClimb.TryRestoreActiveTowerSession, TowerClimb.OnTowerRestoreError,
                "tower");
        }
        else
        {
            MessageBox.OK(session.LocSettings.RestoreActiveSessionEventEndedErrorText, TowerClimb.OnTowerRestoreError, icon: "clock");
        }

        return true;
    }
}
