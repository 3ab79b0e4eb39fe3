namespace MORV.Shared;

/// <summary>The balancing of the tournaments. They are a game mode, so that interrupted fights can be resumed.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamentsettings")]
public sealed class TournamentSettings : TemplateObject, IGameMode
{
    public static readonly int DefaultTID = tid.Of("settings/tournaments");

    /// <summary>Each window is a season, in which every host is available once.</summary>
    private readonly Schedule m_seasonSchedule = new();

    /// <summary>One host for each faction, in the order in which they become available.</summary>
    [TemplateIDField(typeof(TournamentHostTemplate))] private readonly List<int> m_factionHostTIDs = [];

    /// <summary>In ascending order.</summary>
    [TemplateIDField(typeof(TournamentDivisionTemplate))] private readonly List<int> m_divisionTIDs = [];

    /// <summary>The number of trophies with which players enter a tournament.</summary>
    private readonly long m_defaultTrophyAmount;

    /// <summary>For each opponent on a fight card: how many more trophies than the player the opponent should have.</summary>
    [ReorderableListField] private readonly List<Range> m_opponentRanges = [];

    /// <summary>The maximum number of trophies for winning a fight.</summary>
    private readonly double m_trophyGainConstantWin;

    /// <summary>The maximum number of trophies that a lost fight costs.</summary>
    private readonly double m_trophyGainConstantLoss;

    /// <summary>Multiplies the trophies if the player wins without losing a hero.</summary>
    private readonly double m_perfectVictoryMultiplier;

    [ReorderableListField] private readonly List<FightCardTrophyBonus> m_fightCardTrophyBonusList = [];

    /// <summary>The price of a new fight card.</summary>
    private readonly CurrencyAmount? m_entryCost;

    /// <summary>The price of a new fight card for players who can't afford the entry cost.</summary>
    private readonly CurrencyAmount? m_cardRefreshCost;

    /// <summary>How many cards can be bought at that price before the number is reset.</summary>
    private readonly int m_refreshLimit;

    /// <summary>In seconds.</summary>
    private readonly double m_cardRefreshResetTime;

    [ReorderableListField] private readonly List<SKUAmount> m_winRewards = [];
    [ReorderableListField] private readonly List<SKUAmount> m_lossRewards = [];
    [TemplateIDField(typeof(EncounterCardTemplate))] private readonly int m_encounterCardTID;

    /// <summary>How many opponents are on a card.</summary>
    private readonly int m_fightCardSize;

    /// <summary>How many recent opponents aren't offered again.</summary>
    private readonly int m_opponentHistorySize;

    /// <summary>How many recent names of generated opponents aren't used again.</summary>
    private readonly int m_generatedOpponentNameHistorySize;

    /// <summary>How many seconds a fight may continue after the end of the tournament if it was started in time.</summary>
    private readonly double m_hostGracePeriodDuration;

    /// <summary>How many players at the top of a host's leaderboard are in the top players' league.</summary>
    private readonly int m_topPlayersCount;

    /// <summary>
    /// How many players the game shows in the top players' league. Must equal <see cref="m_topPlayersCount"/>, otherwise some players would
    /// be without a league.
    /// </summary>
    private readonly int m_topPlayersDisplayCount;

    /// <summary>By rank on the season's leaderboard, which counts the trophies of all hosts.</summary>
    private readonly TournamentLeaderboardRewardData m_endOfSeasonRewards = new();

    [ReorderableListField] private readonly List<SKUAmount> m_endOfSeasonUnrankedRewards = [];
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_unlockRequirementsTID;

    /// <summary>How many players of the same division are shown to each other.</summary>
    private readonly int m_divisionPlayerCount = 20;

    /// <summary>Used to show a change of trophies.</summary>
    [TemplateIDField(typeof(PvPDescriptorTemplate))] private readonly int m_eloDescriptorTID;

    /// <summary>Used to show bonus trophies.</summary>
    [TemplateIDField(typeof(PvPDescriptorTemplate))] private readonly int m_bonusEloDescriptorTID;

    public Schedule SeasonSchedule => m_seasonSchedule;
    public IReadOnlyList<int> FactionHostTIDs => m_factionHostTIDs;
    public IReadOnlyList<int> DivisionTIDs => m_divisionTIDs;
    public long DefaultTrophyAmount => m_defaultTrophyAmount;
    public IReadOnlyList<Range> OpponentRanges => m_opponentRanges;
    public double TrophyGainConstantWin => m_trophyGainConstantWin;
    public double TrophyGainConstantLoss => m_trophyGainConstantLoss;
    public double PerfectVictoryMultiplier => m_perfectVictoryMultiplier;
    public IReadOnlyList<FightCardTrophyBonus> FightCardTrophyBonusList => m_fightCardTrophyBonusList;
    public CurrencyAmount? EntryCost => m_entryCost;
    public CurrencyAmount? CardRefreshCost => m_cardRefreshCost;
    public int RefreshLimit => m_refreshLimit;
    public IReadOnlyList<SKUAmount> WinRewards => m_winRewards;
    public IReadOnlyList<SKUAmount> LossRewards => m_lossRewards;
    public int EncounterCardTID => m_encounterCardTID;
    public int FightCardSize => m_fightCardSize;
    public int OpponentHistorySize => m_opponentHistorySize;
    public int OpponentNameHistorySize => m_generatedOpponentNameHistorySize;
    public int TopPlayersCount => m_topPlayersCount;
    public int TopPlayersDisplayCount => m_topPlayersDisplayCount;
    public TournamentLeaderboardRewardData EndOfSeasonRewards => m_endOfSeasonRewards;
    public IReadOnlyList<SKUAmount> EndOfSeasonUnrankedRewards => m_endOfSeasonUnrankedRewards;
    public int UnlockRequirementsTID => m_unlockRequirementsTID;
    public int DivisionPlayerCount => m_divisionPlayerCount;
    public int EloDescriptorTID => m_eloDescriptorTID;
    public int BonusEloDescriptorTID => m_bonusEloDescriptorTID;
    public TimeSpan CardRefreshResetTime => TimeHelpers.SpanForSeconds(m_cardRefreshResetTime);
    public TimeSpan HostGracePeriodDuration => TimeHelpers.SpanForSeconds(m_hostGracePeriodDuration);

