namespace MORV.Shared;

// The bounty board's poll waits for the next refresh, so it would never find out that a wrong clock has set that.
public sealed partial class PlayerSetUp
{
    [Step]
    private void BoundBountyRefresh() =>
        Session.BoardSaveData.BountyBoardData.BoundNextRefresh(Session.BountyBoardSettings, Session.UtcNow);
}
