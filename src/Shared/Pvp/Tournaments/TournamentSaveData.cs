using static MORV.Shared.TournamentOpponentData;

namespace MORV.Shared;

/// <summary>The player's place in the tournaments. All maps are by host.</summary>
/// <remarks>
/// It is sent with the full load only. In between game and service each move their own copy on, by the same answers and the
/// same methods.
/// </remarks>
public sealed class TournamentSaveData : CGSSaveData
{
    public const string OBJECT_NAME = "Tournaments";

    public TournamentStatus? m_tournamentStatus;
    public Dictionary<int, PlayerHostData> m_hostData = [];

    /// <summary>The fight cards. An attack names its opponent by the place on the card.</summary>
    public Dictionary<int, List<TournamentOpponentData>> m_opponentTable = [];

    // The last ones, the newest at the end: the service offers others.
    public List<string> m_opponentHistory = [];
    public List<int> m_opponentNameHistory = [];

    /// <summary>Cards that were paid for in amber since the limit was last reset.</summary>
    public int m_cardRefreshCount;

    /// <summary>In Unix seconds.</summary>
    public long m_cardRefreshLimitResetTime;

    /// <summary>Up to where in <see cref="TournamentSettings.GetFirstTimeRewardTable"/> the player has ever come.</summary>
    public Dictionary<int, int> m_highestFirstTimeRewardIndexForHost = [];

    /// <summary>The leagues whose one-time rewards are earned and not yet collected.</summary>
    public Dictionary<int, List<int>> m_unclaimedFirstTimeRewards = [];

    public override string PersistObjectName => OBJECT_NAME;

    public TournamentStatus? TournamentStatus => m_tournamentStatus;

    public bool IsTournamentActive => m_tournamentStatus is { State: TournamentState.ACTIVE };

    /// <summary>-1 before the service has told one.</summary>
    public int SeasonIndex => m_tournamentStatus?.SeasonIndex ?? -1;

    /// <inheritdoc cref="TournamentStatus.NextPhaseChangeTime"/>
    public TimeSpan NextPhaseChangeTime => m_tournamentStatus?.NextPhaseChangeTime(Session.UtcNow) ?? TimeSpan.MaxValue;

    public bool CompletionRewardsAvailable => m_tournamentStatus?.HasRewards ?? false;

    /// <summary>Of a host whose tournament is no longer listed, so that the player can't fetch them there.</summary>
    public bool AutoCollectableFirstTimeRewardsAvailble => HostsOwingOnlyFirstTimeRewards.Any();

    /// <summary>Those hosts whose first-time rewards come by themselves.</summary>
    public IEnumerable<int> HostsOwingOnlyFirstTimeRewards => m_tournamentStatus is not { } status
        ? []
        : m_unclaimedFirstTimeRewards.Where(owed => owed.Value.Count > 0 && status.FindHost(owed.Key) is null).Select(owed => owed.Key);

    public bool HasRewardsForAutoCollection => CompletionRewardsAvailable || AutoCollectableFirstTimeRewardsAvailble;

    public bool HasFoughtInTournament => m_hostData.Count > 0;

    public int CardRefreshCount => m_cardRefreshCount;

    public DateTime CardRefreshLimitResetTime => TimeHelpers.DateTimeForUnixSeconds(m_cardRefreshLimitResetTime);

    /// <summary>Below 0 once it is due.</summary>
    public float SecondsUntilTournamentFightCardRefreshLimitReset => (float)(CardRefreshLimitResetTime - Session.UtcNow).TotalSeconds;

    private TournamentSettings Settings => Session.TournamentSettings;

    public override void EnsureValid()
    {
        m_hostData ??= [];
        m_opponentTable ??= [];
        m_opponentHistory ??= [];
        m_opponentNameHistory ??= [];
        m_highestFirstTimeRewardIndexForHost ??= [];
        m_unclaimedFirstTimeRewards ??= [];
    }

    /// <summary>The developer has stopped the season.</summary>
    public void Reset()
    {
        m_tournamentStatus = null;
        m_hostData.Clear();
        m_opponentTable.Clear();
        m_highestFirstTimeRewardIndexForHost.Clear();
        m_unclaimedFirstTimeRewards.Clear();
    }

    public TournamentHostPhaseInfo? GetHostInPhase(TournamentHostPhase phase) => m_tournamentStatus?.GetHostInPhase(phase);

