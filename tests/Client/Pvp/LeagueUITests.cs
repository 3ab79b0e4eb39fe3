using Newtonsoft.Json.Linq;

namespace MORV.Tests;

public sealed class LeagueUITests : IDisposable
{
    private const string TOKEN = "ZL-MORV2-BASIC-92";

    private static readonly DateTime sm_monday = new(2030, 1, 7, 0, 0, 0, DateTimeKind.Utc);

    private readonly GameRig m_game = new();
    private readonly Traveller m_player;

    public LeagueUITests() => m_player = new Traveller(m_game, boardsDone: 4);

    /// <summary>What the player clicks to begin the first fight, for which no team has been chosen yet.</summary>
    private static IEnumerable<string> Challenge =>
    [
        "opponent1/m_fight",
        .. new[] { "maud-lanternhand", "pip-cinderbrush", "sir-bristlecomb", "sel-threewater", "ysk-of-the-long-grass" }.Index()
            .SelectMany(hero => new[] { $"CharacterSelectionUI/rail/{hero.Item}", $"CharacterSelectionUI/place-{hero.Index}" }),
        "CharacterSelectionUI/m_fight",
    ];

    private PvPSaveData Pvp => m_game.Session.PvPSaveData;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_challenge_leads_through_the_fight_back_to_the_league_with_new_opponents()
    {
        OpenLeague();
        List<string> first = [.. Pvp.RequestedOpponents.Select(opponent => opponent.PlayerID)];
        Assert.Equal("1,000", TextOf("PvPUI/m_rankPointsText"));

        m_game.Click([.. Challenge]);
        m_player.PlayUntil<CombatSummaryUI>();
        Assert.Equal(1009, Pvp.RankPoints);
        m_game.Click("CombatSummaryUI/m_back");
        m_game.App.Run(2);
        Assert.Matches(@"1,009\n.*\+9", TextOf("PvPEloEntry/m_positiveChangeText"));
        Assert.Equal("League points", TextOf("LabeledCard/m_labelText"));
        m_game.Click("RewardsUI/m_back");

        Assert.True(UIManager.Instance.IsOpen<PvPUI>());
        Assert.Equal("1,009", TextOf("PvPUI/m_rankPointsText"));
        Assert.Empty(first.Intersect(Pvp.RequestedOpponents.Select(opponent => opponent.PlayerID)));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_portraits_of_an_opponents_heroes_show_their_stars()
    {
        OpenLeague();
        var portraits = UiDriver.Find<TeamDisplay>("opponent1/m_teamDisplay").Owner.All<CharacterEntry>();
        Assert.NotEmpty(portraits);
        Assert.All(portraits, hero => Assert.Equal(
            $"{hero.InitData!.Combatant!.ProgressState!.GetProgressDisplay(ProgressionType.HeroRank)}", hero.Owner.GetBelow<Label>()?.Text));
    }

    [Fact]
    public void The_shop_opens_at_the_store_of_the_league()
    {
        OpenLeague();
        m_game.Click("PvPUI/store");
        Assert.Equal(TestContent.Id("shop/stores/league"), UIManager.Instance.GetUI<ShopUI>()?.ActiveStore?.TID);
        Assert.False(UIManager.Instance.IsOpen<PvPUI>());
    }

    [Fact]
    public void A_challenge_that_was_rejected_twice_can_be_sent_again()
    {
        OpenLeague();
        var refusal = SerializerBridge.ToJson(new AttackPvPOpponentResponseMessage { ErrorCode = PvPErrorCode.SaveDataError });
        m_game.Web.Answer("AttackPvPOpponent", new JObject { ["status"] = 0, ["statusMessage"] = "", ["result"] = refusal }.ToString());
        m_game.Click([.. Challenge, "MessageBox/confirm", "CharacterSelectionUI/m_fight", "MessageBox/confirm"]);
        m_game.Web.Answer("AttackPvPOpponent", null);
        UiDriver.Click("CharacterSelectionUI/m_fight");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase);
    }

    [Fact]
    public void Further_clicks_after_a_free_refresh_of_the_opponents_pay_no_token()
    {
        OpenLeague();
        m_game.Advance(TimeSpan.FromMinutes(20));
        m_game.App.Run(2);
        var tokens = m_game.Session.GetBalance(TOKEN);
        Assert.NotEqual(0, tokens);
        var button = UiDriver.Find<CoreButton>("PvPUI/m_refresh/m_interactableAnchor");
        UiDriver.Click("PvPUI/m_refresh");
        for (var i = 0; i < 6; i++)
        {
            m_game.App.Run(1);
            UiDriver.ClickAgain();
        }
        Assert.Equal(tokens, m_game.Session.GetBalance(TOKEN));
        Assert.True(button.IsBusy);

        // A player who has had time to look can pay.
        m_game.App.Run(1.8f);
        Assert.False(button.IsBusy);
        UiDriver.ClickAgain();
        m_game.RunUntil(() => m_game.Session.GetBalance(TOKEN) < tokens);
    }

