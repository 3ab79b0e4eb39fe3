using static MORV.Shared.PlayerDataResponseStatus;
using State = MORV.Shared.TournamentOpponentData.State;

namespace MORV.Tests;

public sealed class TournamentCallsTests : TournamentWire
{
    [Fact]
    public void A_fight_card_costs_a_key_or_a_few_times_a_day_gems()
    {
        Assert.Equal(3, Session.BalanceOf(PENNANTS));
        var amber = Session.BalanceOf(Roster.GEMS);

        var card = Deal().RequestedOpponents;
        for (var i = 0; i < 3; i++)
            Deal(forAmber: true);
        Deal(FightCardRefreshLimitExceeded, forAmber: true);

        Assert.Equal(6, card.Count);
        Assert.All(card, opponent => Assert.True(opponent.IsValid() && opponent.Team!.IsValid()));
        Assert.Equal((2, amber - 90), (Session.BalanceOf(PENNANTS), Session.BalanceOf(Roster.GEMS)));
        Assert.Equal(12, Tournaments.OpponentNameHistory.Count + Tournaments.OpponentHistory.Count);

        Assert.Equal(0, Player.Poll<TournamentFightCardRefreshLimitResetPollResponse>("CheckForFightCardRefreshLimitResetPoll").NextResetTime);
        Rig.Clock.Advance(TimeSpan.FromHours(12));
        Player.Poll<TournamentFightCardRefreshLimitResetPollResponse>("CheckForFightCardRefreshLimitResetPoll");
        Player.AssertInStep();
        Assert.Equal((0, Rig.Clock.UtcNow.AddDays(1)), (Tournaments.CardRefreshCount, Tournaments.CardRefreshLimitResetTime));
    }

    [Fact]
    public void The_default_team_is_selected_for_the_first_fight_and_later_the_last_one_used()
    {
        Deal();
        Assert.Equal(Session.BoardTeam, Session.TeamsSaveData.GetTournamentAttackTeam(Heron));

        Attack(0, team: [Team[1]]);
        Report(Fight());
        Deal(forAmber: true);
        Assert.Equal([Team[1]], Session.TeamsSaveData.GetTournamentAttackTeam(Heron));
    }

    [Fact]
    public void The_strongest_opponents_on_a_fight_card_give_the_most_trophies()
    {
        for (var i = 0; i < 3; i++)
        {
            var powers = Deal().RequestedOpponents.ConvertAll(opponent => opponent.Team!.Power);
            Assert.True(powers[^1] > powers[0] && powers[3..].Sum() > powers[..3].Sum(), string.Join(", ", powers));
        }
    }

    [Fact]
    public void A_fight_is_replayed_by_the_service_and_settled_once_and_recorded()
    {
        Deal();
        Assert.True(Attack(0).PlayerAdded);
        Deal(FailedToAttackTournamentOpponent);
        var report = Fight();
        var won = report.Result.IsVictory();

        var answer = Report(report);

        Assert.Equal(won ? State.AttackerWon : State.AttackerLost, Tournaments.GetOpponent(Heron, 0)!.AttackState);
        Assert.Equal(won, answer.NewPlayerInfo!.Score > 0);
        Assert.Equal(answer.NewPlayerInfo.Score, Tournaments.GetTrophyCountForHost(Heron));
        Report(report, InvalidTournamentOpponent);
        Attack(0, AlreadyFoughtOpponent);

        var record = Assert.Single(Ask<GetTournamentCombatRecordsResponse>(null, call: "GetTournamentCombatRecords").CombatContainer!.CombatRecords);
        Assert.Equal((won, false, 5, 5), (record.IsVictory, record.IsDefense, record.PlayerTeam.Count, record.OpponentTeam.Count));
        Assert.True(record.PlayerTeam.Sum(fighter => fighter!.DamageDealt) > 0);
    }

    [Fact]
    public void A_fight_can_be_given_up_but_not_won_without_being_fought()
    {
        Deal();
        Attack(2);
        var report = Fight();
        report.Summary = null;

        report.Result = EncounterResultType.Victory;
        Report(report, EncounterInvalid_DataMismatch);
        report.Result = EncounterResultType.Loss;
        Report(report);

        Assert.Equal((State.AttackerLost, 0), (Tournaments.GetOpponent(Heron, 2)!.AttackState, Tournaments.GetTrophyCountForHost(Heron)));
        var record = Assert.Single(Ask<GetTournamentCombatRecordsResponse>(null, call: "GetTournamentCombatRecords").CombatContainer!.CombatRecords);
        Assert.Equal(Session.TeamsSaveData.GetTournamentAttackTeam(Heron).Select(id => Session.GetCombatantSaveData(id)?.CombatantTID),
            record.PlayerTeam.Select(hero => hero?.TID));
        Assert.Equal(5, record.OpponentTeam.Count(hero => hero is { Level: > 0, DamageDealt: 0 }));
    }

