namespace MORV.Shared;

// Corrects the next refresh of the bounty board if a wrong clock has set it. The board's poll waits for that refresh and would never notice.
public sealed partial class PlayerSetUp
{
    [Step]
    private void ClampBountyRefresh() =>
        Session.BoardSaveData.BountyBoardData.ClampNextRefresh(Session.BountyBoardSettings, Session.UtcNow);
}
