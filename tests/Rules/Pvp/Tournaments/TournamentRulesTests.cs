using static MORV.Shared.TournamentOpponentData;

namespace MORV.Tests;

public sealed class TournamentRulesTests
{
    private const string GUID = "00000001-0001-0000-0000-000000000000";

    private readonly TestTemplates m_templates = new(TestContent.Library);
    private readonly TestPlayer m_player;
    private readonly List<TournamentLeagueTemplate> m_leagues;
    private readonly TournamentLeagueTemplate m_top;
    private readonly TournamentDivisionTemplate m_bottomDivision, m_topDivision;
    private readonly int m_host;

    public TournamentRulesTests()
    {
        m_leagues = [.. new[] { 0, 100, 200, 300 }.Select(trophies => m_templates.Add(new TournamentLeagueTemplate().With("m_minTrophies", trophies)))];
        m_top = m_templates.Add(new TournamentLeagueTemplate().With("m_minTrophies", 300));
        m_bottomDivision = m_templates.Add(
            new TournamentDivisionTemplate().With("m_leagueTIDs", [.. m_leagues.Take(3).Select(league => league.TID)]));
        m_topDivision = m_templates.Add(new TournamentDivisionTemplate().With("m_leagueTIDs", [m_leagues[3].TID])
            .With("m_topPlayersLeagueTID", m_top.TID).With("m_maxTeamCount", 2));
        m_host = m_templates.Add(new TournamentHostTemplate()).TID;
        m_player = TestPlayer.New(m_templates);
        Settings.With("m_divisionTIDs", [m_bottomDivision.TID, m_topDivision.TID]);
        Session.UseSettings(Settings);
    }

    private TournamentSettings Settings { get; } = new TournamentSettings()
        .With("m_trophyGainConstantWin", 30).With("m_trophyGainConstantLoss", 20)
        .With("m_topPlayersCount", 10).With("m_opponentHistorySize", 2).With("m_generatedOpponentNameHistorySize", 2)
        .With("m_eloDescriptorTID", TestContent.Id("descriptors/trophies")).With("m_bonusEloDescriptorTID", TestContent.Id("descriptors/bonus-trophies"));

    private GameSession Session => m_player.Session;
    private TournamentSaveData Tournaments => Session.TournamentSaveData;

    [Theory]
    [InlineData(1000, 1000, 5, 5, 5, -2)] // 2.5 is rounded to the even number, and a victory gives at least 5
    [InlineData(1200, 1000, 30, 20, 7, -5)]
    [InlineData(1800, 1000, 30, 30, 0, 0)]
    public void An_unexpected_victory_brings_more(long winner, long loser, double gain, double loss, long expectedGain, long expectedLoss)
    {
        Settings.With("m_trophyGainConstantWin", gain);
        Settings.With("m_trophyGainConstantLoss", loss);

        Assert.Equal((expectedGain, expectedLoss), TournamentHelpers.ComputeTrophyCountChange(Settings, winner, loser));
    }

    [Fact]
    public void Each_league_reached_for_the_first_time_pays_its_rewards_once()
    {
        Tournaments.AddPlayerToHost(m_host);

        Tournaments.UpdateHostData(m_host, 250, m_bottomDivision.TID, -1);
        Assert.Equal([m_leagues[1].TID, m_leagues[2].TID], Tournaments.m_unclaimedFirstTimeRewards[m_host]);

        Tournaments.ClaimFirstTimeRewards(m_host, [m_leagues[1].TID, m_leagues[2].TID]);
        Tournaments.UpdateHostData(m_host, 50, m_bottomDivision.TID, -1);
        Tournaments.UpdateHostData(m_host, 280, m_bottomDivision.TID, -1);
        Assert.Empty(Tournaments.m_unclaimedFirstTimeRewards);

        Tournaments.UpdateHostData(m_host, 400, m_topDivision.TID, 9);
        Assert.Equal([m_leagues[3].TID, m_top.TID], Tournaments.m_unclaimedFirstTimeRewards[m_host]);
    }

    [Fact]
    public void A_standing_is_reported_with_its_change_and_only_for_a_host_that_was_entered()
    {
        List<string> heard = [];
        Session.OnTournamentDivisionChanged += division => heard.Add(division == m_topDivision.TID ? "top" : "other");
        Session.OnTrophyCountChanged += (change, total, host) => heard.Add($"{change} {total} {host == m_host}");

        Tournaments.UpdateHostData(m_host, 400, m_topDivision.TID, -1);
        Tournaments.AddPlayerToHost(m_host);
        Tournaments.UpdateHostData(m_host, 400, m_topDivision.TID, -1);
        Tournaments.UpdateHostData(m_host, 400, m_topDivision.TID, -1);

        Assert.Equal(["top", "400 400 True", "0 400 True"], heard);
        Assert.Equal(PlayerDataResponseStatus.PlayerAlreadyCompetingInTournament, Tournaments.AddPlayerToHost(m_host));
    }

