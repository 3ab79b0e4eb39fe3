namespace MORV.Shared;

/// <summary>The player's place in the leagues.</summary>
public sealed class PvPSaveData : CGSSaveData
{
    /// <summary>0: not placed yet.</summary>
    public int m_leagueTID;

    public string? m_leaderboardID;
    public long m_rankPoints;

    /// <summary>In Unix seconds.</summary>
    public long m_lastOpponentRefreshTime;

    public string? m_seasonID;
    public int m_highestCollectedLeagueRewardIndex;
    public List<string> m_opponentHistory = [];
    public List<int> m_opponentNameHistory = [];
    public int m_pvpVersion;

    public override string PersistObjectName => "PvPData";
}
