namespace MORV.Shared;

// The bounty board's poll waits for the next refresh, so it would never find out that a wrong clock has set that.
public sealed partial class PlayerSetUp
{
    [Step]
    private void ClampBountyRefresh() =>
        Session.BoardSaveData.BountyBoardData.ClampNextRefresh(Session.BountyBoardSettings, Session.UtcNow);
}
