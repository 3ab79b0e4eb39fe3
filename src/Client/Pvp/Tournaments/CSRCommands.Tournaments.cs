using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

// Commands for the tournament season, the player's teams in it, and its fights.
public sealed partial class CSRCommands
{
    private const string TOURNAMENTS = "Tournaments";

    /// <summary>Returns the hero's inventory id, or the id of an empty place if there is no hero.</summary>
    private static string GetInventoryID(CombatantSaveData? combatant) => combatant?.InventoryID ?? InventoryHelpers.BAD_INVENTORY_GUID_STR;

    private static bool IsTournamentHost(int hostTID, string complaint)
    {
        if (Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is not null)
            return true;
        CSR.SubSys.Error($"{complaint}{hostTID}");
        return false;
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL,
        m_description = "Tries to start a new tournament season.  NOTE: Will fail if one is already in progress")]
    private void StartTournamentSeason() => PlayerDataManager.Instance.CSRStartTournamentSeason(
        () => CSR.SubSys.Status("New tournament season started.  Restart your client in 30 seconds to see the effects"),
        new CSRNetworkErrorHandler(StartTournamentSeason));

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Force stops the current tournament season")]
    private void StopTournamentSeason() => PlayerDataManager.Instance.CSRStopTournamentSeason(
        () => CSR.SubSys.Status("Tournament season stopped"),
        new CSRNetworkErrorHandler(StopTournamentSeason));

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL,
        m_description = "Prints a list of the active hosts, what phase they are in, and when that phase will end")]
    private void PrintActiveTournamentHosts()
    {
        if (Session.TournamentSaveData.TournamentStatus is not { } status)
            CSR.SubSys.Error("Cannot print active hosts.  No tournament status available");
        else if (status.ActiveHosts is not { Count: > 0 } hosts)
            CSR.SubSys.Status("No hosts active");
        else
            hosts.ForEach(host => CSR.SubSys.Status($"Active Host : HostTID={host.HostTID} Phase={host.CurrentPhase} PhaseEndTime={host.PhaseEndTime}"));
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Prints the display info for the specified host")]
    private void PrintTournamentDisplayInfo([CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID)
    {
        if (IsTournamentHost(hostTID, "Failed to find TournamentHostTemplate for TID : HostTID="))
            PlayerDataManager.Instance.GetTournamentDisplayInfo(hostTID, PrintTournamentDisplayInfo,
                new CSRNetworkErrorHandler(() => PrintTournamentDisplayInfo(hostTID)));
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Retrieves a new list of opponents to fight for the specified host")]
    private void GetTournamentOpponents([CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID, [CSRParameterBool] bool useCardRefreshCost)
    {
        if (IsTournamentHost(hostTID, "Failed to find TournamentHostTemplate for TID : HostTID="))
            PlayerDataManager.Instance.GetTournamentOpponents(hostTID, useCardRefreshCost, PrintOpponentList,
                new CSRNetworkErrorHandler(() => GetTournamentOpponents(hostTID, useCardRefreshCost)));
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Prints the status of the player's current fight card")]
    private void PrintTournamentFightCard([CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID) =>
        PrintOpponentList(Session.TournamentSaveData.GetRequestedOpponents(hostTID));

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Sets a player's defense team for given tournament host")]
    private void SetTournamentDefenseTeam(
        [CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID, [CSRParameterIntRange(0, 2)] int teamIndex,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant1,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant2,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant3,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant4,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant5)
    {
        List<string> team = [.. new[] { combatant1, combatant2, combatant3, combatant4, combatant5 }.Select(hero => hero is null ? "" : GetInventoryID(hero))];
        PlayerDataManager.Instance.SetTournamentDefenseTeam(hostTID, teamIndex, team, () =>
        {
            CSR.SubSys.Status("Tournament Team Successfully Set");
            PrintLocalDefenseTeam(hostTID, teamIndex);
        }, new CSRNetworkErrorHandler(
            () => SetTournamentDefenseTeam(hostTID, teamIndex, combatant1, combatant2, combatant3, combatant4, combatant5)));
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Prints information about the specified tournament team")]
    private void PrintTournamentDefenseTeamInfo(
        [CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID, [CSRParameterIntRange(-1, 2)] int teamIndex) =>
        PrintLocalDefenseTeam(hostTID, teamIndex);

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Initiates combat against the specified opponent")]
    private void AttackTournamentOpponent(
        [CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID, [CSRParameterIntRange(0, 3)] int opponentIndex)
    {
        if (FindFight(hostTID, opponentIndex, out var complaint) is var (league, opponent))
            PvPTournamentsAttackFormationUI.OpenUI(league, opponentIndex, opponent);
        else
            CSR.SubSys.Error($"Unable to attack opponent.  {complaint}");
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "Sets the player's trophycount for a specified host")]
    private void SetTournamentTrophyCount([CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID, long trophyCount)
    {
        if (trophyCount < 0)
            CSR.SubSys.Error($"Cannot set trophy count less than 0.  : TrophyCount={trophyCount}");
        else if (IsTournamentHost(hostTID, "Cannot set trophy count.  Invalid HostTID.  HostTID="))
            PlayerDataManager.Instance.CSRSetTournamentTrophyCount(hostTID, trophyCount,
                new CSRNetworkErrorHandler(() => SetTournamentTrophyCount(hostTID, trophyCount)));
    }

    /// <returns>Null if there is no such fight now. The reason is then in <paramref name="complaint"/>.</returns>
    private static (PvPTournamentLeagueInfo League, TournamentOpponentData Opponent)? FindFight(int hostTID, int opponentIndex, out string complaint)
    {
        var tournaments = Session.TournamentSaveData;
        var host = $"HostTID={hostTID}";
        var opponents = tournaments.GetRequestedOpponents(hostTID) ?? [];
        var trophies = tournaments.GetTrophyCountForHost(hostTID);
        var opponent = opponents.ElementAtOrDefault(opponentIndex);
        var division = Session.GetDivisionForHost(hostTID);
        var leagueTID = division?.GetLeagueTIDForTrophyCount(Session, trophies) ?? tid.NULL;
        var league = Session.Loader.LoadAsset<TournamentLeagueTemplate>(leagueTID);
        var divisionTID = tournaments.GetDivisionTIDForHost(hostTID);
        complaint = Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is null ? $"Invalid HostTID. : {host}"
            : !tournaments.IsTournamentActive ? "No Tournament active"
            : !tournaments.IsHostInPhase(hostTID, Available) ? $"Host unavailable.  : {host}"
            : opponentIndex < 0 || opponentIndex >= opponents.Count
                ? $"Invalid opponentIndex. : {host} OpponentIndex={opponentIndex} OpponentCount={opponents.Count}"
            : opponent is null ? $"no opponent data at index. : {host} OpponentIndex={opponentIndex}"
            : division is null ? $"invalid Division. : HosttID={hostTID} DivisionTID={divisionTID}"
            : league is null ? $"invalid league. : {host} DivisionTID={divisionTID} TrophyCount={trophies} LeagueTID={leagueTID}"
            : "";
        return complaint.Length > 0 ? null : (new(hostTID, division!, league!) { PlayerScore = trophies }, opponent!);
    }
}
