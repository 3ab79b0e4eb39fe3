using static MORV.Shared.BountyBoardSaveData;

namespace MORV.Client;

/// <summary>The screen half of the bounty board. A hunt can be left and continued from its notice, until the notices are replaced.</summary>
internal sealed class BountyBoardOnScreen(BountyBoardSettings rule) : OnScreen<BountyBoardSettings>(rule), IGameModeOnScreen
{
    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.BountyBoard;

    public void ShowBoardComplete(BoardGameInstance game, Action complete) =>
        BoardCompleteUI.OpenUI(MORVUISettings.Instance.BountyBoardCompleteUITID, game, complete);

    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel)
    {
        var data = Session.BoardSaveData.BountyBoardData;
        if (data.FindBountyByBoardTID(BoardCompleteUI.GetBoardTID()) is { State: BountyState.InSession } bounty
            && data.IsLastChance(bounty, Session.UtcNow))
            MessageBox.Custom(Session.LocSettings.BountyBoardExitWarning, null, "goals",
                new("UI_LEAVE", switchModeCallback) { Style = "secondary" }, new("UI_STAY", onCancel));
        else
            switchModeCallback?.Invoke();
    }

    public bool TryRestoreSession(GameSession session)
    {
        var data = session.BoardSaveData.BountyBoardData;
        if (data.Bounties.FirstOrDefault(bounty => bounty.State == BountyState.InSession && data.IsLastChance(bounty, session.UtcNow))
            is not { } bounty)
            return false;
        MessageBox.Custom(session.LocSettings.RestoreBountyBoardSessionConfirmationText, null, "goals",
            new("BOUNTY_HUNT_ON", () => PlayerDataManager.Instance.StartBountyBoard(bounty)),
            new("BOUNTY_GIVE_UP", () => GameManager.Instance.SetNextPhase(new HomePhase())) { IsCostly = true });
        return true;
    }
}
