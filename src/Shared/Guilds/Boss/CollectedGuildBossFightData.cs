namespace MORV.Shared;

/// <summary>Everything about a guild's boss: the current week, and what each member has achieved in it.</summary>
public sealed class CollectedGuildBossFightData
{
    private string m_guildID = "";

    /// <summary>One for each member.</summary>
    public List<GuildBossFightPlayerSaveData> m_playerData = [];

    public GuildBossFightSaveData? m_activityData;

    public CollectedGuildBossFightData()
    {
    }

    public CollectedGuildBossFightData(string guildID, GuildBossFightSaveData? activityData, IEnumerable<object?> playerData)
    {
        m_guildID = guildID;
        m_activityData = activityData;
        m_playerData = [.. playerData.OfType<GuildBossFightPlayerSaveData>()];
    }

    public string GuildID => m_guildID;
    public IReadOnlyList<GuildBossFightPlayerSaveData> PlayerData => m_playerData;

    /// <summary>In Unix seconds; 0 if no week is scheduled.</summary>
    public long ScheduledEndTime => m_activityData?.ScheduledEndTime ?? 0;

    public bool ReadyForReset(DateTime utcNow) => m_activityData?.ReadyForReset(utcNow) == true;

    [PublicAPI]
    public bool PlayerSaveDataExists(string playerID) => m_playerData.Exists(player => player.PlayerID == playerID);

    /// <param name="playerID">The id of the player's handle.</param>
    [PublicAPI]
    public long GetHighScore(string playerID, int encounterTID) =>
        m_playerData.Find(player => player.PlayerID == playerID)?.EncounterScores.GetValueOrDefault(encounterTID)?.HighScore ?? 0;

    public void CSRClearAllScores() => m_playerData.ForEach(player => player.CSRClearAllScores());
}

/// <summary>The current week of a guild's boss. Times are in Unix seconds.</summary>
public sealed class GuildBossFightSaveData
{
    public ZigguratRewardPayoutState m_payoutState;
    public long m_payoutStartTime;
    public long m_scheduledEndTime;

    public long ScheduledEndTime => m_scheduledEndTime;

    public bool ReadyForReset(DateTime utcNow) => utcNow.ToUnixSeconds() >= m_scheduledEndTime;
}

/// <summary>One member's results against the guild boss.</summary>
public sealed class GuildBossFightPlayerSaveData(string playerID = "")
{
    /// <summary>Scores by encounter.</summary>
    public Dictionary<int, GuildBossFightScore> m_encounters = [];
    private readonly string m_playerID = playerID;

    public IReadOnlyDictionary<int, GuildBossFightScore> EncounterScores => m_encounters;
    public string PlayerID => m_playerID;

    /// <summary>Returns the score for an encounter, and creates it if necessary.</summary>
    public GuildBossFightScore GetEncounterScore(int encounterTID)
    {
        if (!m_encounters.TryGetValue(encounterTID, out var score))
            m_encounters[encounterTID] = score = new();
        return score;
    }

    public void CSRClearAllScores()
    {
        foreach (var score in m_encounters.Values)
        {
            score.CurrentScore = 0;
            score.HighScore = 0;
            score.Team = null;
            score.VictoryRewards = null;
            score.BonusRewards = null;
        }
    }

    public sealed class GuildBossFightScore
    {
        /// <summary>The score of this week.</summary>
        public long CurrentScore { get; set; }
        public long HighScore { get; set; }
        public CombatTeam? Team { get; set; }

        /// <summary>The rewards for an auto-win, or null if the member hasn't won this week.</summary>
        public List<SKUAmount>? VictoryRewards { get; set; }
        public List<SKUAmount>? BonusRewards { get; set; }
    }
}
