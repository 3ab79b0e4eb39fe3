using static MORV.Shared.TournamentOpponentData;

namespace MORV.Shared;

/// <summary>The player's tournament data. The keys of all dictionaries are hosts.</summary>
/// <remarks>
/// Only sent when the game loads all data. Afterwards, game and service each update their own copy by applying the same responses with the
/// same methods.
/// </remarks>
public sealed class TournamentSaveData : CGSSaveData
{
    public const string OBJECT_NAME = "Tournaments";

    public TournamentStatus? m_tournamentStatus;
    public Dictionary<int, PlayerHostData> m_hostData = [];

    /// <summary>The fight cards. Attacks refer to an opponent by its index on the card.</summary>
    public Dictionary<int, List<TournamentOpponentData>> m_opponentTable = [];

    // The most recent opponents, ending with the latest. The service offers different ones.
    private List<string> m_opponentHistory = [];
    private List<int> m_opponentNameHistory = [];

    /// <summary>How many fight cards were bought with gems since the last reset.</summary>
    private int m_cardRefreshCount;

    /// <summary>In Unix seconds.</summary>
    public long m_cardRefreshLimitResetTime;

    /// <summary>The highest index in <see cref="TournamentSettings.GetFirstTimeRewardTable"/> that the player has ever reached.</summary>
    public Dictionary<int, int> m_highestFirstTimeRewardIndexForHost = [];

    /// <summary>The leagues whose one-time rewards the player has earned, but not collected yet.</summary>
    public Dictionary<int, List<int>> m_unclaimedFirstTimeRewards = [];

    public IReadOnlyList<string> OpponentHistory => m_opponentHistory;
    public IReadOnlyList<int> OpponentNameHistory => m_opponentNameHistory;
    public override string PersistObjectName => OBJECT_NAME;

    public TournamentStatus? TournamentStatus => m_tournamentStatus;

    public bool IsTournamentActive => m_tournamentStatus is { State: TournamentState.ACTIVE };

    /// <summary>-1 until the service has reported a season.</summary>
    public int SeasonIndex => m_tournamentStatus?.SeasonIndex ?? -1;

    /// <inheritdoc cref="TournamentStatus.NextPhaseChangeTime"/>
    public TimeSpan NextPhaseChangeTime => m_tournamentStatus?.NextPhaseChangeTime(Session.UtcNow) ?? TimeSpan.MaxValue;

    public bool CompletionRewardsAvailable => m_tournamentStatus?.HasRewards ?? false;

    /// <summary>
    /// Whether there are rewards of a host whose tournament is no longer listed. They have to be collected automatically, because the
    /// player can't do it there.
    /// </summary>
    public bool AutoCollectableFirstTimeRewardsAvailble => HostsOwingOnlyFirstTimeRewards.Any();

    /// <summary>The hosts whose first-time rewards are collected automatically.</summary>
    public IEnumerable<int> HostsOwingOnlyFirstTimeRewards => m_tournamentStatus is not { } status
        ? []
        : m_unclaimedFirstTimeRewards.Where(owed => owed.Value.Count > 0 && status.FindHost(owed.Key) is null).Select(owed => owed.Key);

    public bool HasRewardsForAutoCollection => CompletionRewardsAvailable || AutoCollectableFirstTimeRewardsAvailble;

    public bool HasFoughtInTournament => m_hostData.Count > 0;

    public int CardRefreshCount => m_cardRefreshCount;

    public DateTime CardRefreshLimitResetTime => TimeHelpers.DateTimeForUnixSeconds(m_cardRefreshLimitResetTime);

    /// <summary>Negative if the reset is due.</summary>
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

    /// <summary>Called when a developer has stopped the season.</summary>
    public void Reset()
    {
        m_tournamentStatus = null;
        m_hostData.Clear();
        m_opponentTable.Clear();
        m_highestFirstTimeRewardIndexForHost.Clear();
        m_unclaimedFirstTimeRewards.Clear();
    }