    /// <summary>Now, by the clock.</summary>
    /// <inheritdoc cref="TournamentStatus.IsHostInPhase"/>
    public bool IsHostInPhase(int hostTID, TournamentHostPhase phase, TimeSpan gracePeriod = default) =>
        m_tournamentStatus?.IsHostInPhase(Session, hostTID, phase, Session.UtcNow, gracePeriod) ?? false;

    /// <returns>0: none.</returns>
    public int GetHostThatCanViewLeaderboards() => m_tournamentStatus?.GetHostThatCanViewLeaderboards(Session.UtcNow) ?? tid.NULL;

    public bool CanHostViewLeaderboards(int hostTID) => m_tournamentStatus?.CanHostViewLeaderboards(hostTID, Session.UtcNow) ?? false;

    public void UpdateTournamentStatus(TournamentStatus newStatus)
    {
        var before = m_tournamentStatus;
        m_tournamentStatus = newStatus;
        ForgetEarlierTournaments(before, newStatus);
        UpdateOpponentTable(newStatus, Session.UtcNow);
        Session.TournamentStatusUpdated(TournamentStatus.ShouldNotifyOfHostUpdate(before, newStatus));
    }

    /// <returns>An error if they are there already.</returns>
    public PlayerDataResponseStatus AddPlayerToHost(int hostTID)
    {
        if (Settings.GetBottomDivision(Session) is not { } division)
            return PlayerDataResponseStatus.TournamentDataCorrupt;
        return m_hostData.TryAdd(hostTID, new() { m_trophyCount = Settings.m_defaultTrophyAmount, m_divisionTID = division.TID })
            ? PlayerDataResponseStatus.None
            : PlayerDataResponseStatus.PlayerAlreadyCompetingInTournament;
    }

    public bool IsPlayerCompetingInHost(int hostTID) => m_hostData.GetValueOrDefault(hostTID) is not null;

    public long GetTrophyCountForHost(int hostTID) => m_hostData.GetValueOrDefault(hostTID)?.m_trophyCount ?? Settings.m_defaultTrophyAmount;

    /// <summary>The bottom one for a host that the player hasn't entered.</summary>
    public int GetDivisionTIDForHost(int hostTID) =>
        m_hostData.GetValueOrDefault(hostTID)?.m_divisionTID ?? Settings.m_divisionTIDs.FirstOrDefault();

    /// <summary>Takes the player's new standing. Each league that they reach for the first time owes them its rewards.</summary>
    /// <param name="leaderboardIndex">-1: unranked.</param>
    public void UpdateHostData(int hostTID, long trophyCount, int divisionTID, int leaderboardIndex)
    {
        if (m_hostData.GetValueOrDefault(hostTID) is not { } standing)
            return;
        var change = trophyCount - standing.m_trophyCount;
        if (change > 0)
            OweFirstTimeRewards(hostTID, Settings.GetLeagueTID(Session, divisionTID, trophyCount, leaderboardIndex));

        standing.m_trophyCount = trophyCount;
        if (divisionTID != standing.m_divisionTID)
        {
            standing.m_divisionTID = divisionTID;
            Session.TournamentDivisionChanged(divisionTID);
        }
        Session.TrophyCountChanged(change, trophyCount, hostTID);
    }

    public int GetHighestFirstTimeRewardIndexForHost(int hostTID) => m_highestFirstTimeRewardIndexForHost.GetValueOrDefault(hostTID);

    public void AddUnclaimedFirstTimeReward(int hostTID, int leagueTID)
    {
        m_unclaimedFirstTimeRewards.TryAdd(hostTID, []);
        if (!m_unclaimedFirstTimeRewards[hostTID].Contains(leagueTID))
            m_unclaimedFirstTimeRewards[hostTID].Add(leagueTID);
    }

    /// <summary>They have been paid.</summary>
    public void ClaimFirstTimeRewards(int hostTID, IEnumerable<int> leagueTIDs)
    {
        if (m_unclaimedFirstTimeRewards.GetValueOrDefault(hostTID) is { } owed && owed.RemoveAll(leagueTIDs.Contains) > 0 && owed.Count == 0)
            m_unclaimedFirstTimeRewards.Remove(hostTID);
    }

    /// <returns>Null: the host has dealt none yet. An old card may be empty.</returns>
    public IReadOnlyList<TournamentOpponentData>? GetRequestedOpponents(int hostTID) => m_opponentTable.GetValueOrDefault(hostTID);

