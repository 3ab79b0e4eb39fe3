using Newtonsoft.Json.Linq;

namespace MORV.Tests;

public sealed class TowerUITests : IDisposable
{
    private const string TOWER = "HomeUI/m_tower/m_button", CLIMB = "section1/m_goButton", CONFIRM = "EnterTowerConfirmation/confirm";
    private const string SWEEP_LOCKED = "TowerCharacterSelectionUI/m_autoWinButtonLocked";

    private readonly GameRig m_game = new();
    private readonly Traveller m_player;

    public TowerUITests() => m_player = new Traveller(m_game, boardsDone: 6).OnFriday();

    private GameSession Session => m_game.Session;
    private TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_tower_section_can_be_played_and_pays_its_gift_once_and_leads_to_the_next_and_can_then_be_swept()
    {
        m_game.Click(TOWER);
        Assert.Null(UiDriver.Look().Control("section2/m_goButton"));
        m_game.Click("section1/m_autoWinButton");
        Assert.StartsWith("First climb this section once", TextOf("MessageBox/m_messageText"));
        m_game.Press(Key.Enter);
        m_game.Click(CLIMB, "EnterTowerConfirmation/m_dontShowAgainToggle", CONFIRM);
        var mostOnSheet = 0;
        Session.OnAnswerApplied += _ => mostOnSheet = Math.Max(mostOnSheet, PlayerDataManager.Instance.BoardGoalCompleteInfos.Count);
        m_player.PlayUntil<TowerSectionBoardCompleteUI>();
        Assert.True(mostOnSheet > 0, "the sheet at the end of a floor must show what the floor pays");

        Assert.Contains("A gift waits for you, whichever way you go.", UiDriver.Look().Texts("TowerSectionBoardCompleteUI"));
        var amber = Session.GetBalance(Roster.GEMS);
        // An older gift has to wait until the player returns to the list of sections.
        m_game.Arrange(call => call.Session.BoardSaveData.TowerState.m_firstClearUnclaimedFloors.Insert(0, 9));
        m_game.Click("TowerSectionBoardCompleteUI/m_continueButton", "RewardsUI/m_back");
        Assert.Equal([4], Tower.m_firstClearClaimedFloors);
        Assert.Equal(amber + 75, Session.GetBalance(Roster.GEMS));
        m_game.Arrange(call => call.Session.BoardSaveData.TowerState.m_firstClearUnclaimedFloors.Clear());
        m_player.GetReadyToRoll();
        Assert.Equal("Floor 6 of 10", TextOf("BoardHUDUI/m_floorText"));

        m_game.Click("ResourcesUI/m_home", "MessageBox/confirm");
        Assert.False(Tower.SessionActive);
        m_game.Click("section1/m_autoWinButton", "NotEnoughVipUI/m_back");
        m_player.AsPatron();
        var gold = Session.GetBalance(Roster.GOLD);
        m_game.Click("section1/m_autoWinButton");
        var swept = UiDriver.Look().Texts("RewardsUI");
        Assert.Single(swept, "Renown");
        Assert.DoesNotContain("Throws", swept); // they belong to the new player level, whose page lists them
        m_game.Click("RewardsUI/m_back");
        Assert.True(Session.GetBalance(Roster.GOLD) > gold);
        // A new player level pays some amber, too. The gift of 75 isn't paid again.
        Assert.InRange(Session.GetBalance(Roster.GEMS), amber + 75, amber + 149);

        m_game.Click(CLIMB);
        Assert.Equal(Session.CurrentTowerBoardTID, Session.BoardGame?.BoardTID);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_tower_opens_with_its_last_section_clear_of_the_shade_at_the_end_of_the_list()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.m_farthestTowerFloorUnlocked = 39);
        m_game.Click(TOWER);
        Assert.Equal(0, UiDriver.Find<ScrollView>("TowerUI/ScrollView").Position.Y, 0.01f);
    }

    [Theory]
    [InlineData("section1", true)]
    [InlineData("section5", false)] // it would first ask which heroes learn
    public void Sweeping_needs_the_price_first_and_then_the_patron_level(string section, bool tellsPrice)
    {
        m_game.Arrange(call =>
        {
            call.Session.BoardSaveData.m_farthestTowerFloorUnlocked = 24;
            call.Session.BoardSaveData.TowerState.SetFirstClearRewardClaimed(4, call.Session.TowerSettings);
            call.Session.BoardSaveData.TowerState.SetFirstClearRewardClaimed(24, call.Session.TowerSettings);
            call.Changes.Charge([new(AccountingHelpers.DICEROLLS_CURRENCY, call.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY))], "test");
        });
        m_game.Click(TOWER);
        var sweep = UiDriver.Find<ButtonObjects>($"{section}/m_autoWinButton");
        Assert.True(sweep.Interactable);
        Assert.Equal(tellsPrice, sweep.Owner.All<Label>().Exists(label => label.IsLive && label.Text == $"{Session.TowerSettings.SectionEntranceCost!.Amount}"));

        m_game.Click($"{section}/m_autoWinButton");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughCurrencyUI>());
        m_game.Press(Key.Back);

        m_game.Arrange(call => call.Changes.Grant([Session.TowerSettings.SectionEntranceCost], "test"));
        m_game.Click($"{section}/m_autoWinButton");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughVipUI>());
    }

    [Fact]
    public void Where_talent_points_are_won_the_player_chooses_a_strong_party_and_sees_the_talents_of_each_hero()
    {
        m_player.AsPatron();
        m_game.Arrange(call =>
        {
            call.Session.BoardSaveData.m_farthestTowerFloorUnlocked = 24;
            call.Session.BoardSaveData.TowerState.SetFirstClearRewardClaimed(24, call.Session.TowerSettings);
            BoardBot.Train(call.Session, 2);
        });
        m_game.Click(TOWER, "section5/m_autoWinButton", SWEEP_LOCKED);
        Assert.StartsWith("It takes a party", TextOf("MessageBox/m_messageText"));
        m_game.Press(Key.Enter);
        m_game.Press(Key.Back);

        m_game.Arrange(call => BoardBot.Train(call.Session, 60));
        m_game.Click("section5/m_autoWinButton");
        Traveller.FillParty(m_game);
        m_game.Click("TowerCharacterSelectionUI/maud-lanternhand", "TowerCharacterSelectionUI/m_autoWinButton");

        var learned = UiDriver.Find<EntryListElement>("TowerInstantWinRewardsUI/m_entryList").GetEntryList<CharacterWithCurrencyDisplayEntry>();
        Assert.Equal(Session.GameSettings.MaxTeamSize, learned.Count);
        m_game.Click("TowerInstantWinRewardsUI/m_back");
        Assert.Equal(Session.GetBalance(AccountingHelpers.GOLD_CURRENCY), Session.ShownBalance(AccountingHelpers.GOLD_CURRENCY));
        Assert.Equal(learned.Count, Session.Combatants.Count(hero => hero.m_talentPoints.Count > 0));
        Assert.False(UiDriver.Find<SceneObject>("TowerCharacterSelectionUI/m_stayBehind").IsActive);
        m_game.Press(Key.Back);
        Assert.Equal(24, Tower.m_firstClearClaimedFloors[^1]);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_player_who_declines_to_retry_a_sweep_stays_on_the_screen()
    {
        m_player.AsPatron();
        m_game.Arrange(call =>
        {
            call.Session.BoardSaveData.m_farthestTowerFloorUnlocked = 4;
            call.Session.BoardSaveData.TowerState.SetFirstClearRewardClaimed(4, call.Session.TowerSettings);
        });
        m_game.Click(TOWER);
        Refuse("ProcessTowerAutoWinResults");
        m_game.Click("section1/m_autoWinButton", "MessageBox/cancel");
        m_game.Settle();
        m_game.Click("TowerUI/info");
        Assert.True(UIManager.Instance.IsOpen<TowerUI>());
    }

    [Fact]
    public void If_a_run_cannot_be_ended_a_retry_asks_again_whether_to_leave()
    {
        m_game.Click(TOWER, CLIMB, CONFIRM);
        m_player.GetReadyToRoll();
        m_game.Click("ResourcesUI/m_home");
        var warning = TextOf("MessageBox/m_messageText");
        Refuse("ClearActiveTowerSessionData");
        m_game.Click("MessageBox/confirm");
        Assert.NotEqual(warning, TextOf("MessageBox/m_messageText"));
        m_game.Click("MessageBox/confirm");
        Assert.Equal(warning, TextOf("MessageBox/m_messageText"));
        m_game.Click("MessageBox/cancel");
        Assert.True(Tower.SessionActive);
    }

    [Fact]
    public void The_hub_shows_the_tower_only_while_the_settings_say_so()
    {
        Assert.NotNull(UiDriver.Look().Control(TOWER));

        Session.GameSettings.With("m_showTowerMode", false);
        Session.UpdateTowerData(Tower);
        m_game.App.Run(0.1f);

        Assert.Null(UiDriver.Look().Control(TOWER));
    }

    [Fact]
    public void A_gift_that_was_earned_but_not_collected_is_paid_when_the_player_returns_to_the_tower()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.TowerState.m_firstClearUnclaimedFloors.AddRange([4, 9]));

        m_game.Click(TOWER, "RewardsUI/m_back");
        Assert.Equal([4], Tower.m_firstClearClaimedFloors);
        m_game.Click("TowerUI/m_back", TOWER, "RewardsUI/m_back");

        Assert.Equal([4, 9], Tower.m_firstClearClaimedFloors);
        Assert.True(UiDriver.Find<Image>("section2/m_rewardCollectedRoot").IsLive);
    }

    [Fact]
    public void The_player_owns_a_gift_even_if_its_answer_is_lost()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.TowerState.m_firstClearUnclaimedFloors.Add(4));
        var amber = Session.GetBalance(Roster.GEMS);
        m_game.Web.LoseAnswers("ClaimFirstClearReward", 1 + ServiceManager.MAX_REQUEST_RETRIES);

        m_game.Click(TOWER);
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        Assert.Equal("The answer got lost", TextOf("MessageBox/m_titleText"));
        m_game.Press(Key.Enter);
        m_game.RunUntil(() => Session.GetBalance(Roster.GEMS) == amber + 75);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_restart_the_title_offers_the_run_again(bool goesOn)
    {
        m_game.Click(TOWER, CLIMB, CONFIRM);
        var floor = Session.BoardGame!.BoardTID;
        m_game.RestartFromTitle(goesOn);

        Assert.Equal((goesOn, goesOn, !goesOn),
            (Tower.SessionActive, Session.BoardGame?.BoardTID == floor, UIManager.Instance.IsOpen<HomeUI>()));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_run_whose_answer_gets_lost_at_the_title_is_offered_again()
    {
        m_game.Click(TOWER, CLIMB, CONFIRM);
        var floor = Session.BoardGame!.BoardTID;
        m_game.Restart();
        m_game.Enter(new LobbyPhase());
        m_game.Web.LoseAnswers("RestoreActiveTowerSession", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        UiDriver.Click("MessageBox/confirm");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>() && TextOf("MessageBox/m_titleText") == "The answer got lost");
        m_game.Click("MessageBox/confirm", "MessageBox/confirm");

        m_game.RunUntil(() => Session.BoardGame?.BoardTID == floor);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void When_the_tower_closes_the_choice_of_a_section_or_a_party_is_cancelled(bool isChoosingParty)
    {
        m_game.Click(TOWER);
        if (isChoosingParty)
            TowerCharacterSelectionUI.OpenUI(startingFloor: 0);
        m_game.Advance(TimeSpan.FromDays(4));
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        Assert.Equal("The candle has gone out", TextOf("MessageBox/m_titleText"));
        Assert.Single(Scene.All<MessageBox>(), box => box.IsLive);
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<TowerCharacterSelectionUI>());
    }

    [Fact]
    public void A_tower_that_closes_as_the_player_enters_is_reported_once()
    {
        m_game.Click(TOWER, CLIMB);
        m_game.App.ResponseDelay = 2;
        m_game.Advance(TimeSpan.FromDays(4));
        UiDriver.Click(CONFIRM);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        m_game.App.Run(5);
        Assert.Equal("The candle has gone out", TextOf("MessageBox/m_titleText"));

        m_game.Press(Key.Enter);
        m_game.App.Run(5);
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void When_the_tower_closes_the_player_is_back_in_the_hub(bool isClimbing)
    {
        m_game.Click(TOWER);
        if (isClimbing)
        {
            m_game.Click(CLIMB, CONFIRM);
            m_player.GetReadyToRoll();
        }

        m_game.Advance(TimeSpan.FromDays(4));
        m_game.App.Run(3);
        m_game.Press(Key.Enter);
        Traveller.ReachTheHub(m_game);

        Assert.NotNull(UiDriver.Look().Control("HomeUI/play"));
        Assert.False(UiDriver.Find<ButtonObjects>(TOWER).Interactable);
        m_game.AssertInStep();
    }

    [Fact]
    public void Two_places_that_close_at_the_same_moment_are_reported_one_after_the_other()
    {
        m_game.Click(TOWER, CLIMB, CONFIRM);
        m_player.GetReadyToRoll();
        ((MORVActivityInstance)MORVActivityManager.Instance.GetActiveActivity<LootLagoonActivityTemplate>()!).HandleHUDIconClicked();
        m_game.RunUntil(() => UIManager.Instance.IsOpen<LootLagoonStartUI>());

        m_game.Advance(TimeSpan.FromDays(4));
        m_game.App.Run(5);
        Assert.Equal("The lagoon is under water", Assert.Single(Scene.All<MessageBox>()).Owner.GetBelow<Label>()?.Text);
        m_game.Press(Key.Enter);
        m_game.RunUntil(() => UiDriver.Look().Exists(sight => sight.Text == "The candle has gone out"));
    }

    private void Refuse(string call)
    {
        var refusal = SerializerBridge.ToJson(new InventoryModifyingResponseMessage { Status = PlayerDataResponseStatus.SaveError });
        m_game.Web.Answer(call, new JObject { ["status"] = 0, ["statusMessage"] = "", ["result"] = refusal }.ToString());
    }
}
