using System.Globalization;
using Newtonsoft.Json.Linq;

namespace MORV.Shared;

/// <summary>The player's league data.</summary>
public sealed class PvPSaveData : CGSSaveData
{
    public const string OBJECT_NAME = "PvPData";

    /// <summary>0 if the player hasn't been placed yet.</summary>
    private int m_leagueTID;

    /// <summary>This season's leaderboard, or null if the player isn't on one yet.</summary>
    private string? m_leaderboardID;

    /// <summary>Attacks refer to an opponent by its index in this list.</summary>
    private List<PvPOpponentData> m_requestedOpponents = [];

    /// <summary>In Unix seconds.</summary>
    private long m_lastOpponentRefreshTime;

    /// <summary>Null before the player's first fight, and again after the player is removed from the leagues.</summary>
    private string? m_seasonID;

    private int m_highestCollectedLeagueRewardIndex;

    // The most recent opponents, ending with the latest. The service offers different ones.
    private List<string> m_opponentHistory = [];
    private List<int> m_opponentNameHistory = [];

    private readonly int m_pvpVersion;

    /// <summary>The result of the last season, until it is claimed.</summary>
    private PvPSeasonCompleteInfo? m_seasonCompleteInfo;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PvPSaveData));

    private long m_rankPoints;

    public int LeagueTID { get => m_leagueTID; set => m_leagueTID = value; }
    public string? LeaderboardID { get => m_leaderboardID; set => m_leaderboardID = value; }
    public IReadOnlyList<PvPOpponentData> RequestedOpponents => m_requestedOpponents;
    public string? SeasonID { get => m_seasonID; set => m_seasonID = value; }
    public int HighestCollectedLeagueRewardIndex { get => m_highestCollectedLeagueRewardIndex; set => m_highestCollectedLeagueRewardIndex = value; }
    public IReadOnlyList<string> OpponentHistory => m_opponentHistory;
    public IReadOnlyList<int> OpponentNameHistory => m_opponentNameHistory;
    public int PvPVersion => m_pvpVersion;
    public PvPSeasonCompleteInfo? SeasonCompleteInfo { get => m_seasonCompleteInfo; set => m_seasonCompleteInfo = value; }

    /// <summary>Raised with the change and the new total.</summary>
    public event Action<long, long>? OnRankPointsChanged;

    public override string PersistObjectName => OBJECT_NAME;

    public DateTime LastOpponentRefreshTime => TimeHelpers.DateTimeForUnixSeconds(m_lastOpponentRefreshTime);

    public int RequestedOpponentCount => m_requestedOpponents.Count;

    public bool HasAttackInProgress => m_requestedOpponents.Exists(opponent => opponent is { IsUnderAttack: true });

    public long RankPoints
    {
        get => m_rankPoints;
        set
        {
            var change = value - m_rankPoints;
            m_rankPoints = value;
            if (change != 0)
                GameSession.Tell(OnRankPointsChanged, listener => listener(change, value));
        }
    }

    public static void PrintOpponentList(IEnumerable<PvPOpponentData?> opponents)
    {
        sm_log.Status("Opponent List");
        foreach (var opponent in opponents)
            sm_log.Status(opponent?.ConsoleString ?? "<null>");
    }

    public void PrintOpponentList() => PrintOpponentList(m_requestedOpponents);

    public override void EnsureValid()
    {
        m_requestedOpponents ??= [];
        m_opponentHistory ??= [];
        m_opponentNameHistory ??= [];
    }

    /// <summary>Returns an opponent after updating its team to the current content.</summary>
    /// <returns>Null if there is no opponent with this index.</returns>
    public PvPOpponentData? GetPvPOpponent(int index)
    {
        var opponent = m_requestedOpponents.ElementAtOrDefault(index);
        opponent?.Team?.CheckForPersistDataUpdates(Session);
        return opponent;
    }

    public PvPDefenseTeam? GetOpponentDefenseTeam(int index) => GetPvPOpponent(index)?.Team;

    public void UpdateOpponentAttackID(int index, string? attackID) => GetPvPOpponent(index)?.AttackID = attackID;

    /// <summary>If there are no new opponents, the player keeps the old ones.</summary>
    /// <param name="refreshTime">In Unix seconds.</param>
    public void UpdateRequestedOpponents(IReadOnlyCollection<PvPOpponentData>? opponents, long refreshTime)
    {
        if (opponents is not { Count: > 0 })
            return;
        foreach (var opponent in opponents)
            Remember(opponent.PlayerID);
        m_requestedOpponents = [.. opponents];
        m_lastOpponentRefreshTime = refreshTime;
    }

    public void ClearRequestedOpponents()
    {
        m_requestedOpponents.Clear();
        m_lastOpponentRefreshTime = 0;
    }

    /// <summary>
    /// Moves the player to a season. This removes the previous season's opponents, but not those that the player got before their first
    /// season.
    /// </summary>
    /// <returns>False if the player is already in this season.</returns>
    public bool UpdateSeason(string? seasonID)
    {
        if (seasonID == m_seasonID)
            return false;
        if (!string.IsNullOrEmpty(m_seasonID))
            ClearRequestedOpponents();
        m_seasonID = seasonID;
        return true;
    }

    /// <summary>Resets the player's data, as if they had never been in a league.</summary>
    public void RemoveFromPvP()
    {
        m_leaderboardID = null;
        m_leagueTID = 0;
        m_seasonID = null;
        RankPoints = 0;
        ClearRequestedOpponents();
        CSRClearOpponentHistory();
    }

    /// <summary>For developers: the player starts again in the first league.</summary>
    public void CSRRemoveFromPvP(PvPSettings settings)
    {
        RemoveFromPvP();
        m_leagueTID = settings.LeagueTIDs.FirstOrDefault();
        m_highestCollectedLeagueRewardIndex = 0;
        RankPoints = settings.StartingRankPoints;
    }

    public void CSRClearOpponentHistory()
    {
        m_opponentHistory.Clear();
        m_opponentNameHistory.Clear();
    }

    private void Remember(string playerID)
    {
        if (PvPSettings.ExtractNameIndex(playerID) is >= 0 and var nameIndex)
            Remember(m_opponentNameHistory, nameIndex, Session.PvPSettings.GeneratedOpponentNameHistorySize);
        else
            Remember(m_opponentHistory, playerID, Session.PvPSettings.OpponentHistorySize);
    }

    /// <summary>Moves or adds an entry to the end of a history with a limited size.</summary>
    internal static void Remember<T>(List<T> history, T entry, int size)
    {
        history.Remove(entry);
        history.Add(entry);
        history.RemoveRange(0, Math.Max(history.Count - size, 0));
    }

    public bool ShouldSerializem_requestedOpponents() => m_requestedOpponents.Count > 0;
}

