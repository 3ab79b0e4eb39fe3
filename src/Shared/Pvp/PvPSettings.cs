namespace MORV.Shared;

/// <summary>The tuning of the leagues. What a season does to its players is the service's business.</summary>
[CreateETLObjectType("pvpsettings")]
public sealed class PvPSettings : TemplateObject
{
    public const string GENERATED_PLAYERID_DELIMITER = ":";
    public const int GENERATED_PLAYERID_COMPONENT_COUNT = 3;

    public static readonly int DefaultTID = tid.Of("settings/pvp");

    /// <summary>With these everybody begins a season.</summary>
    public long m_startingRankPoints;

    /// <summary>A window is a season. Between two of them the scores are counted, and nobody can fight.</summary>
    public Schedule m_seasonSchedule = new();

    /// <summary>Of one fight.</summary>
    public CurrencyAmount? m_entryCost;

    /// <summary>The seconds after which new opponents are free.</summary>
    public double m_opponentListRefreshCooldown;

    /// <summary>Of new opponents before that.</summary>
    public CurrencyAmount? m_opponentListRefreshCost;

    /// <summary>A board is filled up to the larger figure; with fewer players than the smaller one it moves nobody down.</summary>
    public int m_minLeaderboardSize;

    public int m_maxLeaderboardSize;

    [ReorderableListField] public List<SKUAmount> m_winRewards = [];
    [ReorderableListField] public List<SKUAmount> m_lossRewards = [];

    public RankPointChange? m_easyOpponentRankPointsChange, m_mediumOpponentRankPointsChange, m_hardOpponentRankPointsChange;

    /// <summary>From the first upwards.</summary>
    [TemplateIDField(typeof(PvPLeagueTemplate))] public List<int> m_leagueTIDs = [];

    [TemplateIDField(typeof(PvPEncounterTemplate))] public int m_encounterCardTID;

    /// <summary>The seconds for which a new board takes real players in place of inhabitants.</summary>
    public double m_newLeaderboardBuildUpTime;

    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;

    /// <summary>Shows rank points.</summary>
    [TemplateIDField(typeof(PvPDescriptorTemplate))] public int m_eloDescriptorTID;

    // Who is in the teams that the service makes up.
    [TemplateIDField(typeof(CombatantTemplate))] public List<int> m_frontRowCombatantTIDs = [];
    [TemplateIDField(typeof(CombatantTemplate))] public List<int> m_backRowCombatantTIDs = [];

    /// <summary>For the teams that the service makes up. Their ids hold a place in this list, so it may only grow.</summary>
    public List<LocalizationText> m_opponentNames = [];

    /// <summary>So many opponents aren't offered again.</summary>
    public int m_opponentHistorySize;

    /// <summary>So many made-up names aren't used again.</summary>
    public int m_generatedOpponentNameHistorySize;

    /// <summary>What is taken at the end of the season from who hasn't fought for the time below, from 0 to 1.</summary>
    public float m_inactivityRankPointDeductionPercentage;

    /// <summary>In seconds.</summary>
    public float m_inactivityRankPointDeductionTime;

    /// <summary>In seconds: who hasn't fought for longer is taken off the boards, and is seated anew.</summary>
    public float m_inactivtyRemovalTime;

    public int LeagueCount => m_leagueTIDs.Count;
    public TimeSpan OpponentListRefreshCooldown => TimeHelpers.SpanForSeconds(m_opponentListRefreshCooldown);
    public TimeSpan NewLeaderboardBuildUpTime => TimeHelpers.SpanForSeconds(m_newLeaderboardBuildUpTime);
    public TimeSpan InactivityRankPointDeductionTime => TimeHelpers.SpanForSeconds(m_inactivityRankPointDeductionTime);
    public TimeSpan InactivtyRemovalTime => TimeHelpers.SpanForSeconds(m_inactivtyRemovalTime);

    /// <summary>Which of <see cref="m_opponentNames"/> a made-up opponent has.</summary>
    /// <returns>-1: the id isn't that of a made-up opponent.</returns>
    public static int ExtractNameIndex(string? playerID) =>
        playerID?.Split(GENERATED_PLAYERID_DELIMITER) is { Length: GENERATED_PLAYERID_COMPONENT_COUNT } parts
            ? int.TryParse(parts[1], System.Globalization.CultureInfo.InvariantCulture, out var index) ? index : 0
            : -1;

    /// <returns>Null: there is no such league.</returns>
    public PvPLeagueTemplate? GetLeagueByIndex(GameSession session, int index) =>
        session.Loader.LoadAsset<PvPLeagueTemplate>(m_leagueTIDs.ElementAtOrDefault(index));

    public PvPEncounterTemplate? GetEncounter(GameSession session) => session.Loader.LoadAsset<PvPEncounterTemplate>(m_encounterCardTID);

    /// <param name="index">The opponent's place in the list: the easy one is first, the hard one last.</param>
    public RankPointChange? GetRankPointChangeDataForOpponentIndex(int index) => index switch
    {
        0 => m_easyOpponentRankPointsChange,
        1 => m_mediumOpponentRankPointsChange,
        2 => m_hardOpponentRankPointsChange,
        _ => null,
    };

    public bool HasUnlockedPvP(GameSession session) => RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new(session));

    /// <summary>The end of the season that runs; while its scores are being counted, the start of the next.</summary>
    public DateTime GetNextSeasonChange(DateTime utcNow)
    {
        var end = m_seasonSchedule.GetEndTime(utcNow);
        return utcNow < end ? end : m_seasonSchedule.GetNextStartTime(utcNow);
    }

    public override void Check(ContentReport report)
    {
        if (m_seasonSchedule.m_startInterval <= 0 || m_seasonSchedule.m_duration > m_seasonSchedule.m_startInterval)
            report.Error(this, nameof(m_seasonSchedule), "a season needs an interval, and must end before the next begins");
        if (m_leagueTIDs.Count == 0)
            report.Error(this, nameof(m_leagueTIDs), "there is no league");
        if (m_maxLeaderboardSize < m_minLeaderboardSize || m_minLeaderboardSize < 1)
            report.Error(this, nameof(m_maxLeaderboardSize), "a board holds at least one player, and no fewer than the smallest");
    }

    /// <summary>What a fight does to the player's points. Both are written as positive numbers.</summary>
    public sealed class RankPointChange : AutoPropertyBase
    {
        public int m_lossAmount, m_winAmount;
    }
}

/// <summary>How hard an opponent is meant to be for the league; the first three are places in no list.</summary>
public enum PvPDifficultyGroup { Invalid = -1, OutOfRange, Easy, Medium, Hard }

/// <summary>What a won fight in the league brings.</summary>
public sealed class PvPRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) => participant.Session?.PvPSettings.m_winRewards ?? [];
}
