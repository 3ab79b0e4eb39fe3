namespace MORV.Client;

/// <summary>A hunt can be left at any time, and is taken up again from its notice.</summary>
internal sealed class BountyBoardOnScreen(BountyBoardSettings it) : OnScreen<BountyBoardSettings>(it), IGameModeOnScreen
{
    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.BountyBoard;

    public void ShowBoardComplete(BoardGameInstance game, Action complete) => BoardCompleteUI.OpenUI(MORVUISettings.Instance.m_bountyBoardCompleteUITID, game, complete);

    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel) => switchModeCallback?.Invoke();

    public bool TryRestoreSession(GameSession session) => false;
}
