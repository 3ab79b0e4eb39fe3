namespace MORV.Shared;

/// <summary>The balancing of the leagues. The service alone determines the results of a season.</summary>
[CreateETLObjectType("pvpsettings")]
public sealed class PvPSettings : TemplateObject
{
    public const string GENERATED_PLAYERID_DELIMITER = ":";
    public const int GENERATED_PLAYERID_COMPONENT_COUNT = 3;

    public static readonly int DefaultTID = tid.Of("settings/pvp");

    /// <summary>The rank points of all players at the start of a season.</summary>
    private readonly long m_startingRankPoints;

    /// <summary>Each window is a season. Between two seasons the results are calculated, and nobody can fight.</summary>
    private readonly Schedule m_seasonSchedule = new();

    /// <summary>The price of a fight.</summary>
    private readonly CurrencyAmount? m_entryCost;

    /// <summary>How many seconds it takes until new opponents are free.</summary>
    private readonly double m_opponentListRefreshCooldown;

    /// <summary>The price of new opponents before that time.</summary>
    private readonly CurrencyAmount? m_opponentListRefreshCost;

    /// <summary>Leaderboards are filled up to the maximum size. If there are fewer players than the minimum, nobody is demoted.</summary>
    private readonly int m_minLeaderboardSize;

    private readonly int m_maxLeaderboardSize;

    [ReorderableListField] private readonly List<SKUAmount> m_winRewards = [];
    [ReorderableListField] private readonly List<SKUAmount> m_lossRewards = [];

    private readonly RankPointChange? m_easyOpponentRankPointsChange, m_mediumOpponentRankPointsChange, m_hardOpponentRankPointsChange;

    /// <summary>In ascending order.</summary>
    [TemplateIDField(typeof(PvPLeagueTemplate))] private readonly List<int> m_leagueTIDs = [];

    [TemplateIDField(typeof(PvPEncounterTemplate))] private readonly int m_encounterCardTID;

    /// <summary>How many seconds a new leaderboard accepts real players in place of simulated ones.</summary>
    private readonly double m_newLeaderboardBuildUpTime;

    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_unlockRequirementsTID;

    /// <summary>Used to show rank points.</summary>
    [TemplateIDField(typeof(PvPDescriptorTemplate))] private readonly int m_eloDescriptorTID;

    // The heroes in generated teams.
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_frontRowCombatantTIDs = [];
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_backRowCombatantTIDs = [];

    /// <summary>The names of generated opponents. Their ids contain an index into this list, so entries may only be appended.</summary>
    private readonly List<LocalizationText> m_opponentNames = [];

    /// <summary>How many recent opponents aren't offered again.</summary>
    private readonly int m_opponentHistorySize;

    /// <summary>How many recent names of generated opponents aren't used again.</summary>
    private readonly int m_generatedOpponentNameHistorySize;

    /// <summary>The fraction of rank points that players lose at the end of a season if they haven't fought for the time below.</summary>
    private readonly float m_inactivityRankPointDeductionPercentage;

    /// <summary>In seconds.</summary>
    private readonly float m_inactivityRankPointDeductionTime;

    /// <summary>
    /// Players who haven't fought for longer than this are removed from their leaderboard, and placed again when they return. In seconds.
    /// </summary>
    private readonly float m_inactivtyRemovalTime;