    [Fact]
    public void A_report_must_match_the_current_attack_and_its_seed()
    {
        Deal();
        Attack(0);
        var report = Fight();
        report.EncounterTID = TestContent.Id("encounters/candle-row/the-paperweight");
        Report(report, EncounterInvalid_DataMismatch);

        Rig.DrawAnotherSeed(Player);
        Report(Fight(), EncounterInvalid_DataMismatch);
    }

    [Fact]
    public void A_winning_streak_on_one_fight_card_pays_extra_and_unlocks_leagues_whose_rewards_are_paid_once()
    {
        Deal();
        for (var i = 0; i < 6; i++)
        {
            Attack(i);
            Decide(EncounterResultType.Victory);
        }
        var card = Tournaments.GetRequestedOpponents(Heron)!;
        Assert.True(card[2].AttackerPostAttackTrophyChange > card[1].AttackerPostAttackTrophyChange + 10);
        Assert.True(card[5].AttackerPostAttackTrophyChange > card[4].AttackerPostAttackTrophyChange + 35);
        var gold = Session.BalanceOf(Roster.GOLD);

        Assert.Equal(TestContent.Id("tournaments/leagues/copper-lamp"), Assert.Single(Look().FirstTimeRewards.Keys));
        Assert.Equal(gold + 300, Session.BalanceOf(Roster.GOLD));
        Assert.Empty(Look().FirstTimeRewards);
    }

    [Fact]
    public void Only_heroes_of_the_player_can_fight_and_only_at_an_open_host()
    {
        Deal(TournamentHostUnavailable, host: Wick);
        Deal(InvalidTournamentHost, host: 5);
        var newcomer = Rig.NewPlayer();
        Assert.Equal(InvalidRequest, newcomer.Ask<GetTournamentOpponentsResponse>(
            TOURNAMENT_SERVICE, "GetOpponents", new GetTournamentOpponentsRequest(Heron, false)).Status);
        Assert.Equal(InvalidRequest, newcomer.Poll<TournamentStatusUpdatePollResponse>("CheckForTournamentStatusUpdatePoll").Status);
        Deal();
        Attack(9, InvalidTournamentOpponentIndex);
        Rig.Arrange(Player, call => call.Session.TournamentSaveData.GetOpponent(Heron, 1)!.m_team = null);
        Attack(1, InvalidTournamentOpponent);
        Attack(0, InvalidTournamentAttackTeam, team: [$"{Guid.NewGuid()}"]);
        Attack(0, InvalidTournamentAttackTeam, team: [.. Team, .. Team]);

        SetDefense(InvalidTournamentDefenseTeam, team: []);
        Ask<SetTournamentDefenseTeamResponse>(
            new SetTournamentDefenseTeamRequest(Heron, 1, Team), InvalidTournamentDefenseTeamIndex, "SetTournamentDefenseTeam");
        Assert.True(SetDefense().PlayerAdded);
        Assert.False(SetDefense().PlayerAdded);
        Assert.Equal(Team, Session.TeamsSaveData.GetTournamentDefenseTeam(Heron, -1));
    }

    [Fact]
    public void The_tournaments_cannot_be_entered_while_they_are_switched_off() => Rig.Arrange(Player.ContactID, call =>
    {
        call.Session.CMAControlledFeatures.EnableTournamentsService(false);
        Action[] doors = [() => TournamentPlayer.Visit(call, Heron), () => new TournamentPolls(call).CheckForTournamentStatusUpdatePoll()];
        Assert.All(doors, door => Assert.Equal(SystemDisabled, Assert.Throws<Refusal>(door).Code));
    });

    [Fact]
    public void Defence_teams_can_be_reordered_at_a_closed_host_but_no_new_ones_can_enter()
    {
        Poll(TimeSpan.FromDays(3));
        List<string> turned = [.. Enumerable.Reverse(Team)];
        Assert.False(SetDefense(team: turned).PlayerAdded);
        Assert.Equal(turned, Session.TeamsSaveData.GetTournamentDefenseTeam(Heron, -1));
    }

