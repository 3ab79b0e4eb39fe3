namespace MORV.Shared;

/// <summary>The season of the tournaments, as the service last told it. It is replaced whole; in between only the clock moves on.</summary>
public sealed class TournamentStatus
{
    public string SeasonID { get; set; } = "";
    public int SeasonIndex { get; set; }
    public TournamentState State { get; set; }

    /// <summary>Those that have a phase now.</summary>
    public List<TournamentHostPhaseInfo>? ActiveHosts { get; set; }

    /// <summary>Of tournaments that are over, until the player collects them.</summary>
    public List<TournamentHostRewardInfo>? AvailableRewards { get; set; }

    public bool HasRewards => AvailableRewards is { Count: > 0 };

    /// <summary>Only the season's index and the rewards may differ without anybody being told.</summary>
    public static bool ShouldNotifyOfHostUpdate(TournamentStatus? lhs, TournamentStatus? rhs) =>
        lhs != rhs && (lhs is null || rhs is null || lhs.SeasonID != rhs.SeasonID || lhs.State != rhs.State
            || !TournamentHostPhaseInfo.CompareHostLists(lhs.ActiveHosts, rhs.ActiveHosts));

    public TournamentHostPhaseInfo? FindHost(int hostTID) => ActiveHosts?.Find(host => host?.HostTID == hostTID);

    public TournamentHostPhaseInfo? GetHostInPhase(TournamentHostPhase phase) => ActiveHosts?.Find(host => host?.CurrentPhase == phase);

    /// <returns>0: none.</returns>
    public int GetHostTIDInPhase(TournamentHostPhase phase) => GetHostInPhase(phase)?.HostTID ?? tid.NULL;

    /// <param name="gracePeriod">For so long after its end a host still counts as available, also when it has moved on to the summary.</param>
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

    /// <returns>The epoch: it isn't in that phase.</returns>
    public DateTime GetHostPhaseStartTime(GameSession session, int hostTID, TournamentHostPhase phase) =>
        FindHost(hostTID) is { } host && host.CurrentPhase == phase && session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is { } template
            ? host.PhaseEndTime - template.GetTournamentPhaseDuration(phase)
            : TimeHelpers.EPOCH_START;

    /// <summary>Until the first host changes its phase. Below 0 while the service hasn't told what follows; the largest span without hosts.</summary>
    public TimeSpan NextPhaseChangeTime(DateTime utcNow) => ActiveHosts?.Min(host => host?.PhaseEndTime) - utcNow ?? TimeSpan.MaxValue;

    /// <returns>0: none.</returns>
    public int GetHostThatCanViewLeaderboards(DateTime utcNow) =>
        ActiveHosts?.Find(host => host?.CanViewLeaderboards(utcNow) == true)?.HostTID ?? tid.NULL;

    public bool CanHostViewLeaderboards(int hostTID, DateTime utcNow) => FindHost(hostTID)?.CanViewLeaderboards(utcNow) ?? false;
}

/// <summary>Only an <c>ACTIVE</c> season has fights.</summary>
public enum TournamentState { ACTIVE, INACTIVE, UPDATING }

/// <summary>A host passes through them in this order; only while it is <c>Available</c> are there fights.</summary>
public enum TournamentHostPhase { Preview, Available, Summary }

/// <summary>The phase that a host is in.</summary>
public sealed record TournamentHostPhaseInfo(int HostTID, TournamentHostPhase CurrentPhase, DateTime PhaseEndTime)
{
    /// <summary>Whether both tell the same, in any order.</summary>
    public static bool CompareHostLists(IEnumerable<TournamentHostPhaseInfo?>? lhs, IEnumerable<TournamentHostPhaseInfo?>? rhs) =>
        (lhs ?? []).OfType<TournamentHostPhaseInfo>().ToHashSet().SetEquals((rhs ?? []).OfType<TournamentHostPhaseInfo>());

    public bool CanViewLeaderboards(DateTime utcNow) => CurrentPhase switch
    {
        TournamentHostPhase.Available => true,
        TournamentHostPhase.Summary => utcNow <= PhaseEndTime,
        _ => false,
    };
}

/// <summary>How the player finished a host's tournament.</summary>
/// <param name="HostTID">0: the whole season.</param>
/// <param name="LeaderboardIndex">Below 0: unranked.</param>
public sealed record TournamentHostRewardInfo(int HostTID, long TrophyCount, int DivisionTID, long LeaderboardIndex);
