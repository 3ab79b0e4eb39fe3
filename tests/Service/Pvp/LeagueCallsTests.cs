using static MORV.Shared.PvPErrorCode;

namespace MORV.Tests;

public sealed class LeagueCallsTests : LeagueWire
{
    [Fact]
    public void A_new_player_gets_a_rank_and_three_opponents_of_increasing_strength()
    {
        AskForOpponents();
        Assert.Equal((TestContent.Id("leagues/doormat"), 1000), (Pvp.LeagueTID, Pvp.RankPoints));

        for (var draws = 0; draws < 6; draws++)
        {
            List<int> powers = [.. Pvp.RequestedOpponents.Select(opponent => opponent.Team!.Power)];
            Assert.Equal(3, powers.Count);
            Assert.Equal(powers.Order(), powers);
            Rig.Clock.Advance(TimeSpan.FromMinutes(15));
            AskForOpponents();
        }
    }

    [Fact]
    public void Three_opponents_come_from_three_families_also_where_there_are_only_ten()
    {
        AskForOpponents();
        Rig.Arrange(Player, call => call.Transaction.Database.Execute(
            "UPDATE handles SET Name = Name || ' ' || substr('ABCDEFGHIJ', 1 + rowid % 10, 1) WHERE Account IS NULL"));
        for (var draws = 0; draws < 12; draws++)
        {
            Rig.Clock.Advance(TimeSpan.FromMinutes(15));
            AskForOpponents();
            Rig.Arrange(Player, call => Assert.Distinct(
                Pvp.RequestedOpponents.Select(opponent => Handles.Find(call.Transaction.Database, opponent.PlayerID)!.Name[^1])));
        }
    }

    [Theory]
    [InlineData(2000, "doormat")]
    [InlineData(4000, "chair")]
    [InlineData(6000, "table")]
    public void A_player_with_strong_heroes_does_not_start_among_beginners(int power, string league)
    {
        RaiseTeam(power);

        AskForOpponents();

        Assert.Equal(league, Session.LoadLeagueTemplate()!.name);
    }

    [Fact]
    public void New_opponents_are_free_after_a_while_and_cost_something_before_and_are_different()
    {
        AskForOpponents();
        List<string> first = [.. Pvp.RequestedOpponents.Select(opponent => opponent.PlayerID)];
        var price = Session.PvPSettings.OpponentListRefreshCost!;
        var tokens = Session.BalanceOf(price.ID);

        AskForOpponents();
        Assert.Equal(tokens - price.Amount, Session.BalanceOf(price.ID));
        Assert.Empty(first.Intersect(Pvp.RequestedOpponents.Select(opponent => opponent.PlayerID)));

        Rig.Clock.Advance(TimeSpan.FromMinutes(15));
        AskForOpponents();
        Assert.Equal(tokens - price.Amount, Session.BalanceOf(price.ID));

        Rig.Arrange(Player, call => call.Changes.Charge([new SKUAmount(price.ID, call.Session.BalanceOf(price.ID))], Roster.SOURCE));
        AskForOpponents(CantAfford);
    }

    [Fact]
    public void The_leaderboard_ranks_all_players_and_knows_their_profiles()
    {
        AskForOpponents();
        Rig.Clock.Advance(TimeSpan.FromDays(3));

        var answer = Ask<GetPvPLeaderboardResponseMessage>(null, call: "GetLeaderboard");

        var entries = answer.Leaderboard!.Entries;
        Assert.Equal(50, entries.Count);
        Assert.Equal(entries.OrderByDescending(entry => entry.Score), entries);
        Assert.True(entries[0].Score > 1000 && entries[^1].Score < 1000);
        Assert.Single(entries, entry => entry.PlayerID == Player.PlayerID);
        Assert.All(entries, entry => Assert.NotNull(answer.GetTeamForEntry(entry)));
    }

    [Fact]
    public void Players_with_equal_scores_keep_their_order_while_others_win_and_lose()
    {
        AskForOpponents();
        var before = Unmoved();
        Assert.Equal((Player.PlayerID, 50), (before[0], before.Count));

        for (var hour = 0; hour < 4; hour++)
        {
            Rig.Clock.Advance(TimeSpan.FromHours(1));
            var now = Unmoved();
            Assert.Equal(before.Intersect(now), now);
        }

        List<string> Unmoved()
        {
            var board = Ask<GetPvPLeaderboardResponseMessage>(null, call: "GetLeaderboard").Leaderboard!;
            return [.. board.Entries.Where(entry => entry.Score == 1000 && entry.LastScoreChangeTime == board.m_createTime).Select(entry => entry.PlayerID)];
        }
    }