    /// <summary>Without any, the old card stays.</summary>
    public void SetRequestedOpponents(int hostTID, IReadOnlyCollection<TournamentOpponentData>? opponents)
    {
        if (hostTID == tid.NULL || opponents is not { Count: > 0 })
            return;
        foreach (var opponent in opponents)
            Remember(opponent.m_playerID);
        m_opponentTable[hostTID] = [.. opponents];
    }

    /// <returns>Null: there is nobody in that place.</returns>
    public TournamentOpponentData? GetOpponent(int hostTID, int index) => m_opponentTable.GetValueOrDefault(hostTID)?.ElementAtOrDefault(index);

    public PvPDefenseTeam? GetOpponentDefenseTeam(int hostTID, int index) => GetOpponent(hostTID, index)?.m_team;

    /// <returns>False: they have been fought already.</returns>
    public bool AttackOpponent(int hostTID, int index) => GetOpponent(hostTID, index)?.EnterCombat() ?? false;

    public void CompleteAttack(int hostTID, int index, bool isVictory) => GetOpponent(hostTID, index)?.CompleteAttack(isVictory);

    /// <summary>Only a valid opponent, and only in a place that the card has.</summary>
    public void SetOpponentAtIndex(int hostTID, int index, TournamentOpponentData? newOpponent)
    {
        if (newOpponent?.IsValid() == true && m_opponentTable.GetValueOrDefault(hostTID) is { } card && index >= 0 && index < card.Count)
            card[index] = newOpponent;
    }

    public void SetAttackTrophyChange(int hostTID, int index, long change) => GetOpponent(hostTID, index)?.SetAttackTrophyChange(change);

    public int CountOpponentsInState(int hostTID, State state) =>
        m_opponentTable.GetValueOrDefault(hostTID)?.Count(opponent => opponent?.m_state == state) ?? 0;

    public int GetVictoryCount(int hostTID) => CountOpponentsInState(hostTID, State.AttackerWon);

    public int GetRemainingOpponentCount(int hostTID) => CountOpponentsInState(hostTID, State.ReadyToAttack);

    /// <summary>Takes away the cards of hosts who have closed; a fight under way gets a while to end.</summary>
    public void UpdateOpponentTable(TournamentStatus status, DateTime utcNow)
    {
        foreach (var (hostTID, card) in m_opponentTable)
        {
            if (!status.IsHostInPhase(Session, hostTID, TournamentHostPhase.Available, utcNow, Settings.HostGracePeriodDuration))
                card.Clear();
        }
    }

    /// <summary>A card was paid for in amber.</summary>
    public void FightCardRefreshUsed() => m_cardRefreshCount++;

    /// <param name="newResetTime">In Unix seconds.</param>
    public void UpdateFightCardRefreshLimitResetTime(long newResetTime) => (m_cardRefreshCount, m_cardRefreshLimitResetTime) = (0, newResetTime);

    /// <summary>A host who comes again holds a new tournament, in which everybody begins anew.</summary>
    private void ForgetEarlierTournaments(TournamentStatus? before, TournamentStatus now)
    {
        foreach (var host in now.ActiveHosts ?? [])
        {
            if (before is not null && (before.SeasonID != now.SeasonID || before.FindHost(host.HostTID) is null))
            {
                m_hostData.Remove(host.HostTID);
                m_opponentTable.Remove(host.HostTID);
            }
        }
    }

    private void OweFirstTimeRewards(int hostTID, int leagueTID)
    {
        var table = Settings.GetFirstTimeRewardTable(Session);
        int reached = table.IndexOf(leagueTID), known = GetHighestFirstTimeRewardIndexForHost(hostTID);
        if (reached <= known)
            return;
        m_highestFirstTimeRewardIndexForHost[hostTID] = reached;
        foreach (var league in table[(known + 1)..(reached + 1)])
            AddUnclaimedFirstTimeReward(hostTID, league);
    }

    private void Remember(string playerID)
    {
        if (PvPSettings.ExtractNameIndex(playerID) is >= 0 and var nameIndex)
            PvPSaveData.Remember(m_opponentNameHistory, nameIndex, Settings.m_generatedOpponentNameHistorySize);
        else
            PvPSaveData.Remember(m_opponentHistory, playerID, Settings.m_opponentHistorySize);
    }

    public sealed class PlayerHostData
    {
        public long m_trophyCount;
        public int m_divisionTID;
    }
}