    public TournamentHostPhaseInfo? GetHostInPhase(TournamentHostPhase phase) => m_tournamentStatus?.GetHostInPhase(phase);

    /// <summary>Whether a host is in a phase at the current time.</summary>
    /// <inheritdoc cref="TournamentStatus.IsHostInPhase"/>
    public bool IsHostInPhase(int hostTID, TournamentHostPhase phase, TimeSpan gracePeriod = default) =>
        m_tournamentStatus?.IsHostInPhase(Session, hostTID, phase, Session.UtcNow, gracePeriod) ?? false;

    /// <returns>0 for none.</returns>
    public int GetHostThatCanViewLeaderboards() => m_tournamentStatus?.GetHostThatCanViewLeaderboards(Session.UtcNow) ?? tid.NULL;

    [PublicAPI]
    public bool CanHostViewLeaderboards(int hostTID) => m_tournamentStatus?.CanHostViewLeaderboards(hostTID, Session.UtcNow) ?? false;

    public void UpdateTournamentStatus(TournamentStatus newStatus)
    {
        var before = m_tournamentStatus;
        m_tournamentStatus = newStatus;
        ForgetEarlierTournaments(before, newStatus);
        UpdateOpponentTable(newStatus, Session.UtcNow);
        Session.TournamentStatusUpdated(TournamentStatus.ShouldNotifyOfHostUpdate(before, newStatus));
    }

    /// <returns>An error if the player has already entered the tournament.</returns>
    public PlayerDataResponseStatus AddPlayerToHost(int hostTID)
    {
        if (Settings.GetBottomDivision(Session) is not { } division)
            return PlayerDataResponseStatus.TournamentDataCorrupt;
        return m_hostData.TryAdd(hostTID, new() { TrophyCount = Settings.DefaultTrophyAmount, DivisionTID = division.TID })
            ? PlayerDataResponseStatus.None
            : PlayerDataResponseStatus.PlayerAlreadyCompetingInTournament;
    }

    public bool IsPlayerCompetingInHost(int hostTID) => m_hostData.GetValueOrDefault(hostTID) is not null;

    public long GetTrophyCountForHost(int hostTID) => m_hostData.GetValueOrDefault(hostTID)?.TrophyCount ?? Settings.DefaultTrophyAmount;

    /// <summary>Returns the bottom division if the player hasn't entered the host's tournament.</summary>
    public int GetDivisionTIDForHost(int hostTID) =>
        m_hostData.GetValueOrDefault(hostTID)?.DivisionTID ?? Settings.DivisionTIDs.FirstOrDefault();

