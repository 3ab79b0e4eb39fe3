namespace MORV.Shared;

/// <summary>The player's place in the tournaments. All maps are by host.</summary>
public sealed class TournamentSaveData : CGSSaveData
{
    public TournamentStatus? m_tournamentStatus;
    public Dictionary<int, PlayerHostData> m_hostData = [];

    /// <summary>The fight cards. An attack names its opponent by the place on the card.</summary>
    public Dictionary<int, List<TournamentOpponentData>> m_opponentTable = [];
    public List<string> m_opponentHistory = [];
    public List<int> m_opponentNameHistory = [];
    public int m_cardRefreshCount;

    /// <summary>In Unix seconds.</summary>
    public long m_cardRefreshLimitResetTime;

    public Dictionary<int, int> m_highestFirstTimeRewardIndexForHost = [];

    /// <summary>The leagues whose one-time rewards are earned and not yet collected.</summary>
    public Dictionary<int, List<int>> m_unclaimedFirstTimeRewards = [];

    public override string PersistObjectName => "Tournaments";

    public bool CompletionRewardsAvailable => m_tournamentStatus?.AvailableRewards is { Count: > 0 };

    /// <summary>Of a host whose tournament is no longer listed, so that the player can't fetch them there.</summary>
    public bool AutoCollectableFirstTimeRewardsAvailble => m_tournamentStatus is { } status && m_unclaimedFirstTimeRewards.Any(
        owed => owed.Value.Count > 0 && status.ActiveHosts?.Exists(host => host.HostTID == owed.Key) != true);

    public bool HasRewardsForAutoCollection => CompletionRewardsAvailable || AutoCollectableFirstTimeRewardsAvailble;

    public sealed class PlayerHostData
    {
        public long m_trophyCount;
        public int m_divisionTID;
    }
}
