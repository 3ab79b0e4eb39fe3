namespace MORV.Tests;

/// <summary>The board on screen against the real service, played with clicks.</summary>
public sealed class BoardPhaseTests : IDisposable
{
    private const string GOLD = "ZL-MORV2-BASIC-2", THROWS = "ZL-MORV2-BASIC-3";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_roll_is_charged_and_moves_the_token_to_its_reward_and_nothing_can_be_pressed_meanwhile()
    {
        var player = new BoardPlayer(m_game);
        var gold = m_game.Session.GetBalance(GOLD);
        var throws = m_game.Session.GetBalance(THROWS);

        player.Throw(2);
        m_game.RunUntil(() => player.Game.Visual!.Token!.IsMoving);
        Assert.Equal(2, player.Game.Visual!.Goal!.Tile.TileIndex);
        Assert.False(UiDriver.Find<Button>("BoardHUDUI/m_rollButton").IsInteractable);
        Assert.False(UiDriver.Find<Button>("ResourcesUI/m_home").IsInteractable);
        player.Continue();
        m_game.App.Run(3);

        player.AssertOn(2);
        Assert.Equal((gold + 60, throws - 1), (m_game.Session.GetBalance(GOLD), m_game.Session.GetBalance(THROWS)));
        Assert.Equal(0, SKUTravel.GetTotalAmount(GOLD));
        var capacity = ((RegeneratingCurrencyTemplate)m_game.Session.GetCurrencyTemplate(THROWS)!).GetCapacity(m_game.Session);
        Assert.Equal($"{throws - 1} of {capacity}", TextOf("BoardHUDUI/m_balanceText"));
    }

    [Fact]
    public void After_the_landing_the_player_can_leave_and_finishes_the_turn_later()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(2);
        var home = UiDriver.Find<Button>("ResourcesUI/m_home");
        var heroes = UiDriver.Find<Button>("BoardHUDUI/m_libraryButton");
        m_game.RunUntil(() => !home.IsInteractable && !heroes.IsInteractable);
        m_game.RunUntil(() => home.IsInteractable && player.Game.Processor!.MovementHasFinished);
        Assert.True(heroes.IsInteractable);
        Assert.True(player.Game.IsProcessingSteps);

