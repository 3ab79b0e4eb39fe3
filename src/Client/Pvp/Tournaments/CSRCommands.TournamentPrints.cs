namespace MORV.Client;

// Commands that print information about tournaments.
public sealed partial class CSRCommands
{
    private static void PrintTournamentDisplayInfo(GetTournamentDisplayInfoResponse answer)
    {
        CSR.SubSys.Status($"LocalPlayer : Info={answer.DisplayInfo!.LocalPlayerInfo}");
        PrintPlayers(answer.DisplayInfo.GuildPlayers, "GuildPlayer", "No guild players returned");
        PrintPlayers(answer.DisplayInfo.ExtraDivisionPlayers, "DivisionPlayer", "no extra division players returned");
        foreach (var (leagueTID, rewards) in answer.FirstTimeRewards ?? [])
        {
            CSR.SubSys.Status($"First Time Rewards : LeagueTID={leagueTID}");
            foreach (var reward in rewards.Where(reward => reward?.IsValid(Session) == true))
                CSR.SubSys.Status($"Reward : ID={reward.ID} Amount={reward.Amount}");
        }

        static void PrintPlayers(List<TournamentPlayerInfo>? players, string label, string whenNone)
        {
            if (players is not { Count: > 0 })
                CSR.SubSys.Status(whenNone);
            players?.ForEach(player => CSR.SubSys.Status($"{label} : Info={player}"));
        }
    }

    private static void PrintOpponentList(IReadOnlyList<TournamentOpponentData?>? opponents)
    {
        if (opponents is not { Count: > 0 })
        {
            CSR.SubSys.Error("Opponent List is empty");
            return;
        }
        foreach (var opponent in opponents)
        {
            if (opponent?.IsValid() == true)
                CSR.SubSys.Status($"Opponent : PlayerID={opponent.PlayerID} TrophyCount={opponent.TrophyCount}"
                    + $" OpponentTeamPower={opponent.OpponentTeamPower} AttackState={opponent.AttackState}");
            else
                CSR.SubSys.Warning("Empty opponent");
        }
    }

