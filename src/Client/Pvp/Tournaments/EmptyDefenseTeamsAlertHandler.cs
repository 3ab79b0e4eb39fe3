namespace MORV.Client;

/// <summary>The alert that one of the player's defence teams for the current host is empty.</summary>
public sealed class EmptyDefenseTeamsAlertHandler : BasicAlertHandler
{
    public override string AlertName => "EmptyDefenseTeams";

    public override void Initialize()
    {
        Session.OnTournamentStatusUpdated += UpdateState;
        Session.OnTournamentDivisionChanged += _ => UpdateState();
        Session.OnDefenseTeamUpdated += UpdateState;
        Session.OnPvPUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    private static bool IsTeamMissing()
    {
        if (!Session.TournamentSaveData.IsTournamentActive || Session.TournamentSaveData.GetHostInPhase(TournamentHostPhase.Available) is not { } host)
            return false;
        var teams = (Session.TeamsSaveData.GetTournamentDefenseTeam(host.HostTID, -1) ?? []).Chunk(Session.GameSettings.MaxTeamSize);
        var filled = teams.TakeWhile(team => !team.All(InventoryHelpers.IsBadInventoryID)).Count();
        return filled < (Session.GetDivisionForHost(host.HostTID)?.MaxTeamCount ?? 1);
    }

    private void UpdateState() => SetAlertActive(null, IsTeamMissing());
}
