namespace MORV.Client;

/// <summary>A hunt can be left at any time, and is taken up again from its notice.</summary>
internal sealed class BountyBoardOnScreen(BountyBoardSettings it) : OnScreen<BountyBoardSettings>(it), IGameModeOnScreen
{
    public void ShowBoardComplete(BoardGameInstance game, Action complete) => BountyBoardCompleteUI.OpenUI(game, complete);

    public void LeaveBoard() => HomePhase.GoToDestination(HomePhase.Destination.BountyBoard);

    public bool TryRestoreSession(GameSession session) => false;
}