    [Fact]
    public void No_score_falls_below_zero()
    {
        AskForOpponents();
        Rig.Arrange(Player, call => new LeaguePlayer(call).SetPoints(1));
        Attack(0);
        Decide(won: false);

        Assert.Equal(0, Pvp.RankPoints);
    }

    [Fact]
    public void The_strongest_team_is_remembered()
    {
        AskForOpponents();
        var strongest = Session.CombatantSaveData.StrongestTeamPower;

        var attack = Attack(0, team: Team[..2]);

        Assert.InRange(attack.ExpectedPlayerPower, 1, strongest - 1);
        Assert.Equal(strongest, Session.CombatantSaveData.StrongestTeamPower);
    }

    [Theory]
    [InlineData(true, 1009, 4)]
    [InlineData(false, 986, 1)]
    public void A_fight_is_replayed_by_the_service_and_settled_once(bool wins, int points, int cards)
    {
        AskForOpponents();
        if (wins)
            RaiseTeam(5000);
        var gloves = Session.BalanceOf(GLOVES);
        var attack = Attack(0, team: wins ? Team : Team[..1]);
        Assert.Equal(gloves - 1, Session.BalanceOf(GLOVES));
        Assert.Equal((attack.Seed, Pvp.RequestedOpponents[0].Team!.Power), (Session.GetCombatSeed(), attack.ExpectedOpponentPower));
        var report = Fight();
        Assert.Equal(wins, report.Result.IsVictory());
        var before = Session.BalanceOf(CARDS);

        Report(report);

        Assert.Equal(points, Pvp.RankPoints);
        Assert.Equal(before + cards, Session.BalanceOf(CARDS));
        Assert.False(Pvp.HasAttackInProgress);
        Report(report, PlayerDataResponseStatus.EncounterInvalid_InvalidPvPAttackID);
    }

    [Fact]
    public void A_fight_can_be_given_up_but_not_won_without_being_fought()
    {
        AskForOpponents();
        Attack(2);
        var report = Fight();
        report.Summary = null;

        report.Result = EncounterResultType.Victory;
        Report(report, PlayerDataResponseStatus.EncounterInvalid_DataMismatch);
        report.Result = EncounterResultType.Loss;
        Report(report);

        Assert.Equal(996, Pvp.RankPoints);
    }

    [Fact]
    public void Entering_a_fight_again_does_not_change_its_seed()
    {
        AskForOpponents();
        Attack(1);
        Rig.Arrange(Player, call => call.Changes.NewCombatSeed());

        Report(Fight(), PlayerDataResponseStatus.EncounterInvalid_PvPAttackIDMismatch);
    }

    [Fact]
    public void A_report_must_match_the_current_attack()
    {
        AskForOpponents();
        Attack(0);
        var report = Fight();
        var card = report.EncounterTID;

        report.EncounterTID = TestContent.Id("encounters/candle-row/the-paperweight");
        Report(report, PlayerDataResponseStatus.EncounterInvalid_DataMismatch);
        report.EncounterTID = card;
        ((PvPEncounterOwner)report.Owner!).SetAttackID("another");
        Report(report, PlayerDataResponseStatus.EncounterInvalid_PvPAttackIDMismatch);
    }

    [Fact]
    public void Invalid_league_requests_are_rejected()
    {
        Assert.Equal(InvalidRequestParam, Rig.NewPlayer().Ask<GetNewPvpOpponentsResponseMessage>(
            PVP_API, "GetNewPvPOpponents", new GetNewPvPOpponentsRequestMessage(null)).ErrorCode);
        Attack(0, InvalidOpponent);
        AskForOpponents();
        Attack(3, InvalidOpponent);
        Attack(-1, InvalidOpponent);
        Attack(0, InvalidAttackTeam, []);
        Attack(0, InvalidAttackTeam, [Team[0], Team[0]]);
        Ask<CollectSeasonCompleteRewardsResponseMessage>(new CollectSeasonCompleteRewardsRequestMessage(), SeasonCompleteMessageNotFound);
        Attack(0);
        Attack(1, AttackInProgress);
        AskForOpponents(AttackInProgress);
    }

    [Fact]
    public void The_leagues_cannot_be_entered_while_they_are_switched_off() => Rig.Arrange(Player.ContactID, call =>
    {
        call.Session.EnablePvPService(false);
        Action[] doors =
        [
            () => LeaguePlayer.Enter(call),
            () => new LeaguePolls(call).CheckForSeasonUpdate(),
            () => new LeagueCalls(call).CollectSeasonCompleteRewards(new()),
        ];
        Assert.All(doors, door => Assert.Equal(SystemDisabled, Assert.Throws<Refusal>(door).Code));
    });

