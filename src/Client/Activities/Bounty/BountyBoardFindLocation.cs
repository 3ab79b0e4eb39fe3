namespace MORV.Client;

/// <summary>The bounty board, as a place where things can be found.</summary>
internal sealed class BountyBoardFindLocation(BountyBoardSettings rule) : HubFindLocation<BountyBoardSettings>(rule)
{
    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        !Session.CMAControlledFeatures.EnableBountyBoards ? Session.LocSettings.BountyBoardsDisabledText
        : !Rule.AreBountyBoardsUnlocked(Session) ? Session.LocSettings.BountyBoardsLockedText
        : null;

    public override bool IsHere => Session.CurrentGameMode == Rule;

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.BountyBoard);
}