/// <summary>An opponent whom the player can attack in the league.</summary>
public sealed class PvPOpponentData
{
    public string m_playerID = "";
    public PvPDefenseTeam? m_team;

    /// <summary>Only set while the player is attacking this opponent.</summary>
    private string? m_attackID;

    public string PlayerID => m_playerID;
    public PvPDefenseTeam? Team => m_team;
    public string? AttackID { get => m_attackID; set => m_attackID = value; }
    [JsonIgnore] public bool IsUnderAttack => !string.IsNullOrEmpty(m_attackID);

    [JsonIgnore] public string ConsoleString => $"PlayerID: {m_playerID} TeamPower: {m_team?.Power ?? 0} AttackID: {m_attackID}";
}

/// <summary>The result of a season for the player.</summary>
/// <param name="oldLeagueTID">The league in which the player was during the season.</param>
/// <param name="expireTime">When the result can no longer be claimed, in Unix seconds.</param>
public sealed class PvPSeasonCompleteInfo(int oldLeagueTID, int newLeagueTID, long expireTime)
{
    private readonly int m_oldLeagueTID = oldLeagueTID;
    private readonly int m_newLeagueTID = newLeagueTID;
    public long m_expireTime = expireTime;

    public int OldLeagueTID => m_oldLeagueTID;
    public int NewLeagueTID => m_newLeagueTID;

    public PvPSeasonCompleteInfo() : this(oldLeagueTID: 0, newLeagueTID: 0, expireTime: 0) { }

    /// <summary>A result can be claimed for the length of a season.</summary>
    /// <param name="json">Contains the ids of both leagues as text, and when the season ended.</param>
    /// <returns>Null if a league id is missing or isn't a number.</returns>
    [PublicAPI]
    public static PvPSeasonCompleteInfo? CreateFromJObject(GameSession? session, JObject? json)
    {
        if (session is null || json is null
            || !int.TryParse((string?)json["oldGroupID"], CultureInfo.InvariantCulture, out var oldLeagueTID)
            || !int.TryParse((string?)json["newGroupID"], CultureInfo.InvariantCulture, out var newLeagueTID))
            return null;
        var length = (long)session.PvPSettings.SeasonSchedule.m_duration;
        return new(oldLeagueTID, newLeagueTID, (long)json["seasonCompleteTime"]! + length);
    }

    public bool IsExpired(DateTime utcNow) => m_expireTime < utcNow.ToUnixSeconds();
}
