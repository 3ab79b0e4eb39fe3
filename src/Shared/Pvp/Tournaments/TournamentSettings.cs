namespace MORV.Shared;

/// <summary>The tuning of the tournaments, which are also a game mode: a fight that was broken off can be taken up.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamentsettings")]
public sealed class TournamentSettings : TemplateObject, IGameMode
{
    public static readonly int DefaultTID = tid.Of("settings/tournaments");

    /// <summary>A window is a season, in which each host is available once.</summary>
    public Schedule m_seasonSchedule = new();

    /// <summary>One for each faction, in the order in which they open their doors.</summary>
    [TemplateIDField(typeof(TournamentHostTemplate))] public List<int> m_factionHostTIDs = [];

    /// <summary>From the bottom upwards.</summary>
    [TemplateIDField(typeof(TournamentDivisionTemplate))] public List<int> m_divisionTIDs = [];

    /// <summary>With so many trophies a player enters a host's tournament.</summary>
    public long m_defaultTrophyAmount;

    /// <summary>One for each place on the card: how many trophies more than the player that opponent has.</summary>
    [ReorderableListField] public List<Range> m_opponentRanges = [];

    /// <summary>At most so many trophies change hands by a won fight.</summary>
    public double m_trophyGainConstantWin;

    /// <summary>The same for a lost one.</summary>
    public double m_trophyGainConstantLoss;

    /// <summary>For who wins without losing anybody.</summary>
    public double m_perfectVictoryMultiplier;

    [ReorderableListField] public List<FightCardTrophyBonus> m_fightCardTrophyBonusList = [];

    /// <summary>Of a new card.</summary>
    public CurrencyAmount? m_entryCost;

    /// <summary>Of a new card for who can't pay the entry.</summary>
    public CurrencyAmount? m_cardRefreshCost;

    /// <summary>So many cards can be had at that price until the count begins again.</summary>
    public int m_refreshLimit;

    /// <summary>In seconds.</summary>
    public double m_cardRefreshResetTime;

    [ReorderableListField] public List<SKUAmount> m_winRewards = [];
    [ReorderableListField] public List<SKUAmount> m_lossRewards = [];
    [TemplateIDField(typeof(EncounterCardTemplate))] public int m_encounterCardTID;

    /// <summary>So many opponents are on a card.</summary>
    public int m_fightCardSize;

    /// <summary>So many opponents aren't offered again.</summary>
    public int m_opponentHistorySize;

    /// <summary>So many made-up names aren't used again.</summary>
    public int m_generatedOpponentNameHistorySize;

    /// <summary>The seconds in which a fight that was begun in time may end.</summary>
    public double m_hostGracePeriodDuration;

    /// <summary>So many places of a host's board belong to the top players.</summary>
    public int m_topPlayersCount;

    /// <summary>So many of them are shown. Another figure than the one above would leave players without a league.</summary>
    public int m_topPlayersDisplayCount;

    /// <summary>By the place on the season's board, which counts the trophies of all hosts.</summary>
    public TournamentLeaderboardRewardData m_endOfSeasonRewards = new();

    [ReorderableListField] public List<SKUAmount> m_endOfSeasonUnrankedRewards = [];
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;

    /// <summary>So many players of a division see each other.</summary>
    public int m_divisionPlayerCount = 20;

    /// <summary>Shows a change of trophies.</summary>
    [TemplateIDField(typeof(PvPDescriptorTemplate))] public int m_eloDescriptorTID;

    /// <summary>Shows what came on top of that.</summary>
    [TemplateIDField(typeof(PvPDescriptorTemplate))] public int m_bonusEloDescriptorTID;

    public TimeSpan CardRefreshResetTime => TimeHelpers.SpanForSeconds(m_cardRefreshResetTime);
    public TimeSpan HostGracePeriodDuration => TimeHelpers.SpanForSeconds(m_hostGracePeriodDuration);

