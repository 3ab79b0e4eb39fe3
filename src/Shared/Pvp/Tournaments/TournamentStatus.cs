namespace MORV.Shared;

/// <summary>
/// The state of the tournament season, as last reported by the service. It never changes between two reports, so it must be compared with
/// the current time.
/// </summary>
public sealed class TournamentStatus
{
    public string SeasonID { get; set; } = "";
    public int SeasonIndex { get; set; }
    public TournamentState State { get; set; }

    /// <summary>The hosts that are currently in a phase.</summary>
    public List<TournamentHostPhaseInfo>? ActiveHosts { get; set; }

    /// <summary>The results of finished tournaments whose rewards haven't been collected yet.</summary>
    public List<TournamentHostRewardInfo>? AvailableRewards { get; set; }

    public bool HasRewards => AvailableRewards is { Count: > 0 };

    /// <summary>Whether listeners must be notified of the new status. Changes to the season index and the rewards are ignored.</summary>
    public static bool ShouldNotifyOfHostUpdate(TournamentStatus? lhs, TournamentStatus? rhs) =>
        lhs != rhs && (lhs is null || rhs is null || lhs.SeasonID != rhs.SeasonID || lhs.State != rhs.State
            || !TournamentHostPhaseInfo.CompareHostLists(lhs.ActiveHosts, rhs.ActiveHosts));

    public TournamentHostPhaseInfo? FindHost(int hostTID) => ActiveHosts?.Find(host => host?.HostTID == hostTID);

    public TournamentHostPhaseInfo? GetHostInPhase(TournamentHostPhase phase) => ActiveHosts?.Find(host => host?.CurrentPhase == phase);

    /// <returns>0 for none.</returns>
    public int GetHostTIDInPhase(TournamentHostPhase phase) => GetHostInPhase(phase)?.HostTID ?? tid.NULL;

    /// <param name="gracePeriod">
    /// How long a host still counts as available after the end of that phase, even if it is already in the summary phase.
    /// </param>
    public bool IsHostInPhase(
        GameSession session, int hostTID, TournamentHostPhase phase, DateTime utcNow, TimeSpan gracePeriod = default)
    {
        if (FindHost(hostTID) is not { } host)
            return false;
        if (host.CurrentPhase == phase)
            return utcNow <= host.PhaseEndTime + (phase == TournamentHostPhase.Available ? gracePeriod : default);
        return phase == TournamentHostPhase.Available && host.CurrentPhase == TournamentHostPhase.Summary && gracePeriod > TimeSpan.Zero
            && session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is { } template
            && utcNow <= host.PhaseEndTime - template.SummaryDuration + gracePeriod;
    }

    /// <returns>The epoch if the host isn't in this phase.</returns>
    [PublicAPI]
    public DateTime GetHostPhaseStartTime(GameSession session, int hostTID, TournamentHostPhase phase) =>
        ActiveHosts?.Find(host => host?.HostTID == hostTID && host.CurrentPhase == phase) is { } host
            && session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is { } template
            ? host.PhaseEndTime - template.GetTournamentPhaseDuration(phase)
            : TimeHelpers.EPOCH_START;

    /// <summary>
    /// The time until the next host changes its phase. Negative if the service hasn't reported the change yet, and the maximum value if
    /// there are no hosts.
    /// </summary>
    public TimeSpan NextPhaseChangeTime(DateTime utcNow) => ActiveHosts?.Min(host => host?.PhaseEndTime) - utcNow ?? TimeSpan.MaxValue;

    /// <returns>0 for none.</returns>
    public int GetHostThatCanViewLeaderboards(DateTime utcNow) =>
        ActiveHosts?.Find(host => host?.CanViewLeaderboards(utcNow) == true)?.HostTID ?? tid.NULL;

    public bool CanHostViewLeaderboards(int hostTID, DateTime utcNow) => FindHost(hostTID)?.CanViewLeaderboards(utcNow) ?? false;
}

/// <summary>Fights are only possible while the season is <c>ACTIVE</c>.</summary>
public enum TournamentState { ACTIVE, INACTIVE, UPDATING }

/// <summary>The phases of a host, in this order. Fights are only possible while it is <c>Available</c>.</summary>
public enum TournamentHostPhase { Preview, Available, Summary }

/// <summary>The current phase of a host.</summary>
public sealed record TournamentHostPhaseInfo(int HostTID, TournamentHostPhase CurrentPhase, DateTime PhaseEndTime)
{
    public TournamentHostPhaseInfo() : this(tid.NULL, default, default) { }

    /// <summary>Whether both lists describe the same hosts, in any order. Null entries are ignored.</summary>
    public static bool CompareHostLists(List<TournamentHostPhaseInfo>? lhs, List<TournamentHostPhaseInfo>? rhs)
    {
        if (lhs is not { Count: > 0 } || rhs is not { Count: > 0 })
            return lhs is not { Count: > 0 } && rhs is not { Count: > 0 };
        return lhs.Count(NotNull) == rhs.Count(NotNull)
            && rhs.Where(NotNull).All(host => lhs.Find(known => known?.HostTID == host.HostTID) == host);
    }

    public static bool NotNull(TournamentHostPhaseInfo? host) => host is not null;

    public bool CanViewLeaderboards(DateTime utcNow) => CurrentPhase switch
    {
        TournamentHostPhase.Available => true,
        TournamentHostPhase.Summary => utcNow <= PhaseEndTime,
        _ => false,
    };
}

/// <summary>The player's final standing in a host's tournament.</summary>
/// <param name="HostTID">0 for the whole season.</param>
/// <param name="LeaderboardIndex">Negative for unranked.</param>
public sealed record TournamentHostRewardInfo(int HostTID, long TrophyCount, int DivisionTID, long LeaderboardIndex);
