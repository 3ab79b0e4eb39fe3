namespace MORV.Client;

/// <summary>The wanted foe is caught: the notice's reward, and the way back to the board of notices.</summary>
public sealed class BountyBoardCompleteUI : BoardCardUI
{
    private readonly FoeWindow m_portrait = null!;
    private readonly DisplayInfoListVisual m_rewards = null!;

    public static void OpenUI(BoardGameInstance game, Action onClose) =>
        Open<BountyBoardCompleteUI>(MORVUISettings.Instance.m_bountyBoardCompleteUITID, game, onClose)?.Refresh();

    private void Refresh()
    {
        var (session, bounty) = (Game.GameSession, Game.GameSession.GetBounty(Game.BoardTID));
        var wanted = bounty is null ? null : session.GetWanted(bounty);
        Page.Show("BOUNTY_CAUGHT", tid.NULL, wanted?.Appearance?.Name, "BOUNTY_CAUGHT_TEXT");
        m_portrait.Show(Game.CurrentBoardInstance.Template, wanted);
        m_rewards.Initialize(bounty?.m_rewards, nameof(BountyBoardCompleteUI));
        AudioManager.PlaySound("trophy");
    }

    private void OnContinueButtonClicked()
    {
        HomePhase.GoToDestination(HomePhase.Destination.BountyBoard);
        UIManager.CloseUI(this);
    }
}