    public long StartingRankPoints => m_startingRankPoints;
    public Schedule SeasonSchedule => m_seasonSchedule;
    public CurrencyAmount? EntryCost => m_entryCost;
    public CurrencyAmount? OpponentListRefreshCost => m_opponentListRefreshCost;
    public int MinLeaderboardSize => m_minLeaderboardSize;
    public int MaxLeaderboardSize => m_maxLeaderboardSize;
    public IReadOnlyList<SKUAmount> WinRewards => m_winRewards;
    public IReadOnlyList<SKUAmount> LossRewards => m_lossRewards;
    public RankPointChange? EasyOpponentRankPointsChange => m_easyOpponentRankPointsChange;
    public RankPointChange? MediumOpponentRankPointsChange => m_mediumOpponentRankPointsChange;
    public RankPointChange? HardOpponentRankPointsChange => m_hardOpponentRankPointsChange;
    public IReadOnlyList<int> LeagueTIDs => m_leagueTIDs;
    public int EncounterCardTID => m_encounterCardTID;
    public int UnlockRequirementsTID => m_unlockRequirementsTID;
    public int EloDescriptorTID => m_eloDescriptorTID;
    public IReadOnlyList<int> FrontRowCombatantTIDs => m_frontRowCombatantTIDs;
    public IReadOnlyList<int> BackRowCombatantTIDs => m_backRowCombatantTIDs;
    public IReadOnlyList<LocalizationText> OpponentNames => m_opponentNames;
    public int OpponentHistorySize => m_opponentHistorySize;
    public int GeneratedOpponentNameHistorySize => m_generatedOpponentNameHistorySize;
    public float InactivityRankPointDeductionPercentage => m_inactivityRankPointDeductionPercentage;
    public int LeagueCount => m_leagueTIDs.Count;
    public TimeSpan OpponentListRefreshCooldown => TimeHelpers.SpanForSeconds(m_opponentListRefreshCooldown);
    public TimeSpan NewLeaderboardBuildUpTime => TimeHelpers.SpanForSeconds(m_newLeaderboardBuildUpTime);
    public TimeSpan InactivityRankPointDeductionTime => TimeHelpers.SpanForSeconds(m_inactivityRankPointDeductionTime);
    public TimeSpan InactivtyRemovalTime => TimeHelpers.SpanForSeconds(m_inactivtyRemovalTime);

    /// <summary>Returns the index of a generated opponent's name in <see cref="m_opponentNames"/>.</summary>
    /// <returns>-1 if the id isn't that of a generated opponent.</returns>
    public static int ExtractNameIndex(string? playerID) =>
        playerID?.Split(GENERATED_PLAYERID_DELIMITER) is { Length: GENERATED_PLAYERID_COMPONENT_COUNT } parts
            ? int.TryParse(parts[1], System.Globalization.CultureInfo.InvariantCulture, out var index) ? index : 0
            : -1;

    /// <returns>Null if there is no such league.</returns>
    public PvPLeagueTemplate? GetLeagueByIndex(GameSession session, int index) =>
        session.Loader.LoadAsset<PvPLeagueTemplate>(m_leagueTIDs.ElementAtOrDefault(index));

    public PvPEncounterTemplate? GetEncounter(GameSession session) => session.Loader.LoadAsset<PvPEncounterTemplate>(m_encounterCardTID);

    /// <param name="index">The opponent's index in the list, which is sorted from easy to hard.</param>
    public RankPointChange? GetRankPointChangeDataForOpponentIndex(int index) => index switch
    {
        0 => m_easyOpponentRankPointsChange,
        1 => m_mediumOpponentRankPointsChange,
        2 => m_hardOpponentRankPointsChange,
        _ => null,
    };

    [PublicAPI]
    public bool HasUnlockedPvP(GameSession session) => RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new(session));

    /// <summary>Returns the end of the current season or, between two seasons, the start of the next one.</summary>
    public DateTime GetNextSeasonChange(DateTime utcNow)
    {
        var end = m_seasonSchedule.GetEndTime(utcNow);
        return utcNow < end ? end : m_seasonSchedule.GetNextStartTime(utcNow);
    }

    public override void Check(ContentReport report)
    {
        if (m_seasonSchedule.m_startInterval <= 0 || m_seasonSchedule.m_duration > m_seasonSchedule.m_startInterval)
            report.Error(this, nameof(m_seasonSchedule), "needs a start interval, and a season must end before the next one begins");
        if (m_leagueTIDs.Count == 0)
            report.Error(this, nameof(m_leagueTIDs), "needs at least one league");
        if (m_maxLeaderboardSize < m_minLeaderboardSize || m_minLeaderboardSize < 1)
            report.Error(this, nameof(m_maxLeaderboardSize), $"must be at least {nameof(m_minLeaderboardSize)}, which must be at least 1");
    }

    /// <summary>How a fight changes the player's rank points. Both values are positive.</summary>
    public sealed class RankPointChange : AutoPropertyBase
    {
        private readonly int m_lossAmount, m_winAmount;

        public int LossAmount => m_lossAmount;
        public int WinAmount => m_winAmount;
    }
}

/// <summary>The intended difficulty of an opponent. The values aren't indices into the list of opponents.</summary>
public enum PvPDifficultyGroup { Invalid = -1, OutOfRange, Easy, Medium, Hard }

/// <summary>The rewards for winning a league fight.</summary>
public sealed class PvPRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) => participant.Session?.PvPSettings.WinRewards ?? [];
}