    public bool HasUnlockedTournaments(GameSession session) => RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new(session));

    /// <returns>Null if there is no such division.</returns>
    public TournamentDivisionTemplate? GetDivisionByIndex(GameSession session, int index) =>
        session.Loader.LoadAsset<TournamentDivisionTemplate>(m_divisionTIDs.ElementAtOrDefault(index));

    public TournamentDivisionTemplate? GetBottomDivision(GameSession session) => GetDivisionByIndex(session, 0);

    /// <summary>Returns the highest division whose first league can be reached with this number of trophies.</summary>
    public TournamentDivisionTemplate GetDivisionForTrophyCount(GameSession session, long trophyCount) => Divisions(session)
        .Last(division => division.LeagueTIDs.Count > 0 && (division.TID == m_divisionTIDs[0]
            || session.Loader.Require<TournamentLeagueTemplate>(division.LeagueTIDs[0]).MinTrophies <= trophyCount));

    /// <summary>Returns the highest number of teams that any division requires.</summary>
    public int GetMaxTeamCount(GameSession session) => Divisions(session).Max(division => (int?)division.MaxTeamCount) ?? 0;

    /// <summary>Returns all leagues in ascending order. The last one is the top players' league of the top division.</summary>
    public List<int> GetFirstTimeRewardTable(GameSession session)
    {
        List<int> table = [.. Divisions(session).SelectMany(division => division.LeagueTIDs)];
        if (Divisions(session).LastOrDefault() is { TopPlayersLeagueTID: not tid.NULL and var top })
            table.Add(top);
        return table;
    }

    /// <summary>Returns the league for a player's standing.</summary>
    /// <param name="leaderboardIndex">-1 for unranked.</param>
    /// <returns>0 if there is no such division.</returns>
    public int GetLeagueTID(GameSession session, int divisionTID, long trophyCount, long leaderboardIndex) =>
        session.Loader.LoadAsset<TournamentDivisionTemplate>(divisionTID) switch
        {
            null => tid.NULL,
            { TopPlayersLeagueTID: not tid.NULL and var top } when leaderboardIndex >= 0 && leaderboardIndex < m_topPlayersCount => top,
            var division => division.GetLeagueTIDForTrophyCount(session, trophyCount),
        };

    /// <summary>Returns the bonus for reaching exactly this number of wins on one fight card.</summary>
    public int GetBonusTrophyAmountForWinCount(int winCount) =>
        m_fightCardTrophyBonusList.Find(bonus => bonus.m_winCount == winCount)?.m_bonusTrophyCount ?? 0;

    /// <summary>-1 if there are no rewards.</summary>
    [PublicAPI]
    public int GetHighestGlobalLeaderboardRewardIndex() => m_endOfSeasonRewards.GetHighestRewardIndex();

    /// <param name="index">Negative for unranked.</param>
    public IReadOnlyList<SKUAmount>? GetEndOfSeasonRewardsForLeaderboardIndex(long index) =>
        index < 0 ? m_endOfSeasonUnrankedRewards : m_endOfSeasonRewards.GetRewardsForLeaderboardIndex(index);

    public EncounterCardTemplate? GetEncounter(GameSession session) => session.Loader.LoadAsset<EncounterCardTemplate>(m_encounterCardTID);

    public override void Check(ContentReport report)
    {
        if (m_opponentRanges.Count != m_fightCardSize)
            report.Error(this, nameof(m_opponentRanges), $"a card has {m_fightCardSize} opponents, and each needs a range");
        if (m_topPlayersDisplayCount != m_topPlayersCount)
            report.Error(this, nameof(m_topPlayersDisplayCount), $"must equal {nameof(m_topPlayersCount)}, otherwise some players are in no league");
    }

    private IEnumerable<TournamentDivisionTemplate> Divisions(GameSession session) =>
        m_divisionTIDs.Select(session.Loader.LoadAsset<TournamentDivisionTemplate>).OfType<TournamentDivisionTemplate>();

    public sealed class FightCardTrophyBonus : SingleLineAutoProperty
    {
        public int m_winCount;
        public int m_bonusTrophyCount;
    }
}

/// <summary>The rewards for winning a tournament fight.</summary>
public sealed class TournamentRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) => participant.Session?.TournamentSettings.WinRewards ?? [];
}