    [Fact]
    public void A_returning_host_starts_over_and_a_closed_one_withdraws_the_fight_card()
    {
        Tournaments.AddPlayerToHost(m_host);
        Tournaments.SetRequestedOpponents(m_host, [Opponent(GUID, 100)]);
        Tell("1", TournamentHostPhase.Available);
        Assert.Single(Tournaments.GetRequestedOpponents(m_host)!);

        Tell("1", TournamentHostPhase.Summary);
        Assert.Empty(Tournaments.GetRequestedOpponents(m_host)!);
        Assert.True(Tournaments.IsPlayerCompetingInHost(m_host));

        Tell("2", TournamentHostPhase.Available);
        Assert.False(Tournaments.IsPlayerCompetingInHost(m_host));
    }

    [Fact]
    public void An_opponent_is_fought_once_and_an_empty_card_keeps_the_old_one()
    {
        Tournaments.SetRequestedOpponents(m_host, [Opponent(GUID, 100), Opponent("GENERATED_TEAM:3:1", 0)]);
        Tournaments.SetRequestedOpponents(m_host, []);

        Tournaments.CompleteAttack(m_host, 1, isVictory: true);
        Assert.Equal((true, false), (Tournaments.AttackOpponent(m_host, 1), Tournaments.AttackOpponent(m_host, 1)));
        Tournaments.CompleteAttack(m_host, 1, isVictory: true);
        Tournaments.SetOpponentAtIndex(m_host, 0, Opponent("abc", 5));
        Tournaments.SetOpponentAtIndex(m_host, 7, Opponent(GUID, 5));

        Assert.Equal([State.ReadyToAttack, State.AttackerWon], Tournaments.GetRequestedOpponents(m_host)!.Select(opponent => opponent.AttackState));
        Assert.Equal((1, 1), (Tournaments.GetVictoryCount(m_host), Tournaments.GetRemainingOpponentCount(m_host)));
        Assert.Equal((GUID, 3), (Assert.Single(Tournaments.OpponentHistory), Assert.Single(Tournaments.OpponentNameHistory)));
    }

    [Fact]
    public void Opponents_are_sorted_by_trophies_with_the_impossible_ones_last()
    {
        List<TournamentOpponentData?> card = [Opponent("abc", 50), Opponent(GUID, 300), null, Opponent(GUID, 100), Opponent(GUID, -1)];

        card.Sort(CompareTournamentOpponentData);

        Assert.Equal([100, 300], card.Take(2).Select(opponent => opponent!.TrophyCount));
        Assert.Null(card[^1]);
    }

    /// <summary>Both sides have 1000 trophies, so the victory itself is worth 15.</summary>
    [Theory]
    [InlineData(18, new[] { 15, 3 })]
    [InlineData(15, new[] { 15 })]
    [InlineData(-7, new[] { -7 })]
    [InlineData(0, new int[0])]
    public void A_change_of_trophies_shows_the_bonus(int change, int[] expected)
    {
        Tell("1", TournamentHostPhase.Available);
        Tournaments.AddPlayerToHost(m_host);
        Tournaments.UpdateHostData(m_host, 1000 + change, m_topDivision.TID, -1);
        var opponent = Opponent(GUID, 1000);
        opponent.SetAttackTrophyChange(change);
        List<DisplayInfo> shown = [];

        opponent.GetDisplayInfos(Session, shown);

        Assert.Equal(expected, shown.Cast<PvPDisplayInfo>().Select(info => info.MinAmount));
        Assert.All(shown, info => Assert.Equal(1000 + change, ((PvPDisplayInfo)info).NewValue));
        Assert.Equal(expected.Length > 1, shown.OfType<PvPDisplayInfo>().Any(info => info.Overlay == EntryOverlay.Bonus));
    }

    [Fact]
    public void A_fight_that_outlasts_its_host_shows_the_trophies_won_there()
    {
        Tell("1", TournamentHostPhase.Available); // the next season's host, for whom the player has no place yet
        var opponent = Opponent(GUID, 1000);
        opponent.SetAttackTrophyChange(15);
        var answer = new TournamentProcessEncounterResultsResponse { OpponentUpdates = new() { [0] = opponent }, NewPlayerInfo = new() { Score = 1015 } };
        List<DisplayInfo> shown = [];

        answer.GetDisplayInfos(Session, shown);

        var info = Assert.IsType<PvPDisplayInfo>(Assert.Single(shown));
        Assert.Equal((15, 1015), (info.MinAmount, info.NewValue));
    }

