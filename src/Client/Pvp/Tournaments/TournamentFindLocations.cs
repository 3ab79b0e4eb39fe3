using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>The tournaments, as a place where things are found.</summary>
internal sealed class TournamentFindLocation(TournamentSettings it) : HubFindLocation<TournamentSettings>(it)
{
    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        FindSettings.Instance.PvPTournamentsFindEntryAppearance?.Name;

    /// <summary>A host who only shows their rules, or their boards, can be visited too.</summary>
    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType)
    {
        if (!Session.HasUnlockedTournaments)
            return Session.LocSettings.m_reachPlayerLevel30;
        var tournaments = Session.TournamentSaveData;
        var isAnybodyThere = new[] { Preview, Available, Summary }.Any(phase => tournaments.GetHostInPhase(phase) is not null);
        return tournaments.IsTournamentActive && isAnybodyThere ? null : Session.LocSettings.m_tournamentHasClosed;
    }

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Tournaments);
}

/// <summary>One host, as a place where things are found.</summary>
internal sealed class TournamentHostFindLocation(TournamentHostTemplate it) : HubFindLocation<TournamentHostTemplate>(it)
{
    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        PvPTournamentActivityTemplate.Of(It.TID)?.Appearance?.Name;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType)
    {
        if (!Session.HasUnlockedTournaments)
            return Session.LocSettings.m_reachPlayerLevel30;
        return Session.TournamentSaveData.IsTournamentActive && Session.TournamentSaveData.IsHostInPhase(It.TID, Available)
            ? null
            : Session.LocSettings.m_tournamentHasClosed;
    }

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Tournaments, It.TID);
}
