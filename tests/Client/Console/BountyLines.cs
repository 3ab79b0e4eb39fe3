namespace MORV.Tests;

internal sealed class BountyLines : ConsoleLines
{
    private static BountyBoardSaveData Bounties => Session.BoardSaveData.BountyBoardData;

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("PrintBountyData", Says: "No bounties recieved");
        yield return new("ForceBountyRefresh", () => Bounties.Bounties.Count == Session.BountyBoardSettings.BoardSets.Count, "BOUNTYDATA BLOCK BEGIN");
        int count = Bounties.Bounties.Count, tileTID = Session.BountyBoardSettings.BlockadeBountyTileTIDs[^1];
        yield return new($"ConfigureBounty {count} 0 0 0 0 0 0", Says: $"Bounty slot index out of range.  Index={count} Min=0 Max ={count}");
        yield return new("ConfigureBounty 0 0 0 0 0 0 0", () => Bounties.Bounties[0] is { SideQuestIndex: 0, Rewards.Count: 1 });
        var bounty = Bounties.Bounties[0];
        yield return new($"SetBountyTile {bounty.ID} {tileTID}", () => Bounties.Bounties[0].BountyTileTID == tileTID);
        yield return new($"EnterBountyBoard {bounty.ID}", () =>
            GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame.IsActive: true } phase && phase.BoardTID == bounty.BoardTID);
        yield return new("ConfigureBounty 0 0 0 0 0 0 0", Says: "Cannot configure bounties while on the board");
    }
}