    [Fact]
    public void Rewards_are_those_of_the_first_class_that_contains_the_rank()
    {
        var rewards = new TournamentLeaderboardRewardData
        {
            m_rewardClasses = [new() { m_name = "first", m_leaderboardIndexRange = new(0, 0) }, new() { m_name = "ten", m_leaderboardIndexRange = new(0, 9) }],
            m_rewardSets =
            [
                new TournamentLeaderboardRewardData.RewardSet()
                    .With("m_matchingRewardClasses", ["first"]).With("m_rewards", [new SKUAmount("a", 1)]),
                new TournamentLeaderboardRewardData.RewardSet()
                    .With("m_matchingRewardClasses", ["first", "ten"]).With("m_rewards", [new SKUAmount("b", 2)]),
            ],
        };

        Assert.Equal(["a", "b"], rewards.GetRewardsForLeaderboardIndex(0)!.Select(reward => reward.ID));
        Assert.Equal(["b"], rewards.GetRewardsForLeaderboardIndex(9)!.Select(reward => reward.ID));
        Assert.Equal((null, null, 9), (rewards.GetRewardsForLeaderboardIndex(10), rewards.GetRewardsForLeaderboardIndex(-1), rewards.GetHighestRewardIndex()));
    }

    [Fact]
    public void Only_ten_fights_are_remembered()
    {
        var records = new TournamentCombatRecordContainer { m_combatRecords = [.. Enumerable.Range(0, 12).Select(_ => new TournamentCombatRecord())] };

        records.AddRecord(new() { m_opponentID = "newest" });

        Assert.Equal((10, "newest"), (records.CombatRecords.Count, records.CombatRecords[^1].OpponentID));
    }

    [Theory]
    [InlineData(0.999f, 5)]
    [InlineData(1f, 5)]
    [InlineData(0f, 1)]
    public void A_generated_team_stays_within_its_range(float powerPerc, int expected) =>
        Assert.Equal(expected, new TournamentTeamGenerator { m_level = new(1, 5), PowerPerc = powerPerc }.Level);

    [Fact]
    public void Keys_are_available_only_while_a_host_is_open()
    {
        var keys = new TournamentKeyCapacityLogic { m_capacity = 3 };
        Session.CMAControlledFeatures.EnableTournaments = true;

        Tell("1", TournamentHostPhase.Preview);
        Assert.Equal(0, keys.FindCapacity(new(Session), ""));
        Tell("1", TournamentHostPhase.Available);
        Assert.Equal(3, keys.FindCapacity(new(Session), ""));
        m_player.Clock.Advance(TimeSpan.FromHours(2));
        Assert.Equal(0, keys.FindCapacity(new(Session), ""));
    }

    /// <summary>The first three places in a host's list are for the player's side, the others for the opponent's.</summary>
    [Fact]
    public void The_runes_of_a_host_apply_to_the_side_of_their_slot_if_it_meets_their_requirements()
    {
        var never = m_templates.Add(new RequirementListTemplate()).TID;
        m_templates.Read<RequirementListTemplate>("{ m_requirements: [{ $type: 'CurrentTournamentSeasonIndexRequirement', m_numericValue: 99 }] }", "test/never");
        List<TournamentHostTemplate.HostRuneData> runes =
            [new() { m_runeTID = 1 }, new() { m_runeTID = 2, m_requirementTID = TestContent.Id("test/never") }, new(), new() { m_runeTID = 4, m_requirementTID = never }];
        var host = m_templates.Add(new TournamentHostTemplate().With("m_hostRuneData", runes));
        var owner = new TournamentEncounterOwner(host.TID, 0);

        Assert.Equal([1], owner.GetWaveRunes(new(Session), CombatTeamID.Player, ignoreRequirements: false));
        Assert.Equal([1, 2], owner.GetWaveRunes(new(Session), CombatTeamID.Player, ignoreRequirements: true));
        Assert.Equal([4], owner.GetWaveRunes(new(Session), CombatTeamID.Enemy, ignoreRequirements: false));
    }

    private TournamentOpponentData Opponent(string playerID, long trophies) =>
        new() { m_playerID = playerID, m_trophyCount = trophies, m_team = new PvPDefenseTeam(Session, Session.BoardTeam) };

    private void Tell(string season, TournamentHostPhase phase) => Tournaments.UpdateTournamentStatus(new()
    {
        SeasonID = season,
        ActiveHosts = [new(m_host, phase, Session.UtcNow.AddHours(1))],
    });
}
