namespace MORV.Client;

// Commands for the player's league. Errors are shown by the leagues' own message boxes.
public sealed partial class CSRCommands
{
    private const string PVP = "PvP";

    private static void PrintStats<TKey, TStats>(Dictionary<int, Dictionary<TKey, TStats>>? stats, string keyName)
        where TKey : notnull where TStats : TeamGenerationStats
    {
        if (stats is not { Count: > 0 })
        {
            CSR.SubSys.Error(" no stats gathered on team generation");
            return;
        }
        foreach (var (outerKey, inner) in stats)
        {
            CSR.SubSys.Status($"<======== {outerKey} ========>");
            foreach (var (key, found) in inner)
            {
                CSR.SubSys.Status($"{keyName}: {key}");
                CSR.SubSys.Status($"{found}");
            }
            CSR.SubSys.Status("<================>");
        }
    }

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL, m_description = "Prints the player's current leaderboard")]
    private void PrintMyLeaderboard() => PvPManager.Instance.GetLeaderboard(answer =>
    {
        if (answer.Leaderboard is { } leaderboard)
            CSR.SubSys.Status(leaderboard.ToConsoleString(MORVUserManager.LocalPlayerHandleID));
        else
            CSR.SubSys.Error("Received a null leaderboard");
    });

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL, m_description = "Retrieves a list of new pvp opponents if allowed")]
    private void GetNewPvPOpponents() => PvPManager.Instance.GetNewPvPOpponents(_ =>
    {
        CSR.SubSys.Status($"Last Refresh Time: {Session.PvPSaveData.LastOpponentRefreshTime}");
        PrintPvPOpponents();
    });

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL, m_description = "Prints the players current pvp opponents")]
    private void PrintPvPOpponents() => Session.PvPSaveData.PrintOpponentList();

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL, m_description = "Clears out the players list of pvp opponents")]
    private void ClearPvPOpponents() => PvPManager.Instance.CSRClearRequestedOpponents();

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL, m_description = "Attempts to initiate combat with the specified PvP opponent")]
    private void AttackPvPOpponent([CSRParameterIntRange(0, 2)] int opponentIndex)
    {
        if (Session.PvPSaveData.GetOpponentDefenseTeam(opponentIndex) is { } team)
            CombatPhaseInitInfo.CreatePvPInitInfo(Session, Session.LoadLeagueTemplate(), team, opponentIndex, Session.PvPTeam)
                .TryOpenCharacterSelectUI();
        else
            CSR.SubSys.Error($"No opponent to attack at index: {opponentIndex}");
    }

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL, m_description = "Shows the rewards ui for a particular league")]
    private void ShowLeageRewardsUI([CSRParameterTID(typeof(PvPLeagueTemplate))] int leagueTID, [CSRParameterBool] bool firstTime)
    {
        if (AssetCacher.Instance.CacheAsset<PvPLeagueTemplate>(leagueTID) is not { } league)
        {
            CSR.SubSys.Error($"failed to load template for league: {leagueTID}");
            return;
        }
        RewardsUI.OpenUI(
            AccountingHelpers.GetDisplayInfos(Session, firstTime ? league.OneTimeRewards : league.RepeatingRewards),
            firstTime ? RewardsUI.Type.NewPvPLeagueRewards : RewardsUI.Type.RepeatingPvPLeagueRewards, league: league.Appearance);
    }

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL, m_description = "Forces the player into a new pvp league")]
    private void SetPvPLeague([CSRParameterTID(typeof(PvPLeagueTemplate))] int leagueTID)
    {
        if (AssetCacher.Instance.CacheAsset<PvPLeagueTemplate>(leagueTID) is null)
            CSR.SubSys.Error($"Failed to load league with TID: {leagueTID}");
        else
            PvPManager.Instance.CSRSetPvPLeague(leagueTID);
    }

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL,
        m_description = "Puts a player into a different pvp leaderboard.  NOTE: the leaderboard MUST be in the player's current league")]
    private void SetPvPLeaderboard(string leaderboardID)
    {
        if (string.IsNullOrEmpty(leaderboardID))
            sm_subSys.Error($"Cannot join leaderboard.  Invalid LeaderboardID: {leaderboardID}");
        else
            PvPManager.Instance.CSRSetPvPLeaderboard(leaderboardID);
    }

    [CSRCommand(m_description = "Sets your pvp rank points to the specified amount")]
    private void SetPvPRankPoints(long rankPoints) => PvPManager.Instance.CSRSetPvPRankPoints(rankPoints);

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL,
        m_description = "Removes the player from the pvp system so that the next time they enter the pvp, it's as if they're joining for the first "
            + "time (lowest league, starting rank points")]
    private void RemoveFromPvP() => PvPManager.Instance.CSRRemoveFromPvP();

    [CSRCommand(m_description = "Puts the pvp opponent specified by the <a_handleID> parameter into the opponent difficulty slot specified by <a_difficulty>")]
    private void ForcePvPOpponent(string handleID, [CSRParameterIntRange(1, 3)] int difficulty)
    {
        if (string.IsNullOrEmpty(handleID))
        {
            CSR.SubSys.Error("no handle id specified");
            return;
        }
        PvPManager.Instance.OnPvPError += PrintPvPErrorOnce;
        PvPManager.Instance.CSRForcePvPOpponent(handleID, (PvPDifficultyGroup)difficulty);
    }

    [CSRCommand(m_description = "Puts an AI-generated opponent into the opponent difficulty slot specified by <a_difficulty>")]
    private void ForceAIPvPOpponent([CSRParameterIntRange(1, 3)] int difficulty) =>
        PvPManager.Instance.CSRForcePvPOpponent(null, (PvPDifficultyGroup)difficulty);

    /// <summary>Prints the next league error, whichever request it comes from.</summary>
    private void PrintPvPErrorOnce(PvPErrorCode error)
    {
        PvPManager.Instance.OnPvPError -= PrintPvPErrorOnce;
        CSR.SubSys.Error($"PvP returned error: {error}");
    }

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL,
        m_description = "Verifies that all generated teams are equipped with gear and dice and have the proper progression")]
    private void VerifyPvPEnemyTeamGeneration() =>
        PvPManager.Instance.CSRVerifyEnemyTeamGeneration(answer => PrintStats(answer.Stats, "Difficulty"));

    [CSRCommand(m_category = PVP, m_docsURL = DOC_URL,
        m_description = "Verifies that all generated teams are equipped with gear and dice and have the proper progression")]
    private void VerifyTournamentPvPEnemyTeamGeneration([CSRParameterTID(typeof(TournamentHostTemplate))] int hostTID)
    {
        if (Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is { } host)
            PvPManager.Instance.CSRVerifyTournamentEnemyTeamGeneration(host.FactionTID, answer => PrintStats(answer.Stats, "League"));
        else
            CSR.SubSys.Error(" invalid host provided");
    }
}
