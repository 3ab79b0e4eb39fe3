namespace MORV.Client;

/// <summary>The bounty board, as a place where things are found.</summary>
internal sealed class BountyBoardFindLocation(BountyBoardSettings it) : HubFindLocation<BountyBoardSettings>(it)
{
    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        !Session.CMAControlledFeatures.EnableBountyBoards ? Session.LocSettings.m_bountyBoardsDisabledText
        : !It.AreBountyBoardsUnlocked(Session) ? Session.LocSettings.m_bountyBoardsLockedText
        : null;

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.BountyBoard);
}
