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
            MessageBox.IrreversibleOKCancel(Session.LocSettings.BountyBoardExitWarning, switchModeCallback, onCancel, icon: "goals");
        else
            switchModeCallback?.Invoke();
    }

    public bool TryRestoreSession(GameSession session)
    {
        var data = session.BoardSaveData.BountyBoardData;
        if (data.Bounties.FirstOrDefault(bounty => bounty.State == BountyState.InSession && data.IsLastChance(bounty, session.UtcNow))
            is not { } bounty)
            return false;
        SessionRestoreHelpers.AskToContinue(
            session.LocSettings.RestoreBountyBoardSessionConfirmationText, () => PlayerDataManager.Instance.StartBountyBoard(bounty),
            SessionRestoreHelpers.GoToHomePhase, "goals");
        return true;
    }
}