    public bool HasUnlockedTournaments(GameSession session) => RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new(session));

    /// <returns>Null: there is no such division.</returns>
    public TournamentDivisionTemplate? GetDivisionByIndex(GameSession session, int index) =>
        session.Loader.LoadAsset<TournamentDivisionTemplate>(m_divisionTIDs.ElementAtOrDefault(index));

    public TournamentDivisionTemplate? GetBottomDivision(GameSession session) => GetDivisionByIndex(session, 0);

    /// <summary>The highest whose first league asks for no more.</summary>
    public TournamentDivisionTemplate GetDivisionForTrophyCount(GameSession session, long trophyCount) => Divisions(session)
        .Last(division => division.m_leagueTIDs.Count > 0 && (division.TID == m_divisionTIDs[0]
            || session.Loader.Require<TournamentLeagueTemplate>(division.m_leagueTIDs[0]).m_minTrophies <= trophyCount));

    /// <summary>The most teams that any division asks for.</summary>
    public int GetMaxTeamCount(GameSession session) => Divisions(session).Max(division => (int?)division.m_maxTeamCount) ?? 0;

    /// <summary>All leagues from the bottom up. That of the top players is last, and only the top division has one that counts.</summary>
    public List<int> GetFirstTimeRewardTable(GameSession session)
    {
        List<int> table = [.. Divisions(session).SelectMany(division => division.m_leagueTIDs)];
        if (Divisions(session).LastOrDefault() is { m_topPlayersLeagueTID: not tid.NULL and var top })
            table.Add(top);
        return table;
    }

    /// <summary>The league that somebody with this standing is in.</summary>
    /// <param name="leaderboardIndex">-1: unranked.</param>
    /// <returns>0: there is no such division.</returns>
    public int GetLeagueTID(GameSession session, int divisionTID, long trophyCount, long leaderboardIndex) =>
        session.Loader.LoadAsset<TournamentDivisionTemplate>(divisionTID) switch
        {
            null => tid.NULL,
            { m_topPlayersLeagueTID: not tid.NULL and var top } when leaderboardIndex >= 0 && leaderboardIndex < m_topPlayersCount => top,
            var division => division.GetLeagueTIDForTrophyCount(session, trophyCount),
        };

    /// <summary>For exactly so many wins on one card.</summary>
    public int GetBonusTrophyAmountForWinCount(int winCount) =>
        m_fightCardTrophyBonusList.Find(bonus => bonus.m_winCount == winCount)?.m_bonusTrophyCount ?? 0;

    /// <summary>-1 without rewards.</summary>
    public int GetHighestGlobalLeaderboardRewardIndex() => m_endOfSeasonRewards.GetHighestRewardIndex();

    /// <param name="index">Below 0: unranked.</param>
    public IReadOnlyList<SKUAmount>? GetEndOfSeasonRewardsForLeaderboardIndex(long index) =>
        index < 0 ? m_endOfSeasonUnrankedRewards : m_endOfSeasonRewards.GetRewardsForLeaderboardIndex(index);

    public EncounterCardTemplate? GetEncounter(GameSession session) => session.Loader.LoadAsset<EncounterCardTemplate>(m_encounterCardTID);

    public override void Check(ContentReport report)
    {
        if (m_opponentRanges.Count != m_fightCardSize)
            report.Error(this, nameof(m_opponentRanges), $"a card has {m_fightCardSize} opponents, and each needs a range");
        if (m_topPlayersDisplayCount != m_topPlayersCount)
            report.Error(this, nameof(m_topPlayersDisplayCount), $"must be {nameof(m_topPlayersCount)}, or somebody is in no league");
    }

    private IEnumerable<TournamentDivisionTemplate> Divisions(GameSession session) =>
        m_divisionTIDs.Select(session.Loader.LoadAsset<TournamentDivisionTemplate>).OfType<TournamentDivisionTemplate>();

    public sealed class FightCardTrophyBonus : SingleLineAutoProperty
    {
        public int m_winCount;
        public int m_bonusTrophyCount;
    }
}

/// <summary>What a won fight in a tournament brings.</summary>
public sealed class TournamentRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) => participant.Session?.TournamentSettings.m_winRewards ?? [];
}
