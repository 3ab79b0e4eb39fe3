using Platform.Login;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class TournamentUITests : IDisposable
{
    private static readonly int sm_heron = TestContent.Id("tournaments/hosts/old-heron");

    private readonly GameRig m_game = new();

    private TournamentSaveData Tournaments => m_game.Session.TournamentSaveData;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_fight_card_of_a_host_leads_into_a_fight_and_back()
    {
        var player = TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("ownLeague/m_fightButton");
        Assert.Equal(6, Scene.All<PvpTournamentOpponentSelectEntry>().Count);
        Assert.Equal(2, m_game.Session.GetCurrencySaveData("ZL-MORV2-BASIC-94")!.Balance);

        UiDriver.Press(Key.Back);
        m_game.Rest();
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Your card");
        m_game.Press(Key.Space);

        m_game.Click("opponent1/m_fightButton", "PvPTournamentsAttackFormationUI/fight");
        player.PlayUntil<CombatSummaryUI>();
        m_game.Click("TournamentCombatSummaryUI/m_back", "RewardsUI/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<PvPTournamentsOpponentSelectionUI>());
        m_game.Rest();
        var fought = Tournaments.GetOpponent(sm_heron, 0)!;
        Assert.True(fought.AttackState is TournamentOpponentData.State.AttackerWon or TournamentOpponentData.State.AttackerLost);
        Assert.Equal(5, Scene.All<PvpTournamentOpponentSelectEntry>().Count(entry => entry.IsOpen));
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void The_way_to_a_host_leads_to_the_activities_in_front_of_that_hosts_screen(bool areEnabled, bool opens)
    {
        TournamentShot.Open(m_game);
        HomePhase.GoToDestination(HomePhase.Destination.None);
        m_game.Rest();

        m_game.Session.CMAControlledFeatures.EnableTournaments = areEnabled;
        HomePhase.OpenCurrentPvPTournament(sm_heron);

        Assert.Equal((opens, opens), (UIManager.Instance.IsOpen<ActivitiesUI>(), UIManager.Instance.IsOpen<PvPTournamentsUI>()));
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
        if (!opens)
            return;
        m_game.Rest();
        m_game.Press(Key.Back);
        Assert.Equal((false, true), (UIManager.Instance.IsOpen<ActivitiesUI>(), UIManager.Instance.IsOpen<PvPTournamentsUI>()));
    }

    [Fact]
    public void A_player_without_a_team_for_a_host_is_told_that_they_need_one()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("ownLeague/m_fightButton");
        m_game.Arrange(call => call.Changes.Apply(new TeamsModifications
        {
            // The player had a second team in a higher division.
            NewTournamentAttackTeams = new() { [sm_heron] = [.. Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, 5), .. call.Session.BoardTeam] },
        }));
        m_game.Click("opponent1/m_fightButton", "PvPTournamentsAttackFormationUI/fight");
        Assert.True(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void Without_a_key_a_fight_card_can_only_be_bought_with_the_button()
    {
        TournamentShot.Open(m_game);
        m_game.Arrange(call =>
        {
            call.Changes.Charge([new("ZL-MORV2-BASIC-94", 3)], "test");
            call.Changes.Grant([new("ZL-MORV2-BASIC-1", 100)], "test");
        });
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.TournamentsFightCard, sm_heron));
        m_game.Rest();
        Assert.Empty(Scene.All<PvpTournamentOpponentSelectEntry>());

        m_game.Click("PvPTournamentsOpponentSelectionUI/m_refreshButton");

        Assert.Equal(6, Scene.All<PvpTournamentOpponentSelectEntry>().Count);
        Assert.Equal(1, Tournaments.CardRefreshCount);
        m_game.AssertInStep();
    }

    /// <summary>The first night of a season, when no host comes or goes, so that the card stays open.</summary>
    [Fact]
    public void An_open_fight_card_notices_that_new_cards_and_keys_have_become_available()
    {
        const string BUTTON = "PvPTournamentsOpponentSelectionUI/m_refreshButton";
        var host = TestContent.Id("tournaments/hosts/alderman-wick");
        m_game.Advance(new DateTime(2030, 1, 14, 20, 0, 0, DateTimeKind.Utc) - m_game.Service.Clock.UtcNow);
        _ = new Traveller(m_game, boardsDone: 9);
        m_game.RunUntil(() => Tournaments.GetHostInPhase(TournamentHostPhase.Available)?.HostTID == host);
        m_game.Arrange(call =>
        {
            call.Changes.Charge([new("ZL-MORV2-BASIC-94", 3)], "test");
            call.Changes.Grant([new("ZL-MORV2-BASIC-1", 100)], "test");
            for (var card = 0; card < m_game.Session.TournamentSettings.RefreshLimit; card++)
                call.Session.TournamentSaveData.FightCardRefreshUsed();
        });
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.TournamentsFightCard, host));
        m_game.Rest();
        Assert.Null(UiDriver.Look().Control(BUTTON));

        m_game.Advance(TimeSpan.FromHours(4));
        m_game.RunUntil(() => Tournaments.CardRefreshCount == 0, atMost: 70);
        m_game.Rest();
        Assert.Equal("3 of 3 left today", TextOf("PvPTournamentsOpponentSelectionUI/m_refreshesLeftText"));

        m_game.Advance(TimeSpan.FromHours(8));
        m_game.RunUntil(() => m_game.Session.GetBalance("ZL-MORV2-BASIC-94") > 0);
        m_game.Click(BUTTON);
        Assert.Equal(0, Tournaments.CardRefreshCount);
        m_game.AssertInStep();
    }

    [Fact]
    public void Further_clicks_after_the_last_key_pay_no_gems()
    {
        TournamentShot.Open(m_game);
        m_game.Arrange(call => call.Changes.Grant([new("ZL-MORV2-BASIC-1", 100)], "test"));
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.TournamentsFightCard, sm_heron));
        m_game.Rest();
        UiDriver.Click("PvPTournamentsOpponentSelectionUI/m_refreshButton");
        for (var i = 0; i < 8; i++)
        {
            m_game.App.Run(1);
            UiDriver.ClickAgain();
        }

        Assert.Equal((0, 0), (m_game.Session.GetBalance("ZL-MORV2-BASIC-94"), Tournaments.CardRefreshCount));
    }

    [Fact]
    public void Defence_teams_can_be_reordered_by_dragging_and_the_service_stores_the_order()
    {
        TournamentShot.Open(m_game);
        m_game.Click("PvPTournamentsUI/m_defenseButton");
        var before = m_game.Session.TeamsSaveData.GetTournamentDefenseTeam(sm_heron, 0)!.ToList();
        UiDriver.Drag("m_team0Handle", new(0, -240));
        m_game.Rest();
        Assert.Equal(before, m_game.Session.TeamsSaveData.GetTournamentDefenseTeam(sm_heron, 1));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_new_order_of_the_defence_that_is_refused_leaves_the_teams_on_the_screen_as_they_were()
    {
        TournamentShot.Open(m_game);
        m_game.Click("PvPTournamentsUI/m_defenseButton");
        var screen = UIManager.Instance.GetUI<PvPTournamentsDefenseFormationUI>()!;
        m_game.Service.Arrange(LoginIDs.CID, call => call.Database.InsertOrReplace(new TournamentPauseRow()));
        UiDriver.Drag("m_team0Handle", new(0, -240));
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);

        m_game.Click("MessageBox/cancel");
        Assert.True(screen.IsLive);
    }

    [Fact]
    public void Without_a_defence_team_the_power_of_the_default_team_is_shown()
    {
        TournamentShot.Open(m_game, trophies: 0);
        SendDefendersHome();
        m_game.Click("PvPTournamentsUI/m_defenseButton");

        var power = new PvPDefenseTeam(m_game.Session, m_game.Session.TeamsSaveData.GetTournamentAttackTeam(sm_heron)).Power;
        Assert.True(power > 0);
        Assert.Contains(UiDriver.Look(), sight => sight.Text == $"{power:N0}");
    }

    [Fact]
    public void A_defence_team_can_be_selected_and_saved()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("PvPTournamentsUI/m_defenseButton", "PvPTournamentsDefenseFormationUI/m_editTeamButtonRoots");
        Assert.False(m_game.Session.TeamsSaveData.GetTournamentDefenseTeam(sm_heron, -1) is null);
        m_game.Click("DefenseTeamUI/m_saveDefense");
        Assert.True(UIManager.Instance.IsOpen<PvPTournamentsDefenseFormationUI>());
        Assert.False(UIManager.Instance.IsOpen<CharacterSelectionUI>());
        m_game.AssertInStep();
    }

    [Fact]
    public void A_defence_team_without_heroes_is_not_saved_and_a_message_says_why()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("PvPTournamentsUI/m_defenseButton", "PvPTournamentsDefenseFormationUI/m_editTeamButtonRoots");
        foreach (var hero in UIManager.Instance.GetUI<CharacterSelectionUI>()!.Team!.Combatants.OfType<CombatantSaveData>().ToList())
            m_game.Click($"DefenseTeamUI/{hero.GetTemplate(m_game.Session.Loader)!.name}", "DefenseTeamUI/m_stayBehind");

        m_game.Click("DefenseTeamUI/m_saveDefense");

        Assert.Equal((true, 0), (UIManager.Instance.IsOpen<MessageBox>(), m_game.Web.Count("SetTournamentDefenseTeam")));
    }

    [Fact]
    public void A_defence_team_whose_answer_got_lost_is_stored_even_if_the_player_gives_up_waiting()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("PvPTournamentsUI/m_defenseButton", "PvPTournamentsDefenseFormationUI/m_editTeamButtonRoots");
        m_game.Web.LoseAnswers("SetTournamentDefenseTeam", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        m_game.Click("DefenseTeamUI/m_saveDefense");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);

        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is HomePhase && ServiceManager.Instance.IsIdle);

        m_game.AssertInStep();
    }

    [Fact]
    public void Any_change_of_the_hosts_closes_the_fight_card_and_the_leagues_stay_until_their_own_host_has_gone()
    {
        TournamentShot.Open(m_game);
        m_game.Click("ownLeague/m_fightButton", "opponent1/m_fightButton", "PvPTournamentsAttackFormationUI/edit1");
        m_game.Advance(TimeSpan.FromHours(40));
        m_game.RunUntil(() => Tournaments.GetHostInPhase(TournamentHostPhase.Preview) is not null, atMost: 61);
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<PvPTournamentsOpponentSelectionUI>() || UIManager.Instance.IsOpen<PvPTournamentsAttackFormationUI>());
        Assert.False(UIManager.Instance.IsOpen<CharacterSelectionUI>() || UIManager.Instance.IsOpen<MessageBox>());

        m_game.Advance(TimeSpan.FromHours(8));
        m_game.RunUntil(() => Tournaments.TournamentStatus!.FindHost(sm_heron)?.CurrentPhase == TournamentHostPhase.Summary);
        m_game.Rest();
        m_game.Click("MessageBox/confirm");
        Assert.True(UIManager.Instance.IsOpen<PvPTournamentsUI>());
        Assert.DoesNotContain(Scene.All<PvPTournamentsDivisionEntry>(), entry => entry.Owner.GetBelow<ButtonObjects>() is { Interactable: true });
    }

    [Fact]
    public void The_fight_card_of_last_season_closes_even_if_the_same_host_is_open_again()
    {
        TournamentShot.Open(m_game);
        m_game.Click("ownLeague/m_fightButton", "opponent1/m_fightButton");

        m_game.Advance(TimeSpan.FromDays(15));
        m_game.RunUntil(() => Tournaments.GetRequestedOpponents(sm_heron) is null, atMost: 61);
        m_game.Rest();

        Assert.False(UIManager.Instance.IsOpen<PvPTournamentsOpponentSelectionUI>() || UIManager.Instance.IsOpen<PvPTournamentsAttackFormationUI>());
        m_game.Click("ownLeague/m_fightButton");
        Assert.Equal(6, Scene.All<PvpTournamentOpponentSelectEntry>().Count);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_rewards_of_a_new_league_do_not_claim_that_the_tournament_is_over()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Arrange(call =>
        {
            var (player, host) = TournamentPlayer.Enter(call, sm_heron);
            player.AddTrophies(player.PlaceAt(host)!, 120);
        });
        PvPTournamentsUI.OpenUI(sm_heron, openFightCard: false);
        m_game.Rest();

        Assert.Equal(("A new league", "Copper Lamp"), (TextOf("RewardsUI/m_title"), TextOf("RewardsUI/m_leagueText")));
    }

    [Fact]
    public void A_fight_in_the_record_names_the_opponent()
    {
        TournamentShot.Open(m_game);
        m_game.Click("PvPTournamentsUI/m_recordButton");
        var record = UiDriver.Find<SceneObject>("PvPTournamentRecordEntry/recap").GetAbove<PvPTournamentRecordEntry>()!.Owner;

        m_game.Click("PvPTournamentRecordEntry/recap");

        Assert.Equal(record.All<Label>().Single(label => label.Owner.Name == "m_playerNameText").Text, TextOf("PvPTournamentRecapUI/m_playerNameText"));
    }

    [Fact]
    public void A_player_who_wants_a_fight_card_as_the_host_closes_is_told_once()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Service.Clock.Advance(TimeSpan.FromDays(2)); // the game doesn't know that yet
        m_game.Click("ownLeague/m_fightButton");
        m_game.RunUntil(() => Tournaments.TournamentStatus!.FindHost(sm_heron)?.CurrentPhase != TournamentHostPhase.Available, atMost: 61);
        m_game.Rest();
        Assert.Single(Scene.All<MessageBox>(), box => box.IsLive);
    }

    [Fact]
    public void A_player_who_wants_to_fight_as_the_host_closes_has_time_to_read_the_message()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("ownLeague/m_fightButton", "opponent1/m_fightButton");
        m_game.Service.Clock.Advance(TimeSpan.FromDays(2));
        var hosts = Tournaments.TournamentStatus!.ActiveHosts!;
        hosts[hosts.FindIndex(host => host.HostTID == sm_heron)] = new(sm_heron, TournamentHostPhase.Available, m_game.Session.UtcNow);
        UiDriver.Click("PvPTournamentsAttackFormationUI/fight");
        Assert.True(UIManager.Instance.IsOpen<MessageBox>());
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<PvPTournamentsAttackFormationUI>());
        m_game.Rest();
        Assert.Single(Scene.All<MessageBox>(), box => box.IsLive);
    }

    [Fact]
    public void The_summoning_for_the_faction_of_the_host_shows_its_remaining_time()
    {
        TournamentShot.Open(m_game);
        PvPTournamentActivityTemplate.Of(sm_heron)!.OpenSummoning();
        m_game.Rest();
        Assert.Matches("^[1-3] d .* left$", Labels.TextOf("SummoningUI/to-reedborn/m_timeRemainingText"));
    }

    [Fact]
    public void A_host_who_is_only_announced_shows_its_rules()
    {
        TournamentShot.Open(m_game);
        var next = PvPTournamentActivityTemplate.Of(TestContent.Id("tournaments/hosts/mistress-oven"))!;
        m_game.Advance(TimeSpan.FromHours(40));
        m_game.RunUntil(() => next.GetNextStartTime(m_game.Session.UtcNow) > m_game.Session.UtcNow);
        m_game.Rest();

        next.OnLockedEntryClicked();
        m_game.Rest();
        Assert.Equal(3, Scene.All<RuneSetInfoEntry>().Count(entry => entry.IsLive));
        Assert.Single(UiDriver.Look().Texts("PvPTournamentRuneSetInfoUI"), "Needs 2 of the Kilnfolk in a team.");
        m_game.Click("PvPTournamentRuneSetInfoUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<PvPTournamentRuneSetInfoUI>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Earned_rewards_wait_until_the_player_comes_home_or_is_loaded_again(bool isLoaded)
    {
        TournamentShot.Open(m_game);
        m_game.Enter(new HomePhase());
        m_game.Advance(TimeSpan.FromDays(4));
        m_game.RunUntil(() => Tournaments.HasRewardsForAutoCollection);
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<RewardsUI>());

        if (isLoaded)
            SaveDataManager.Instance.LoadAll();
        else
            m_game.Enter(new HomePhase());
        m_game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());
        m_game.Rest();
        Assert.False(Tournaments.CompletionRewardsAvailable);
        m_game.AssertInStep();
    }

    [Fact]
    public void Rewards_that_are_earned_while_another_page_greets_the_player_follow_it()
    {
        TournamentShot.Open(m_game);
        m_game.Arrange(call => call.Session.UserSaveData.VipProgression.SetLevel(1));
        m_game.Enter(new HomePhase());
        Assert.True(UIManager.Instance.IsOpen<VipUI>());
        m_game.Advance(TimeSpan.FromDays(4));
        m_game.RunUntil(() => Tournaments.HasRewardsForAutoCollection);

        m_game.Click("VipUI/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());
    }

    [Theory]
    [InlineData(4)]
    [InlineData(15)] // the host is back, and everybody starts from zero
    public void The_rewards_of_a_host_are_listed_under_the_league_in_which_they_were_won(int days)
    {
        TournamentShot.Open(m_game);
        m_game.Enter(new HomePhase());
        m_game.Advance(TimeSpan.FromDays(days));
        m_game.RunUntil(() => Tournaments.HasRewardsForAutoCollection);
        m_game.Enter(new HomePhase());
        m_game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());

        var league = m_game.Session.Loader.Require<TournamentLeagueTemplate>(TestContent.Id("tournaments/leagues/silver-thread"));
        Assert.Same(DisplayDataUtils.GetIcon(league.SpriteTID), UiDriver.Find<Image>("RewardsUI/m_leagueIcon").Sprite);
    }

    [Fact]
    public void Leagues_whose_first_time_rewards_were_paid_do_not_promise_them_again_after_a_relegation()
    {
        TournamentShot.Open(m_game);
        m_game.Arrange(call =>
        {
            var (player, host) = TournamentPlayer.Enter(call, sm_heron);
            player.AddTrophies(player.PlaceAt(host)!, -640);
        });
        PvPTournamentsUI.OpenUI(sm_heron, openFightCard: false);
        m_game.Rest();

        List<string> paid = ["silver-thread", "brass-bell", "brass-lock", "copper-lamp"];
        Assert.Equal(paid.Select(league => TestContent.Id($"tournaments/leagues/{league}")), Scene.All<PvPTournamentsDivisionEntry>()
            .Where(entry => UnitTestHelpers.GetVariable<DisplayInfoListVisual>(entry, "m_firstTimeRewardsVisual").Entries is [var first, ..]
                && UnitTestHelpers.GetVariable<SceneObject>(first, "m_collectedAnchor").IsActive)
            .OrderByDescending(entry => entry.LeagueInfo!.TrophyMin).Select(entry => entry.LeagueInfo!.LeagueTemplate.TID));
    }

    [Fact]
    public void A_player_outside_the_top_ranks_sees_their_own_rank_on_both_leaderboards()
    {
        new TournamentCrowdShot().Show(m_game);
        var place = 0;
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var boards = new TournamentBoards(call.Transaction);
            place = boards.RankSeason(boards.Season).FindIndex(standing => standing.PlayerID == call.PlayerID) + 1;
        });
        Assert.True(place > 51);

        m_game.Click("PvPTournamentsUI/season");
        Assert.Equal($"{place}", TextOf("PvPTournamentsGlobalLeaderboardUI/m_playerEntry/m_positionText"));
        m_game.Click("PvPTournamentsGlobalLeaderboardUI/host");
        var rows = UnitTestHelpers.GetVariable<CullToRect>(UIManager.Instance.GetUI<PvPTournamentsLegendsLeaderboardUI>()!, "m_entryCullToRect");
        Assert.True(rows.GetCullNode<PvPTournamentPlayerEntryCullNodeData>(50)!.Position > 51);
    }

    [Fact]
    public void A_player_without_trophies_is_told_how_to_get_onto_the_leaderboard_of_the_season()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("PvPTournamentsUI/season");
        Assert.Equal("Your first trophies bring you a place here.", TextOf("PvPTournamentsGlobalLeaderboardUI/m_noPlaceText"));
    }

    [Fact]
    public void The_players_of_a_league_are_numbered_by_their_trophies()
    {
        new TournamentPlayersShot().Show(m_game);
        var rows = Scene.All<PvPTournamentPlayerEntry>()
            .FindAll(row => row.IsLive && row.Owner.GetAbove<PvPTournamentsLeaguePlayersUI>() is not null).OrderBy(row => row.Position).ToList();
        Assert.Contains(rows, row => row.PlayerID == MORVUserManager.LocalPlayerHandleID);
        Assert.Equal(Enumerable.Range(1, rows.Count), rows.Select(row => row.Position));
        Assert.Equal(rows.OrderByDescending(row => row.Score), rows);

        // All trophies are from this host, so there is no breakdown.
        Assert.Null(UiDriver.Look().Control("PvPTournamentsLeaguePlayersUI/m_breakdownButton"));
    }

    [Fact]
    public void A_league_says_so_if_it_has_no_players_to_list()
    {
        const string NOBODY = "Nobody from your guild stands here.";
        new TournamentPlayersShot().Show(m_game);
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Text == NOBODY);

        m_game.Press(Key.Back);
        Scene.All<PvPTournamentsDivisionEntry>().Where(row => !row.LeagueInfo!.IsLegend).MaxBy(row => row.LeagueInfo!.TrophyMin)!.OnLeaguePlayersButtonClicked();
        m_game.Rest();
        Assert.Contains(UiDriver.Look(), sight => sight.Text == NOBODY);
    }

    [Fact]
    public void The_teams_of_another_player_are_shown_under_their_league_with_the_power_from_the_leaderboard()
    {
        new TournamentCrowdShot().Show(m_game);
        m_game.Click("PvPTournamentsUI/season");
        var best = Scene.All<PvPTournamentPlayerEntry>().Single(row => row.IsLive && row.Position == 1);
        var power = best.TeamPower;
        best.OnTeamsButtonClicked();
        m_game.Rest();

        var shown = UiDriver.Find<PvPTournamentPlayerEntry>("OtherPlayerDefenseUI/m_playerEntry");
        Assert.True(shown.LeagueInfo!.TrophyMin <= shown.Score && shown.LeagueInfo.TrophyMin > 0);
        Assert.Equal((power, shown.LeagueInfo.TeamCount * 5), (shown.CombatTeam!.GetTeamPower(m_game.Session), shown.TeamDisplay!.GetTeam().Count));
    }

    [Fact]
    public void The_fight_card_opens_the_defence_team_stored_with_an_opponent()
    {
        TournamentShot.Open(m_game);
        m_game.Click("ownLeague/m_fightButton");
        var opponent = Tournaments.GetOpponent(sm_heron, 5)!;
        Scene.All<PvpTournamentOpponentSelectEntry>().Single(ticket => ticket.Owner.Name == "opponent6").Owner.GetBelow<PvPTournamentPlayerEntry>()!
            .OnTeamsButtonClicked();
        m_game.Rest();
        Assert.Same(opponent.Team, UiDriver.Find<PvPTournamentPlayerEntry>("OtherPlayerDefenseUI/m_playerEntry").CombatTeam);
    }

    [Fact]
    public void Three_teams_have_texts_of_the_same_size_even_if_the_last_fight_was_between_single_teams()
    {
        TournamentShot.Open(m_game, trophies: 0);
        m_game.Click("ownLeague/m_fightButton", "opponent1/m_fightButton");
        var player = UiDriver.Find<PvPTournamentPlayerEntry>("PvPTournamentsAttackFormationUI/m_playerEntry");
        var panel = player.Owner.GetBelow<PvPTournamentTeamDisplayPanel>()!;
        panel.Initialize(player.CombatTeam, allowedTeamCount: 3);

        var texts = panel.Owner.All<Label>();
        Assert.Single(texts.Where(text => text.Text.EndsWith(" team", StringComparison.Ordinal)).Select(text => text.FontSize).Distinct());
        Assert.Single(texts.Where(text => text.Text == "Free place").Select(text => text.MaxFontSize).Distinct());
    }

    [Fact]
    public void The_leaderboard_of_the_top_players_leads_a_beginner_to_the_one_defence_team_of_their_own_league()
    {
        TournamentShot.Open(m_game, trophies: 20);
        Scene.All<PvPTournamentsDivisionEntry>().Single(entry => entry.LeagueInfo!.IsLegend)
            .Owner.All<CoreButton>().Single(button => button.Owner.Name == "m_legendPlayersButton").Click();
        m_game.Rest();
        m_game.Click("PvPTournamentsLegendsLeaderboardUI/OwnBoardRow/teams");

        Assert.Equal("20", TextOf("PvPTournamentsDefenseFormationUI/m_scoreText"));
        Assert.Single(UiDriver.Look(), sight => sight.Is("PvPTournamentsDefenseFormationUI/m_editTeamButtonRoots"));
        m_game.Click("PvPTournamentsDefenseFormationUI/m_back");
        Assert.True(UIManager.Instance.IsOpen<PvPTournamentsLegendsLeaderboardUI>());
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)] // two empty teams stay as they are
    public void The_defence_teams_at_a_closed_host_can_only_be_reordered(bool hasSecondTeam, int expectedSaves)
    {
        TournamentShot.Open(m_game);
        SendDefendersHome(hasSecondTeam);
        m_game.Advance(TimeSpan.FromDays(2));
        m_game.RunUntil(() => Tournaments.TournamentStatus!.FindHost(sm_heron)?.CurrentPhase == TournamentHostPhase.Summary);
        m_game.Rest();
        m_game.Click("MessageBox/confirm");

        PvPTournamentsDefenseFormationUI.OpenUI(UIManager.Instance.GetUI<PvPTournamentsUI>()!.CurrentLeagueInfo!);
        m_game.Rest();
        Assert.Null(UiDriver.Look().Control("PvPTournamentsDefenseFormationUI/m_editTeamButtonRoots"));
        UiDriver.Drag("m_team0Handle", new(0, -240));
        m_game.Rest();
        Assert.Equal((expectedSaves, false), (m_game.Web.Count("SetTournamentDefenseTeam"), UIManager.Instance.IsOpen<MessageBox>()));
    }

    [Fact]
    public void A_click_on_a_hero_in_a_team_opens_the_sheet()
    {
        TournamentShot.Open(m_game);
        m_game.Click("PvPTournamentsUI/m_defenseButton", "PvPTournamentsDefenseFormationUI/sir-bristlecomb");
        Assert.True(UIManager.Instance.IsOpen<InCombatCharacterInspectorUI>());
    }

    [Fact]
    public void A_combat_record_that_has_not_been_loaded_yet_is_not_shown_as_empty()
    {
        TournamentShot.Open(m_game);
        m_game.Service.Arrange(LoginIDs.CID, call => call.Database.Delete<TournamentRecordsRow>(call.PlayerID));
        m_game.Web.LoseAnswers("GetTournamentCombatRecords", 1);
        UiDriver.Click("PvPTournamentsUI/m_recordButton");
        m_game.RunUntil(UIManager.Instance.IsOpen<PvPTournamentRecordUI>);
        var nobodyCame = UiDriver.Find<SceneObject>("PvPTournamentRecordUI/m_emptyAnchor");
        Assert.False(nobodyCame.IsActive);
        m_game.RunUntil(() => nobodyCame.IsActive);
    }

    [Fact]
    public void The_back_key_closes_the_list_of_players_before_the_tournament()
    {
        new TournamentFacesShot().Show(m_game);
        Assert.True(UiDriver.Find<PvPTournamentAvatarListPanel>("PvPTournamentsUI/m_avatarList").IsLive);

        m_game.Press(Key.Back);
        Assert.False(UiDriver.Find<PvPTournamentAvatarListPanel>("PvPTournamentsUI/m_avatarList").IsLive);
        Assert.True(UIManager.Instance.IsOpen<PvPTournamentsUI>());

        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<PvPTournamentsUI>());
    }

    /// <param name="score">The player's trophies. Those of others in the same league follow.</param>
    /// <param name="place">The player's position on the track, from 0 to 1.</param>
    [Theory]
    [InlineData(200, 399, 300, new long[] { }, 100 / 199f)]
    [InlineData(0, 99, 30, new long[] { 10 }, 0.2f)] // the lowest league's track begins at its last player, and covers at least 100 trophies
    [InlineData(1000, PvPTournamentLeagueInfo.OPEN_END, 1050, new long[] { 1000, 1400 }, 0.125f)] // the track of a league without an upper limit ends at its first player
    [InlineData(1000, PvPTournamentLeagueInfo.OPEN_END, 1020, new long[] { 1000 }, 0.2f)]
    [InlineData(1000, PvPTournamentLeagueInfo.OPEN_END, 1000, new long[] { }, 0)]
    [InlineData(200, 200, 200, new long[] { }, 0)]
    public void Players_are_placed_on_the_track_by_their_trophies(long min, long max, long score, long[] others, float place)
    {
        var (first, span) = PvPTournamentsDivisionEntry.GetTrack(min, ref max, [score, .. others]);
        Assert.Equal(place, Math.Clamp((score - first) / (float)span, 0, 1), 3);
    }

    /// <param name="butSecondTeam">Leaves one hero in the second team.</param>
    private void SendDefendersHome(bool butSecondTeam = false) => m_game.Arrange(call =>
    {
        List<string> defense = [.. Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, 15)];
        if (butSecondTeam)
            defense[5] = call.Session.Combatants.First(hero => hero is { m_unlocked: true, IsMercenary: false }).InventoryID;
        call.Changes.Apply(new TeamsModifications { NewTournamentDefenseTeams = new() { [sm_heron] = defense } });
    });
}