    [Fact]
    public void New_opponents_can_be_challenged_at_once()
    {
        OpenLeague();
        var power = TextOf("opponent1/m_teamPowerText");

        UiDriver.Click("PvPUI/m_refresh");
        m_game.Settle();

        Assert.NotEqual(power, TextOf("opponent1/m_teamPowerText"));
        Assert.All(["opponent1", "opponent2", "opponent3"], poster => Assert.Equal(
            UiDriver.Find<SceneObject>($"{poster}/m_playerNameText").IsActive, UiDriver.Find<Image>($"{poster}/m_leader/m_icon").Enabled));
        Assert.NotNull(UiDriver.Look().Control("opponent1/m_fight"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_restart_the_title_offers_the_fight_again(bool goesOn)
    {
        OpenLeague();
        m_game.Click([.. Challenge]);
        Assert.True(Pvp.HasAttackInProgress);
        m_game.RestartFromTitle(goesOn);

        if (goesOn)
        {
            m_player.PlayUntil<CombatSummaryUI>();
            Assert.Equal(1009, Pvp.RankPoints);
        }
        else
        {
            Assert.True(UIManager.Instance.IsOpen<CombatSummaryUI>());
            m_game.Click("CombatSummaryUI/m_back");
            Assert.Equal(986, Pvp.RankPoints);
        }
        m_game.AssertInStep();
    }

    [Fact]
    public void A_fight_whose_season_ended_while_the_title_asked_is_over()
    {
        OpenLeague();
        m_game.Click([.. Challenge]);
        m_game.Restart();
        m_game.Enter(new LobbyPhase());
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        Pvp.SeasonID = "the next";

        m_game.Click("MessageBox/confirm");
        m_game.App.Run(1);

        Assert.IsNotType<CombatPhase>(GameManager.Instance.CurrentGamePhase);
    }

    [Theory]
    [InlineData("confirm", "confirm")]
    [InlineData("cancel")]
    public void A_player_who_answers_the_title_while_the_scores_are_counted_can_play_in_the_new_season(params string[] answers)
    {
        OpenLeague();
        GoTo(sm_monday.AddMinutes(-8));
        m_game.Click([.. Challenge]);
        m_game.Restart();
        m_game.Enter(new LobbyPhase());
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        GoTo(sm_monday.AddMinutes(-4));

        m_game.Click([.. answers.Select(answer => $"MessageBox/{answer}")]);
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is HomePhase);
        GoTo(sm_monday.AddMinutes(3));

        m_game.RunUntil(() => !PvPManager.Instance.IsSeasonUpdateInProgress, atMost: 130);
    }

    [Fact]
    public void Going_back_does_not_give_up_a_fight()
    {
        OpenLeague();
        m_game.Click([.. Challenge]);
        m_game.Restart();
        m_game.Enter(new LobbyPhase());
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);

        UiDriver.Press(Key.Back);
        m_game.App.Run(1);

        Assert.True(Pvp.HasAttackInProgress);
    }

    [Fact]
    public void When_the_season_ends_the_league_closes_and_the_hub_shows_its_rewards()
    {
        OpenLeague();
        m_game.Arrange(call =>
        {
            var player = LeaguePlayer.Enter(call);
            player.Place.Fights = 1;
            player.Place.Points = 2000;
            call.Database.Update(player.Place);
        });
        HomePhase.GoToDestination(HomePhase.Destination.PvP);
        m_game.Rest();

        GoTo(sm_monday.AddMinutes(-2));
        m_game.App.Run(1.1f);
        Assert.All(["opponent2/m_fight", "PvPUI/m_refresh"], button => Assert.Null(UiDriver.Look().Control(button)));
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<PvPUI>(), atMost: 70);
        m_game.Click("HomeUI/letters");
        GoTo(sm_monday.AddMinutes(1));
        m_game.RunUntil(() => Pvp.SeasonCompleteInfo is not null, atMost: 70);
        UiDriver.Press(Key.Back);
        m_game.RunUntil(UIManager.Instance.IsOpen<RewardsUI>);

        Assert.Equal("Table", TextOf("RewardsUI/m_leagueText"));
        m_game.Click("RewardsUI/m_back", "RewardsUI/m_back");
        OpenLeague();
        Assert.Equal("Table", TextOf("PvPUI/m_leagueNameText"));
        m_game.AssertInStep();
    }