    [Fact]
    public void Real_players_meet_on_one_leaderboard_and_as_opponents()
    {
        // Only players with some progress are offered as opponents.
        RaiseTeam(2000);
        AskForOpponents();
        var other = Rig.NewPlayer();
        OpenLeagues(other);
        other.Ask<GetNewPvpOpponentsResponseMessage>(PVP_API, "GetNewPvPOpponents", new GetNewPvPOpponentsRequestMessage(null));

        var board = Ask<GetPvPLeaderboardResponseMessage>(null, call: "GetLeaderboard");

        Assert.Equal(other.Session.PvPSaveData.LeaderboardID, Pvp.LeaderboardID);
        Assert.Equal(50, board.Leaderboard!.Entries.Count);
        Assert.Contains(other.Session.PvPSaveData.RequestedOpponents, opponent => opponent.PlayerID == Player.PlayerID);
    }

    [Fact]
    public void Heroes_who_were_wounded_in_the_tower_defend_at_full_health()
    {
        AskForOpponents();
        Rig.Arrange(Player, call => call.Session.Combatants.ToList().ForEach(hero => TowerParty.SetHealth(call.Changes, hero, 0)));

        var answer = Ask<GetPvPLeaderboardResponseMessage>(null, call: "GetLeaderboard");
        var inLeague = answer.GetTeamForEntry(answer.Leaderboard!.Entries.Single(entry => entry.PlayerID == Player.PlayerID))!;
        Rig.Arrange(Player, call => Assert.All(
            [inLeague, new TournamentPlayer(call).DefenseAt(TestContent.Id("tournaments/hosts/old-heron"), teamCount: 1)!],
            team => Assert.All(team.Combatants.OfType<CombatantSaveData>(), hero => Assert.Equal(1, hero.HealthLeft))));
    }

    [Fact]
    public void Generated_teams_match_the_settings_of_their_league()
    {
        var stats = Ask<CSRVerifyEnemyTeamGenerationResponseMessage>(null, call: "CSRVerifyEnemyTeamGeneration").Stats!;

        Assert.Equal(7, stats.Count);
        Assert.All(stats.Values.SelectMany(league => league.Values), found => Assert.Equal(
            $"{new TeamGenerationStats { GoodCombatantCount = 15 }}", $"{found}"));
    }

    [Fact]
    public void A_developer_can_move_any_player_to_any_league()
    {
        AskForOpponents();
        var shelf = TestContent.Id("leagues/shelf");

        Ask<CSRSetPvPLeagueResponseMessage>(new CSRSetPvPLeagueRequestMessage(shelf));
        Assert.Equal(shelf, Pvp.LeagueTID);
        Ask<PvPResponse>(new CSRSetPvPRankPointsRequestMessage(1234));
        Assert.Equal(1234, Pvp.RankPoints);
        Ask<CSRForcePvPOpponentResponseMessage>(new CSRForcePvPOpponentRequestMessage(null, PvPDifficultyGroup.Hard));
        Assert.StartsWith("GENERATED_TEAM:", Pvp.RequestedOpponents[2].PlayerID);
        Ask<PvPResponse>(new CSRSetPvPLeaderboardRequestMessage("nowhere"), InvalidLeaderboardID);
        Ask<CSRSetPvPLeagueResponseMessage>(new CSRSetPvPLeagueRequestMessage(5), InvalidLeague);
        Ask<PvPResponse>(new CSRSetPvPRankPointsRequestMessage(-1), InvalidRequestParam);
        Ask<CSRForcePvPOpponentResponseMessage>(new CSRForcePvPOpponentRequestMessage(null, (PvPDifficultyGroup)9), InvalidRequestParam);
        Ask<PvPResponse>(null, call: "CSRRemoveFromPvP");
        AskForOpponents();
        Assert.Equal(TestContent.Id("leagues/doormat"), Pvp.LeagueTID);
    }

    private void RaiseTeam(int power) => Rig.Arrange(Player, call =>
    {
        var team = call.Session.BoardTeam;
        for (var level = 1; LocalPlayerTeam.Create(call.Session, team)!.GetTeamPower(call.Session) < power; level++)
            team.Select(call.Session.GetCombatantSaveData).OfType<CombatantSaveData>().ToList().ForEach(hero => hero.m_progress = new(0, level, 0, 2));
    });
}
