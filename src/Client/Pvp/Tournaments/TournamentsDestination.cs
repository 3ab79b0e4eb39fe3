using static MORV.Client.HomePhase;

namespace MORV.Client;

/// <summary>Opens a host's screen and the week's activities, or the host's fight card.</summary>
[Opens(Destination.Tournaments, Destination.TournamentsFightCard)]
internal sealed class TournamentsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        if (info.Destination == Destination.TournamentsFightCard)
            OpenCurrentPvPTournamentFightCard(info.TargetTID);
        else
            OpenCurrentPvPTournament(info.TargetTID);
    }
}
