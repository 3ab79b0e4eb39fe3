namespace MORV.Client;

/// <summary>The wanted foe is caught, and the way leads back to the board of notices. The reward came with the last quest.</summary>
public sealed class BountyBoardCompleteUI : BoardCompleteUI
{
    private readonly FoeWindow m_portrait = null!;

    protected override void Refresh()
    {
        var (session, bounty) = (Game.GameSession, Game.GameSession.GetBounty(Game.BoardTID));
        var wanted = bounty is null ? null : session.GetWanted(bounty);
        Page.Show("BOUNTY_CAUGHT", tid.NULL, wanted?.Appearance?.Name, "BOUNTY_CAUGHT_TEXT");
        m_portrait.Show(Board, wanted);
        AudioManager.PlaySound("trophy");
    }

    protected override void OnContinueClickAction() => SetNextPhase(HomePhase.Destination.BountyBoard);
}