    /// <summary>Updates the player's standing. The rewards of all leagues that were reached for the first time become collectable.</summary>
    /// <param name="leaderboardIndex">-1 for unranked.</param>
    public void UpdateHostData(int hostTID, long trophyCount, int divisionTID, int leaderboardIndex)
    {
        if (m_hostData.GetValueOrDefault(hostTID) is not { } standing)
            return;
        var change = trophyCount - standing.TrophyCount;
        if (change > 0)
            OweFirstTimeRewards(hostTID, Settings.GetLeagueTID(Session, divisionTID, trophyCount, leaderboardIndex));

        standing.TrophyCount = trophyCount;
        if (divisionTID != standing.DivisionTID)
        {
            standing.DivisionTID = divisionTID;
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

    /// <summary>Called when the rewards have been granted.</summary>
    public void ClaimFirstTimeRewards(int hostTID, IEnumerable<int> leagueTIDs)
    {
        if (m_unclaimedFirstTimeRewards.GetValueOrDefault(hostTID) is { } owed && owed.RemoveAll(leagueTIDs.Contains) > 0 && owed.Count == 0)
            m_unclaimedFirstTimeRewards.Remove(hostTID);
    }

    /// <returns>Null if the player has never had a fight card for this host. An old card may be empty.</returns>
    public IReadOnlyList<TournamentOpponentData>? GetRequestedOpponents(int hostTID) => m_opponentTable.GetValueOrDefault(hostTID);

    /// <summary>If there are no new opponents, the player keeps the old card.</summary>
    public void SetRequestedOpponents(int hostTID, IReadOnlyCollection<TournamentOpponentData>? opponents)
    {
        if (hostTID == tid.NULL || opponents is not { Count: > 0 })
            return;
        foreach (var opponent in opponents)
            Remember(opponent.PlayerID);
        m_opponentTable[hostTID] = [.. opponents];
    }

    /// <returns>Null if there is no opponent with this index.</returns>
    public TournamentOpponentData? GetOpponent(int hostTID, int index) => m_opponentTable.GetValueOrDefault(hostTID)?.ElementAtOrDefault(index);

    public PvPDefenseTeam? GetOpponentDefenseTeam(int hostTID, int index) => GetOpponent(hostTID, index)?.Team;

    /// <returns>False if the opponent has already been attacked.</returns>
    public bool AttackOpponent(int hostTID, int index) => GetOpponent(hostTID, index)?.EnterCombat() ?? false;

    public void CompleteAttack(int hostTID, int index, bool isVictory) => GetOpponent(hostTID, index)?.CompleteAttack(isVictory);

    /// <summary>Does nothing if the opponent is invalid or the index is out of range.</summary>
    public void SetOpponentAtIndex(int hostTID, int index, TournamentOpponentData? newOpponent)
    {
        if (newOpponent?.IsValid() == true && m_opponentTable.GetValueOrDefault(hostTID) is { } card && index >= 0 && index < card.Count)
            card[index] = newOpponent;
    }

    [PublicAPI]
    public void SetAttackTrophyChange(int hostTID, int index, long change) => GetOpponent(hostTID, index)?.SetAttackTrophyChange(change);

    public int CountOpponentsInState(int hostTID, State state) =>
        m_opponentTable.GetValueOrDefault(hostTID)?.Count(opponent => opponent?.AttackState == state) ?? 0;

    public int GetVictoryCount(int hostTID) => CountOpponentsInState(hostTID, State.AttackerWon);

    [PublicAPI]
    public int GetRemainingOpponentCount(int hostTID) => CountOpponentsInState(hostTID, State.ReadyToAttack);

    /// <summary>Clears the fight cards of hosts who are no longer available. Fights that are still in progress get some extra time.</summary>
    public void UpdateOpponentTable(TournamentStatus status, DateTime utcNow)
    {
        foreach (var (hostTID, card) in m_opponentTable)
        {
            if (!status.IsHostInPhase(Session, hostTID, TournamentHostPhase.Available, utcNow, Settings.HostGracePeriodDuration))
                card.Clear();
        }
    }

    /// <summary>Called when a fight card was bought with gems.</summary>
    public void FightCardRefreshUsed() => m_cardRefreshCount++;

    /// <param name="newResetTime">In Unix seconds.</param>
    public void UpdateFightCardRefreshLimitResetTime(long newResetTime)
    {
        m_cardRefreshCount = 0;
        m_cardRefreshLimitResetTime = newResetTime;
    }

    /// <summary>Removes data of earlier tournaments. When a host returns, it is with a new tournament in which all players start again.</summary>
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
            PvPSaveData.Remember(m_opponentNameHistory, nameIndex, Settings.OpponentNameHistorySize);
        else
            PvPSaveData.Remember(m_opponentHistory, playerID, Settings.OpponentHistorySize);
    }

    public sealed class PlayerHostData
    {
        private long m_trophyCount;
        private int m_divisionTID;

        public long TrophyCount { get => m_trophyCount; set => m_trophyCount = value; }
        public int DivisionTID { get => m_divisionTID; set => m_divisionTID = value; }
    }
}