        UiDriver.Click("ResourcesUI/m_home");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true });
        m_game.AssertInStep();
        player.Enter();
        player.Continue();
        player.AssertOn(2);
        Assert.Null(player.Game.SaveData.CurrentTurn);
    }

    [Fact]
    public void A_developer_sees_the_name_of_a_drawn_card_until_the_next_move()
    {
        new BoardPlayer(m_game).Continue();
        m_game.Session.Switches.CSREnabled = true;
        BoardHUDUI.Current!.UpdateCSRDisplay(new() { CardTID = TestContent.Id("cards/finds/fine-die") });
        var name = UiDriver.Find<Label>("BoardHUDUI/m_csrText");
        m_game.App.Run(6);
        Assert.True(name.IsLive);

        BoardHUDUI.Current.UpdateCSRDisplay(null);
        Assert.False(name.IsLive);
    }

    /// <param name="late">How many frames after the button has lit up the player presses it.</param>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(0.3f, 1)]
    [InlineData(0.1f, 0)]
    [InlineData(1 / 60f, 8)]
    public void Every_press_on_the_enabled_roll_button_rolls_once_however_slow_the_frames_are(float frame, int late)
    {
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 4);
        player.Continue();
        UiDriver.Hover("BoardHUDUI/m_rollButton");
        var button = UiDriver.Find<Button>("BoardHUDUI/m_rollButton");
        var hand = Input.MousePosition;

        for (var turn = 1; turn <= 10; turn++)
        {
            BoardPlayer.Fix(m_game, 1);
            while (!button.IsInteractable)
            {
                if (UIManager.Instance is { IsTableCovered: true, IsInTransition: false })
                    BoardPlayer.PressToContinue();
                m_game.App.Frame(frame);
            }
            m_game.App.Run(late * frame, frame);

            Press(Key.Mouse0);
            m_game.App.Run(1.2f, frame);
            Assert.Equal(turn, m_game.Web.Count("RollMovementDice"));
        }

        void Press(Key key)
        {
            Input.Feed(new(key, true, hand));
            Input.Feed(new(key, false, hand));
        }
    }

    [Fact]
    public void A_won_fight_that_is_left_for_the_hub_is_over_when_the_player_comes_back()
    {
        var player = new BoardPlayer(m_game);
        player.FightAtFirstGate().SetAutoPlay(true);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 300);

        m_game.Enter(new HomePhase());
        m_game.AssertInStep();
        player.Enter();
        player.Continue();

        Assert.Equal("Who Shut the Doors?", TextOf("m_storyGoal/m_titleText"));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_completed_quest_is_no_longer_shown_when_the_talk_about_the_next_one_ends()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        Assert.NotNull(UiDriver.Look().Control("BoardHUDUI/m_storyGoalButton"));

        player.Game.CurrentBoardInstance.CurrentGoalInstance!.Progress = 1;
        DialogueManager.Instance.StartDialogue(TestContent.Id("dialogues/the-post-road/bodo"));
        m_game.App.Run(1);
        DialogueManager.Instance.OnDialogueWindowSkipButton();
        m_game.App.Run(1);

        Assert.Null(UiDriver.Look().Control("BoardHUDUI/m_storyGoalButton"));
    }

    [Fact]
    public void The_introduction_of_a_quest_reaches_the_service_even_if_four_requests_get_lost()
    {
        const string REPORT = "SetLastAcceptedStoryGoalIndex";
        m_game.Web.Answer(REPORT, "");
        new BoardPlayer(m_game).Continue();
        m_game.RunUntil(() => m_game.Web.Count(REPORT) > ServiceManager.MAX_REQUEST_RETRIES);
        m_game.Web.Answer(REPORT, null);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_side_quest_that_an_older_save_does_not_know_counts_the_first_fight()
    {
        var board = TestContent.Library.Get<BoardTemplate>("boards/the-post-road");
        var step = Enumerable.Range(0, 9).First(index => board.GetStoryStep(index)!.SideQuestProvider is not null);
        var fight = board.GetStoryStep(step)!.Tiles.FindIndex(id =>
            m_game.Session.Loader.Require<TileTemplate>(id).DescriptorTIDs.Contains(TestContent.Id("descriptors/tiles/fight")));
        var player = new BoardPlayer(m_game, state =>
        {
            state.m_storyStepIndex = step;
            state.m_playerTileIndex = fight - 1;
        }, "the-post-road");
        player.Continue();
        var id = SideQuest().ID;
        m_game.Arrange(call => call.Session.GoalSaveData.RemoveSaveDataByID(id));
        player.Enter();

        player.Throw(1);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        UiDriver.Click("CharacterSelectionUI/m_fight");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: CombatPhase, PhaseIsUpdating: true });
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.CSRWinCombat();
        m_game.RunUntil(() => UiDriver.Look().Control("CombatSummaryUI/m_back") is not null, 30);
        m_game.Click("CombatSummaryUI/m_back");
        UiDriver.Click("RewardsUI/m_back");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: BoardGamePhase, PhaseIsUpdating: true });
        m_game.App.Run(4);

        Assert.True(SideQuest().IsCompleted);
        m_game.AssertInStep();

        BoardSideQuestGoalInstance SideQuest() => player.Game.CurrentBoardInstance.Quests.OfType<BoardSideQuestGoalInstance>().Single();
    }

    [Fact]
    public void A_hero_clicked_beside_the_board_is_selected_in_the_hero_list()
    {
        new BoardPlayer(m_game).Continue();
        var team = m_game.Session.BoardTeam;

        m_game.Click("BoardHUDUI/m_menuButton"); // a click on the button's centre

        Assert.Equal(team[1], UIManager.Instance.GetUI<CharacterLibraryUI>()?.Combatant?.InventoryID);
    }

    [Fact]
    public void An_unanswered_question_is_asked_again_after_a_restart_and_the_right_answer_pays()
    {
        var player = new BoardPlayer(m_game, board =>
        {
            board.m_storyStepIndex = 2;
            board.m_playerTileIndex = 9;
        });
        player.Throw(1);
        player.Await<AdventureCardUI>();
        UiDriver.Press(Key.Back);
        m_game.App.Run(1);
        Assert.True(UIManager.Instance.IsOpen<AdventureCardUI>());

        m_game.Restart();
        player.Enter();
        var buttons = player.Await<AdventureCardUI>().Owner.All<Button>();
        var gold = m_game.Session.GetBalance(GOLD);
        Assert.Equal(3, buttons.Count);
        buttons[TestContent.Library.Get<AdventureCardTemplate>("cards/meetings/the-shutter").CorrectChoiceIndex].Click();
        m_game.Settle();
        player.Continue();

        player.AssertOn(10);
        Assert.Equal(gold + 36, m_game.Session.GetBalance(GOLD));
    }

    [Fact]
    public void Without_a_roll_left_the_button_offers_more()
    {
        m_game.Arrange(call => call.Changes.Charge([new SKUAmount(THROWS, call.Session.GetBalance(THROWS))], "test"));
        var player = new BoardPlayer(m_game);
        player.Continue();

        UiDriver.Click("BoardHUDUI/m_rollButton");
        player.Await<NotEnoughCurrencyUI>();

        Assert.False(player.Game.IsTurnActive);
    }

    [Fact]
    public void The_time_to_the_next_roll_counts_from_the_one_that_made_room_for_it()
    {
        m_game.Arrange(call => call.Changes.Charge([new SKUAmount(THROWS, call.Session.GetBalance(THROWS) - 50)], "test"));
        var player = new BoardPlayer(m_game);
        player.Continue();
        m_game.Advance(TimeSpan.FromMinutes(3));

        player.Throw(1);
        player.Continue();
        m_game.App.Run(1);

        Assert.StartsWith("5:", TextOf("BoardHUDUI/m_refill/m_timeRemainingText"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_arrow_keys_zoom_the_board_unless_a_screen_covers_it(bool isCovered)
    {
        new BoardPlayer(m_game).Continue();
        if (isCovered)
            CharacterLibraryUI.OpenUI();
        m_game.Rest();
        var before = Camera.Main!.FieldOfView;

        Input.Feed(new InputEvent(Key.Up, true, default));
        m_game.App.Run(0.5f);

        Assert.Equal(isCovered, Camera.Main.FieldOfView == before);
    }
}
