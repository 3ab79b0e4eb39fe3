using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class BountyUpdaterTests : Wire
{
    [Fact]
    public void Bounty_notices_on_offer_together_differ_in_their_enemy_and_in_their_rewards()
    {
        Rig.Arrange(Player, call => call.Session.FinishBoards());
        for (var generation = 0; generation < 3; generation++)
        {
            Rig.Clock.Advance(TimeSpan.FromSeconds(Session.BountyBoardSettings.m_bountyRefreshTime));
            var notices = Player.Poll<UpdateBountyBoardStateResponse>("PollForBountyBoardUpdate", new BountyBoardUpdatePollRequest())
                .NewBountyBoardData!.Bounties;

            Assert.Equal(4, notices.DistinctBy(notice => notice.BountyTileTID).Count());
            Assert.Equal(4, notices.DistinctBy(notice => notice.Rewards![0].ID).Count());
        }
    }

    [Fact]
    public void When_a_bounty_has_expired_its_full_stash_is_mailed_once_and_hired_heroes_leave()
    {
        Rig.Arrange(Player, call => call.Session.FinishBoards());
        Player.Poll<UpdateBountyBoardStateResponse>("PollForBountyBoardUpdate", new BountyBoardUpdatePollRequest());
        var hunt = Session.BoardSaveData.BountyBoardData.Bounties[0];
        Ask<EnterBountyBoardResponse>(new EnterBountyBoardRequest { BountyID = hunt.ID });
        Rig.Arrange(Player, call =>
        {
            new BoardConsoleCalls(call).CSRAddStashXP(new() { BoardTID = hunt.BoardTID, Amount = 100 });
            call.Changes.AddMercenary(call.Session.MercenarySettings.CreateMercenary(
                call.Session.Hero("maud-lanternhand").GetTemplate(call.Session.Loader)!, 0, call.Session.BountyBoardSettings.TID, call.Session), "test");
        });
        foreach (var (board, letters) in new[] { (hunt.BoardTID, 0), (0, 1), (0, 1) })
        {
            Rig.Clock.Advance(TimeSpan.FromSeconds(Session.BountyBoardSettings.m_bountyRefreshTime));
            Player.Poll<UpdateBountyBoardStateResponse>("PollForBountyBoardUpdate", new BountyBoardUpdatePollRequest { CurrentBoardTID = board });
            Assert.Equal((letters, letters == 0), (UnclaimedRewardLetters, Session.Combatants.Any(hero => hero.IsMercenary)));
        }
    }

    [Fact]
    public void A_bounty_needs_a_board_with_a_place_for_its_enemy_and_a_tile_that_shows_it()
    {
        Rig.Arrange(Player, call => call.Session.FinishBoards());
        Player.Poll<UpdateBountyBoardStateResponse>("PollForBountyBoardUpdate", new BountyBoardUpdatePollRequest());
        Rig.Arrange(Player, call => call.Session.BoardSaveData.BountyBoardData.Bounties[0].m_boardTID = TestContent.Id("boards/candle-row"));
        Ask<EnterBountyBoardResponse>(
            new EnterBountyBoardRequest { BountyID = Session.BoardSaveData.BountyBoardData.Bounties[0].ID }, BountyProxyTileNotFound);

        Rig.Arrange(Player.ContactID, call =>
        {
            call.Session.UseSettings(new BountyBoardSettings { m_boardSets = call.Session.BountyBoardSettings.m_boardSets, m_bountyRefreshTime = 1 });
            Assert.Equal(NoBountyTiles, Assert.Throws<Refusal>(() => new BountyUpdater(call).Refresh(new())).Code);
        });
    }
}
