namespace MORV.Client;

/// <summary>The wanted foe is caught: what the notice promised has come with the last quest, and the way leads back to the others.</summary>
public sealed class BountyBoardCompleteUI : BoardCompleteUI
{
    private readonly FoeWindow m_portrait = null!;
    private readonly DisplayInfoListVisual m_rewards = null!;

    protected override void Refresh()
    {
        var (session, bounty) = (Game.GameSession, Game.GameSession.GetBounty(Game.BoardTID));
        var wanted = bounty is null ? null : session.GetBountyTarget(bounty);
        Page.Show("BOUNTY_CAUGHT", tid.NULL, wanted?.Appearance?.Name, "BOUNTY_CAUGHT_TEXT");
        m_portrait.Show(Board, wanted);
        m_rewards.Initialize(bounty?.m_rewards, nameof(BountyBoardCompleteUI));
        AudioManager.PlaySound("trophy");
    }

    protected override void OnContinueClickAction() => SetNextPhase(HomePhase.Destination.BountyBoard);
}