    /// <param name="teamIndex">-1 for all teams at this host.</param>
    private static void PrintLocalDefenseTeam(int hostTID, int teamIndex)
    {
        if (Session.TeamsSaveData.GetTournamentDefenseTeam(hostTID, teamIndex) is not { Count: > 0 } team)
        {
            CSR.SubSys.Error($"No team for host at index : HostID={hostTID}TeamIndex={teamIndex}");
            return;
        }
        foreach (var hero in team.Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>())
        {
            if (hero.GetTemplate(Session.Loader) is { } template)
                CSR.SubSys.Status($"Tournament DefenseTeam Combatant : InventoryID={hero.InventoryID} Name={template.Appearance?.Name?.Text}"
                    + $" EquippedItemCount={hero.EquippedItems.Count} Progress={hero.Progress}");
        }
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "lists all available combat records to view")]
    private void ListTournamentCombatRecords() => PlayerDataManager.Instance.GetTournamentCombatRecords(
        PrintTournamentCombatRecords, new CSRNetworkErrorHandler(ListTournamentCombatRecords));

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "prints the recap data for the specified tournament combat record")]
    private void PrintCombatRecap(int recordIndex) => PlayerDataManager.Instance.GetTournamentCombatRecords(records =>
    {
        if (records.ElementAtOrDefault(recordIndex) is { } record)
            PrintCombatRecapData(record);
        else
            CSR.SubSys.Error($"Cannot print combat recap. Index is invalid.  Index={recordIndex} RecordCount={records.Count}");
    }, new CSRNetworkErrorHandler(() => PrintCombatRecap(recordIndex)));

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "prints the leaderboard for the specified tournament host")]
    private void PrintLeaderboardForTournamentHost([CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID)
    {
        if (IsTournamentHost(hostTID, "Cannot show leaderboards.  Invalid HostTID.  HostTID="))
            PlayerDataManager.Instance.GetTournamentLeaderboard(hostTID, boards => PrintTournamentLeaderboard(boards.HostLeaderboard),
                new CSRNetworkErrorHandler(() => PrintLeaderboardForTournamentHost(hostTID)));
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "prints the global leaderboard for the current tournament season")]
    private void PrintGlobalTournamentLeaderboard()
    {
        if (Session.TournamentSaveData.GetHostThatCanViewLeaderboards() is not tid.NULL and var hostTID)
            PlayerDataManager.Instance.GetTournamentLeaderboard(hostTID, boards => PrintTournamentLeaderboard(boards.GlobalLeaderboard),
                new CSRNetworkErrorHandler(PrintGlobalTournamentLeaderboard));
        else
            CSR.SubSys.Error("Cannot show leaderboards.  No hosts available");
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL, m_description = "prints the defense team for the specified player and host")]
    private void PrintOpponentDefenseTeamForHost(string playerID, [CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID)
    {
        if (IsPlayerID(playerID))
            PlayerDataManager.Instance.GetOpponentDefenseTeamForHost(playerID, hostTID, answer => PrintOpponentDefenseTeam(answer.Team),
                new CSRNetworkErrorHandler(() => PrintOpponentDefenseTeamForHost(playerID, hostTID)));
    }

    [CSRCommand(m_category = TOURNAMENTS, m_docsURL = DOC_URL,
        m_description = "prints the current score for a player for all hosts they have participated in")]
    private void PrintPlayerScoresForAllHosts(string playerID)
    {
        if (IsPlayerID(playerID))
            PlayerDataManager.Instance.GetPlayerScoresForAllHosts(playerID, PrintPlayerScoreInfo,
                new CSRNetworkErrorHandler(() => PrintPlayerScoresForAllHosts(playerID)));
    }

    private static bool IsPlayerID(string? text)
    {
        if (Guid.TryParse(text, out _))
            return true;
        CSR.SubSys.Error("Invalid PlayerID");
        return false;
    }

    private static void PrintTournamentCombatRecords(IReadOnlyList<TournamentCombatRecord?>? records)
    {
        foreach (var (index, record) in (records ?? []).Index())
        {
            if (record is not null)
                CSR.SubSys.Status($"Combat Record : Index={index} OpponentID={record.OpponentID}"
                    + $"TrophyCountChange={record.TrophyCountChange}Victory={record.IsVictory}");
        }
    }

    private static void PrintCombatRecapData(TournamentCombatRecord record)
    {
        CSR.SubSys.Status($"Combat Recap : OpponentID={record.OpponentID}");
        CSR.SubSys.Status("<========= Player Teams =========>");
        record.m_playerTeam.ForEach(PrintCombatantData);
        CSR.SubSys.Status("<======== Opponent Teams ========>");
        record.m_opponentTeam.ForEach(PrintCombatantData);
    }

    private static void PrintCombatantData(TournamentCombatRecord.CombatantData? combatant)
    {
        if (combatant is not null)
            CSR.SubSys.Status($"CombatantTID={combatant.TID} Level={combatant.Level}"
                + $" Rank={BitOperations.PopCount((uint)combatant.RankFlags) - 1} DamageDealt={combatant.DamageDealt}"
                + $" DamageTaken={combatant.DamageTaken} HealGiven={combatant.HealGiven}");
    }

    private static void PrintTournamentLeaderboard(TournamentLeaderboardInfo? leaderboard)
    {
        if (leaderboard is null)
            return;
        CSR.SubSys.Status($"Leaderboard Info : PlayerPosition={leaderboard.PlayerPosition + 1} PlayerTrophyCount={leaderboard.PlayerTrophyCount}");
        CSR.SubSys.Status("<======== Top Players ========>");
        foreach (var (index, entry) in leaderboard.Entries.Index())
        {
            if (entry is not null)
                CSR.SubSys.Status($"Player Info : Position={index + 1} PlayerID={entry.PlayerID} TrophyCount={entry.TrophyCount}"
                    + (entry.TeamPower != 0 ? $" TeamPower={entry.TeamPower}" : ""));
        }
    }

    private static void PrintOpponentDefenseTeam(PvPDefenseTeam? defenseTeam)
    {
        if (defenseTeam is null)
        {
            CSR.SubSys.Error("No defense team to print data for");
            return;
        }
        if (defenseTeam.CombatantCount == 0)
        {
            CSR.SubSys.Error("Defense team has no combatants");
            return;
        }
        CSR.SubSys.Status($"TeamPower={defenseTeam.Power}");
        foreach (var hero in defenseTeam.Combatants.OfType<CombatantSaveData>())
            CSR.SubSys.Status($"Combatant Info : TID={hero.CombatantTID} Level={hero.Progress.m_level + 1} Rank={hero.Progress.HeroRankDisplay}");
    }

    private static void PrintPlayerScoreInfo(IReadOnlyList<TournamentPlayerScoreInfo?>? scores)
    {
        foreach (var score in (scores ?? []).OfType<TournamentPlayerScoreInfo>())
            CSR.SubSys.Status($"Score Info.  HostTID={score.HostTID} Score={score.Score}");
    }
}
