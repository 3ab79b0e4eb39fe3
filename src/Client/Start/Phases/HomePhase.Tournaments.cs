using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

// Ways to open the tournament.
public sealed partial class HomePhase
{
    /// <summary>Opens the host's screen on top of the week's activities.</summary>
    /// <param name="hostTID">0 for the host who is open now.</param>
    public static void OpenCurrentPvPTournament(int hostTID)
    {
        if (!CheckTournamentActive())
            return;
        ActivitiesUI.OpenUI();
        OpenTournamentHost(hostTID, openFightCard: false);
    }

    /// <summary>Opens the host's fight card.</summary>
    /// <param name="hostTID">0 for the host who is open now.</param>
    public static void OpenCurrentPvPTournamentFightCard(int hostTID)
    {
        if (CheckTournamentActive())
            OpenTournamentHost(hostTID, openFightCard: true);
    }

    /// <summary>Returns whether there is a tournament. If not, tells the player so.</summary>
    private static bool CheckTournamentActive()
    {
        if (Session.CMAControlledFeatures.EnableTournaments && Session.TournamentSaveData.IsTournamentActive)
            return true;
        MessageBox.OK(Session.LocSettings.TournamentHasClosed);
        return false;
    }

    private static void OpenTournamentHost(int hostTID, bool openFightCard)
    {
        var tournaments = Session.TournamentSaveData;
        if (hostTID == tid.NULL)
            hostTID = (tournaments.GetHostInPhase(Available) ?? tournaments.GetHostInPhase(Summary))?.HostTID ?? tid.NULL;
        if (tournaments.IsHostInPhase(hostTID, Available) || tournaments.IsHostInPhase(hostTID, Summary))
            PvPTournamentsUI.OpenUI(hostTID, openFightCard);
    }
}
