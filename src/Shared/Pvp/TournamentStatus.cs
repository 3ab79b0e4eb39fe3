namespace MORV.Shared;

/// <summary>The season of the tournaments, as the service last told it.</summary>
public sealed class TournamentStatus
{
    public string SeasonID { get; set; } = "";
    public int SeasonIndex { get; set; }
    public TournamentState State { get; set; }
    public List<TournamentHostPhaseInfo>? ActiveHosts { get; set; }

    /// <summary>Of tournaments that are over, until the player collects them.</summary>
    public List<TournamentHostRewardInfo>? AvailableRewards { get; set; }
}

public enum TournamentState { ACTIVE, INACTIVE, UPDATING }

/// <summary>A host passes through them in this order; only while it is <c>Available</c> are there fights.</summary>
public enum TournamentHostPhase { Preview, Available, Summary }

/// <summary>The phase that a host is in.</summary>
public sealed record TournamentHostPhaseInfo(int HostTID, TournamentHostPhase CurrentPhase, DateTime PhaseEndTime);

/// <summary>How the player finished a host's tournament.</summary>
/// <param name="LeaderboardIndex">Below 0: unranked.</param>
public sealed record TournamentHostRewardInfo(int HostTID, long TrophyCount, int DivisionTID, long LeaderboardIndex);
