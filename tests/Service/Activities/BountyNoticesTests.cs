namespace MORV.Tests;

public sealed class BountyNoticesTests : Wire
{
    [Fact]
    public void Notices_that_hang_side_by_side_differ_in_who_is_wanted_and_in_what_is_paid()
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
}
