using static MORV.Client.HomePhase;
using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>Opens a host's screen on top of the week's activities, or goes straight to the fight card.</summary>
[Opens(Destination.Tournaments, Destination.TournamentsFightCard)]
internal sealed class TournamentsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        var tournaments = Session.TournamentSaveData;
        if (!Session.CMAControlledFeatures.EnableTournaments || !tournaments.IsTournamentActive)
        {
            MessageBox.OK(Session.LocSettings.TournamentHasClosed);
            return;
        }

        var openFightCard = info.Destination == Destination.TournamentsFightCard;
        if (!openFightCard)
            ActivitiesUI.OpenUI();
        var host = info.TargetTID != tid.NULL
            ? info.TargetTID
            : (tournaments.GetHostInPhase(Available) ?? tournaments.GetHostInPhase(Summary))?.HostTID ?? tid.NULL;
        if (tournaments.IsHostInPhase(host, Available) || tournaments.IsHostInPhase(host, Summary))
            PvPTournamentsUI.OpenUI(host, openFightCard);
    }
}
