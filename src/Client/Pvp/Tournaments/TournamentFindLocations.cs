using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>The tournaments, as a place where items can be found.</summary>
internal sealed class TournamentFindLocation(TournamentSettings rule) : HubFindLocation<TournamentSettings>(rule)
{
    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        FindSettings.Instance.PvPTournamentsFindEntryAppearance?.Name;

    /// <summary>The player can also visit a host who only shows the rules before opening, or the leaderboards after closing.</summary>
    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType)
    {
        if (!Session.HasUnlockedTournaments)
            return Session.LocSettings.ReachPlayerLevel30;
        var tournaments = Session.TournamentSaveData;
        var isAnybodyThere = new[] { Preview, Available, Summary }.Any(phase => tournaments.GetHostInPhase(phase) is not null);
        return tournaments.IsTournamentActive && isAnybodyThere ? null : Session.LocSettings.TournamentHasClosed;
    }

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Tournaments);
}

/// <summary>One host, as a place where items can be found.</summary>
internal sealed class TournamentHostFindLocation(TournamentHostTemplate rule) : HubFindLocation<TournamentHostTemplate>(rule)
{
    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        PvPTournamentActivityTemplate.Of(Rule.TID)?.Appearance?.Name;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType)
    {
        if (!Session.HasUnlockedTournaments)
            return Session.LocSettings.ReachPlayerLevel30;
        return Session.TournamentSaveData.IsTournamentActive && Session.TournamentSaveData.IsHostInPhase(Rule.TID, Available)
            ? null
            : Session.LocSettings.TournamentHasClosed;
    }

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Tournaments, Rule.TID);
}