    [Fact]
    public void Real_players_can_fight_each_other_and_both_have_a_record_of_it()
    {
        var other = Rig.NewPlayer();
        OpenTournaments(other, heroLevel: 1);
        other.Ask<SetTournamentDefenseTeamResponse>(
            TOURNAMENT_SERVICE, "SetTournamentDefenseTeam", new SetTournamentDefenseTeamRequest(Heron, 0, other.Team));
        Rig.Arrange(Player, call => call.Database.Execute("UPDATE tournament_places SET Trophies = 20"));

        Deal();
        var index = Tournaments.GetRequestedOpponents(Heron)!.ToList().FindIndex(opponent => opponent.PlayerID == other.PlayerID);
        Assert.True(index >= 0);
        Attack(index);
        Decide(EncounterResultType.Victory);

        var records = other.Ask<GetTournamentCombatRecordsResponse>(TOURNAMENT_SERVICE, "GetTournamentCombatRecords").CombatContainer!.CombatRecords;
        var attacked = Assert.Single(records, record => record.OpponentID == Player.PlayerID);
        Assert.True(attacked is { IsDefense: true, TrophyCountChange: < 0 });
        Assert.Equal(20 + attacked.TrophyCountChange, other.Ask<GetTournamentDisplayInfoResponse>(
            TOURNAMENT_SERVICE, "GetTournamentDisplayInfo", new GetTournamentDisplayInfoRequest(Heron)).DisplayInfo!.LocalPlayerInfo.Score);
        Assert.Equal(5, Ask<GetOpponentDefenseTeamForHostResponse>(
            new GetOpponentDefenseTeamForHostRequest(other.PlayerID, Heron), call: "GetOpponentDefenseTeamFOrHost").Team!.CombatantCount);
    }

    [Fact]
    public void A_developer_can_end_the_season_and_set_trophies_and_check_generated_teams()
    {
        var faction = TestContent.Id("descriptors/factions/orc");
        var stats = Ask<CSRVerifyTournamentEnemyTeamGenerationResponseMessage>(new VerifyTournamentEnemyTeamGenerationRequestMessage(faction),
            call: "CSRVerifyTournamentEnemyTeamGeneration").Stats!;
        Assert.Equal([2, 2, 2, 1], stats.Values.Select(division => division.Count));
        Assert.All(stats[TestContent.Id("tournaments/divisions/noon")].Values, found => Assert.Equal($"{new TeamGenerationStats { GoodCombatantCount = 45 }}", $"{found}"));

        SetDefense();
        Ask<CSRSetTournamentTrophyCountResponse>(new CSRSetTournamentTrophyCountRequest(Heron, 800), call: "CSRSetTrophyCount");
        Ask<CSRSetTournamentTrophyCountResponse>(new CSRSetTournamentTrophyCountRequest(Heron, -1), InvalidRequest, "CSRSetTrophyCount");
        Assert.Equal((800, 2), (Tournaments.GetTrophyCountForHost(Heron), Session.GetDivisionForHost(Heron)!.MaxTeamCount));

        SetDefense(team: Team[..1]);
        Ask<SetTournamentDefenseTeamResponse>(new SetTournamentDefenseTeamRequest(Heron, 1, ["", Team[1]]), call: "SetTournamentDefenseTeam");
        Assert.Equal((Team[0], Team[1]), (Session.TeamsSaveData.GetTournamentDefenseTeam(Heron, 0)![0],
            Session.TeamsSaveData.GetTournamentDefenseTeam(Heron, 1)![1]));
        SetDefense(team: Team[..1]);
        Assert.Equal(Team[1], Session.TeamsSaveData.GetTournamentDefenseTeam(Heron, 1)![1]);

        Ask<CSRStopTournamentSeasonResponse>(null, call: "CSRStopTournamentSeason");
        Deal(TournamentSeasonLocked);
        Poll();
        Assert.False(Tournaments.IsTournamentActive);
        Ask<PlayerDataResponseMessage>(null, call: "CSRStartTournamentSeason");
        Ask<PlayerDataResponseMessage>(null, TournamentSeasonLocked, "CSRStartTournamentSeason");
        Poll();
        Deal();

        // Only the first of last season's two teams defends.
        Assert.Equal(new PvPDefenseTeam(Session, Team[..1]).Power, Look().DisplayInfo!.LocalPlayerInfo.TeamPower);

        // After a rise to a division with two teams, the response includes both at once.
        Attack(0);
        Assert.Equal(new PvPDefenseTeam(Session, Team[..2]).Power, Ask<CSRSetTournamentTrophyCountResponse>(
            new CSRSetTournamentTrophyCountRequest(Heron, 800), call: "CSRSetTrophyCount").NewPlayerInfo!.TeamPower);
    }

    private SetTournamentDefenseTeamResponse SetDefense(PlayerDataResponseStatus expected = None, List<string>? team = null) =>
        Ask<SetTournamentDefenseTeamResponse>(new SetTournamentDefenseTeamRequest(Heron, 0, team ?? Team), expected, "SetTournamentDefenseTeam");
}
