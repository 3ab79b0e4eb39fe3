namespace MORV.Shared;

/// <summary>The player's place in the leagues.</summary>
public sealed class PvPSaveData : CGSSaveData
{
    /// <summary>0: not placed yet.</summary>
    public int m_leagueTID;
    public string? m_leaderboardID;

    /// <summary>An attack names its opponent by the place in this list.</summary>
    public List<PvPOpponentData> m_requestedOpponents = [];

    /// <summary>In Unix seconds.</summary>
    public long m_lastOpponentRefreshTime;
    public string? m_seasonID;
    public int m_highestCollectedLeagueRewardIndex;
    public List<string> m_opponentHistory = [];
    public List<int> m_opponentNameHistory = [];
    public int m_pvpVersion;

    /// <summary>The result of the last season, until it is claimed.</summary>
    public PvPSeasonCompleteInfo? m_seasonCompleteInfo;

    private long m_rankPoints;

    /// <summary>With the change and the new total.</summary>
    public event Action<long, long>? OnRankPointsChanged;

    public override string PersistObjectName => "PvPData";

    public DateTime LastOpponentRefreshTime => TimeHelpers.DateTimeForUnixSeconds(m_lastOpponentRefreshTime);

    public long RankPoints
    {
        get => m_rankPoints;
        set
        {
            long change = value - m_rankPoints;
            m_rankPoints = value;
            if (change != 0)
                GameSession.Tell(OnRankPointsChanged, listener => listener(change, value));
        }
    }

    public bool ShouldSerializem_requestedOpponents() => m_requestedOpponents.Count > 0;
}

/// <summary>Somebody whom the player may attack in the league.</summary>
public sealed class PvPOpponentData
{
    public string m_playerID = "";
    public PvPDefenseTeam? m_team;

    /// <summary>Set while an attack on them is under way.</summary>
    public string? m_attackID;
}

/// <summary>Where a season has taken the player.</summary>
public sealed class PvPSeasonCompleteInfo
{
    public int m_oldLeagueTID;
    public int m_newLeagueTID;

    /// <summary>In Unix seconds: after that the result is no longer offered.</summary>
    public long m_expireTime;
}
