namespace MORV.Client;

/// <summary>A run leads from floor to floor, ends when it is left, and is offered again after the game was closed on it.</summary>
internal sealed class TowerModeOnScreen(TowerModeDescriptor it) : OnScreen<TowerModeDescriptor>(it), IGameModeOnScreen
{
    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.Tower;

    public void ShowBoardComplete(BoardGameInstance game, Action complete)
    {
        if (game.GameSession.CurrentTowerBoardTID == tid.NULL)
        {
            TowerSectionBoardCompleteUI.OpenUI(game, complete);
            return;
        }

        TowerClimb.EnterNextTowerBoard();
        complete();
    }

    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel) =>
        MessageBox.Custom(Session.LocSettings.m_leavingTowerPrematurelyWarning, null, "tower",
            new("UI_LEAVE", () => TowerClimb.EndRun(switchModeCallback)), new("UI_STAY", onCancel));

    public bool TryRestoreSession(GameSession session)
    {
        var tower = session.BoardSaveData.TowerState;
        if (tower.m_sessionActive)
        {
            MessageBox.Custom("TOWER_RESTORE", MadlibBlock.With("AMT", tower.m_currentSessionFloorIndex + 1), "tower",
                new("TOWER_CLIMB_ON", TowerClimb.Restore), new("TOWER_GIVE_UP", TowerClimb.Abandon));
        }

        return tower.m_sessionActive;
    }
}
