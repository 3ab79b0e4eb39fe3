namespace MORV.Tests;

internal sealed class BountyLines : ConsoleLines
{
    private static BountyBoardSaveData Bounties => Session.BoardSaveData.BountyBoardData;

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("PrintBountyData", Says: "No bounties recieved");
        yield return new("ForceBountyRefresh", () => Bounties.m_bounties.Count == Session.BountyBoardSettings.m_boardSets.Count, "BOUNTYDATA BLOCK BEGIN");
        int count = Bounties.m_bounties.Count, tileTID = Session.BountyBoardSettings.m_blockadeBountyTileTIDs[^1];
        yield return new($"ConfigureBounty {count} 0 0 0 0 0 0", Says: $"Bounty slot index out of range.  Index={count} Min=0 Max ={count}");
        yield return new("ConfigureBounty 0 0 0 0 0 0 0", () => Bounties.m_bounties[0] is { m_sideQuestIndex: 0, m_rewards.Count: 1 });
        var bounty = Bounties.m_bounties[0];
        yield return new($"SetBountyTile {bounty.m_id} {tileTID}", () => Bounties.m_bounties[0].m_bountyTileTID == tileTID);
        yield return new($"EnterBountyBoard {bounty.m_id}", () =>
            GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame.IsActive: true } phase && phase.BoardTID == bounty.m_boardTID);
        yield return new("ConfigureBounty 0 0 0 0 0 0 0", Says: "Cannot configure bounties while on the board");
    }
}
