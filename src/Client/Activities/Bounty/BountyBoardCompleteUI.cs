namespace MORV.Client;

/// <summary>The screen after a bounty was caught. Its rewards came with the last quest, and the player returns to the other bounties.</summary>
public sealed class BountyBoardCompleteUI : BoardCompleteUI
{
    [FromLayout] private readonly FoePicture m_portrait = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;

    protected override void Refresh()
    {
        var session = Game.GameSession;
        var bounty = Game.GameSession.GetBounty(Game.BoardTID);
        var wanted = bounty is null ? null : session.GetBountyTarget(bounty);
        Page.Show("BOUNTY_CAUGHT", tid.NULL, wanted?.Appearance?.Name, "BOUNTY_CAUGHT_TEXT");
        m_portrait.Show(Board, wanted);
        m_rewards.Initialize(bounty?.Rewards, nameof(BountyBoardCompleteUI));
        AudioManager.PlaySound("trophy");
    }

    protected override void OnContinueClickAction() => SetNextPhase(HomePhase.Destination.BountyBoard);
}