    [Fact]
    public void Season_rewards_that_do_not_arrive_hold_up_neither_the_hub_nor_the_next_pop_up()
    {
        m_game.Arrange(call => call.Session.PvPSaveData.SeasonCompleteInfo =
            new(TestContent.Id("leagues/chair"), TestContent.Id("leagues/table"), call.UtcNow.AddDays(7).ToUnixSeconds()));
        m_game.Web.LoseAnswers("CollectSeasonCompleteRewards", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        List<string> shown = [];

        m_game.Enter(new HomePhase());
        HomeUI.QueueOrOpenPopUp(() => shown.Add("next"));
        while (UIManager.Instance.IsOpen<MessageBox>())
            m_game.Press(Key.Enter);
        m_game.Click("HomeUI/heroes", "CharacterLibraryUI/m_back");

        Assert.Equal(["next"], shown);
    }

    [Fact]
    public void The_hub_counts_down_to_the_end_of_the_new_season_once_the_old_one_is_over()
    {
        OpenLeague();
        m_game.Enter(new HomePhase());
        GoTo(sm_monday.AddMinutes(-2));
        m_game.Rest();
        GoTo(sm_monday.AddMinutes(2));
        Assert.Equal("The scores are being counted", WhyClosed());
        m_game.RunUntil(() => !PvPManager.Instance.IsSeasonUpdateInProgress, atMost: 130);

        Assert.StartsWith("6", TextOf("m_league/m_timeRemainingText"));
        Assert.Null(WhyClosed());

        string? WhyClosed() => OnScreen.Of<IFindUILocation>(m_game.Session.PvPSettings)!
            .GetFindUICantGoToLocationMessage(null, FindLocationTypes.PvP)?.Text;
    }

    [Fact]
    public void A_player_whose_clock_was_ahead_does_not_have_to_wait_for_a_season_that_they_have_already_seen()
    {
        GoTo(sm_monday.AddMinutes(1));
        LeagueShot.Open(m_game);
        GoTo(sm_monday.AddMinutes(-1));
        m_game.Restart();
        m_game.Enter(new HomePhase());
        m_game.RunUntil(() => !PvPManager.Instance.IsSeasonUpdateInProgress, atMost: 130);
    }

    [Fact]
    public void When_the_season_ends_the_ranking_closes_without_a_message_and_the_list_above_it_stays_open()
    {
        LeagueShot.Open(m_game);
        m_game.Click("PvPUI/m_leaderboardButton", "PvPLeaderboardUI/leagues");
        GoTo(sm_monday.AddMinutes(-2));
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<PvPLeaderboardUI>(), atMost: 70);
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<PvPUI>() || UIManager.Instance.IsOpen<MessageBox>());
        m_game.Click("PvPLeaguesUI/m_back", "HomeUI/letters");
    }

    [Fact]
    public void A_player_who_chooses_a_team_while_the_season_ends_is_told_so_by_the_fight_button()
    {
        OpenLeague();
        GoTo(sm_monday.AddMinutes(-7));
        m_game.Click([.. Challenge.SkipLast(1)]);
        GoTo(sm_monday.AddMinutes(-4));
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<PvPUI>(), atMost: 70);
        m_game.Rest();

        m_game.Click("CharacterSelectionUI/m_fight");
        Assert.Equal("The scores are being counted", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm", "HomeUI/letters");
    }

    [Fact]
    public void After_a_challenge_that_came_too_late_for_the_season_the_fight_button_still_says_so()
    {
        OpenLeague();
        var refusal = SerializerBridge.ToJson(new AttackPvPOpponentResponseMessage { ErrorCode = PvPErrorCode.SeasonUpdateInProgress });
        m_game.Web.Answer("AttackPvPOpponent", new JObject { ["status"] = 0, ["statusMessage"] = "", ["result"] = refusal }.ToString());

        m_game.Click([.. Challenge, "MessageBox/confirm", "CharacterSelectionUI/m_fight", "MessageBox/confirm", "HomeUI/letters"]);
    }

    /// <summary>The computer was asleep, so the game has missed the end of the season.</summary>
    [Fact]
    public void A_player_who_was_removed_from_the_leagues_while_their_screen_was_open_gets_new_opponents()
    {
        OpenLeague();
        GoTo(sm_monday.AddDays(98).AddMinutes(1));
        m_game.RunUntil(() => !PvPManager.Instance.IsSeasonUpdateInProgress, atMost: 130);
        m_game.Rest();

        Assert.NotNull(UiDriver.Look().Control("opponent3/m_fight"));
    }

    [Fact]
    public void The_countdown_ends_with_the_last_fight_and_the_hub_then_waits_for_the_next_season()
    {
        OpenLeague();
        m_game.Press(Key.Back);
        GoTo(sm_monday.AddMinutes(-6));
        OpenLeague();
        Assert.Matches("(1:00|0:5.)$", TextOf("PvPUI/m_seasonTimer/m_timeRemainingText"));

        m_game.Press(Key.Back);
        GoTo(sm_monday.AddMinutes(-4));
        m_game.RunUntil(() => Note() == "The scores are being counted", atMost: 70);
        GoTo(sm_monday.AddMinutes(1));
        m_game.RunUntil(() => Note() == "6 d 23 h left", atMost: 70);

        static string Note() => TextOf("ActivityNotes/m_league/m_timeRemainingText");
    }

    [Fact]
    public void A_fight_of_the_last_season_can_no_longer_be_started()
    {
        OpenLeague();
        GoTo(sm_monday.AddMinutes(-7));
        m_game.Click("opponent1/m_fight");
        Assert.True(UIManager.Instance.IsOpen<CharacterSelectionUI>());

        GoTo(sm_monday.AddMinutes(5));
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<CharacterSelectionUI>(), atMost: 70);
        m_game.Rest();
        Assert.Equal("A new week has begun", TextOf("MessageBox/m_titleText"));
    }

    /// <summary>The game learns which season it is only with a new player's first fight, or with the polls around the change of seasons.</summary>
    [Theory]
    [InlineData(-9, true)]
    [InlineData(5, false)]
    public void A_new_player_can_go_on_choosing_a_team_until_the_season_has_ended(int minutes, bool expected)
    {
        m_game.App.Run(2); // the poll at the start comes before the player joins
        OpenLeague();
        m_game.Click("opponent1/m_fight");
        Assert.Null(Pvp.SeasonID);

        GoTo(sm_monday.AddMinutes(minutes));
        m_game.RunUntil(() => Pvp.SeasonID is not null, atMost: 70);
        m_game.Rest();

        Assert.Equal((expected, !expected), (UIManager.Instance.IsOpen<CharacterSelectionUI>(), UIManager.Instance.IsOpen<MessageBox>()));
    }

    [Fact]
    public void The_ranking_draws_a_line_where_a_league_ends()
    {
        LeagueShot.Open(m_game);
        m_game.Click("PvPUI/m_leaderboardButton");

        var rows = UiDriver.Find<CullToRect>("PvPLeaderboardUI/m_entryCullToRect").Owner.Children.ToList();

        Assert.Equal((10, 41), (rows.FindIndex(row => row.Name == "m_leagueUpIndicator"), rows.FindIndex(row => row.Name == "m_leagueDownIndicator")));
    }

    [Fact]
    public void The_ranking_always_opens_with_the_best_players()
    {
        LeagueShot.Open(m_game, points: 0);
        for (var visit = 0; visit < 2; visit++)
        {
            m_game.Click("PvPUI/m_leaderboardButton");
            var list = UiDriver.Find<CullToRect>("PvPLeaderboardUI/m_entryCullToRect").Owner.GetAbove<ScrollView>()!;
            Assert.Equal(1, list.Position.Y, 0.001f);
            list.Position = default;
            m_game.Press(Key.Back);
        }
    }

    /// <summary>The service sends the teams of a ranking without their gear.</summary>
    [Fact]
    public void The_ranking_shows_power_and_skills_only_for_the_heroes_of_the_player()
    {
        const string SHEET = "InCombatCharacterInspectorUI";
        LeagueShot.Open(m_game);
        m_game.Click("PvPUI/m_leaderboardButton", "OwnLeaderboardEntry/maud-lanternhand");
        var maud = m_game.Session.Hero("maud-lanternhand").CalculatePowerRating(m_game.Session, m_game.Session.ItemSaveDatas).Power;
        Assert.Equal($"{maud:N0}", TextOf($"{SHEET}/m_powerRatingText"));

        m_game.Click($"{SHEET}/m_back");
        m_game.Click("LeaderboardEntry/m_teamWaveAnchors");
        Assert.False(UiDriver.Find<SceneObject>($"{SHEET}/m_powerEntry").IsActive);
        Assert.Equal(0, UiDriver.Find<EntryListElement>($"{SHEET}/m_skillAnchor").EntryCount);
    }

    [Theory]
    [InlineData(-11, false)]
    [InlineData(-9, true)]
    [InlineData(-4, true)]
    [InlineData(59, true)]
    public void The_service_is_polled_only_around_the_change_of_seasons(int minutes, bool isAsked)
    {
        GoTo(sm_monday.AddMinutes(minutes));

        Assert.Equal(isAsked, PvPManager.Instance.ShouldCheckForSeasonUpdate());
    }

    private void OpenLeague()
    {
        HomePhase.GoToDestination(HomePhase.Destination.PvP);
        m_game.Rest();
    }

    private void GoTo(DateTime time) => m_game.Advance(time - m_game.Service.Clock.UtcNow);
}
