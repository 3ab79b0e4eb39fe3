using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

// Ways to open the tournament. They do nothing if there is no tournament now.
public sealed partial class HomePhase
{
    private static bool IsTournamentOpen => Session.CMAControlledFeatures.EnableTournaments && Session.TournamentSaveData.IsTournamentActive;

    /// <summary>Opens the host's screen, if the host is there, and then the week's activities.</summary>
    public static void OpenCurrentPvPTournament(int hostTID)
    {
        if (!IsTournamentOpen)
            return;
        OpenTournamentHost(hostTID, openFightCard: false);
        ActivitiesUI.OpenUI();
    }

    /// <summary>Opens the host's fight card, if the host is there.</summary>
    public static void OpenCurrentPvPTournamentFightCard(int hostTID)
    {
        if (IsTournamentOpen)
            OpenTournamentHost(hostTID, openFightCard: true);
    }

    private static void OpenTournamentHost(int hostTID, bool openFightCard)
    {
        var tournaments = Session.TournamentSaveData;
        if (tournaments.IsHostInPhase(hostTID, Available) || tournaments.IsHostInPhase(hostTID, Summary))
            PvPTournamentsUI.OpenUI(hostTID, openFightCard);
    }
}
