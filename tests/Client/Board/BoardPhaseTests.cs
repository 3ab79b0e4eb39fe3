namespace MORV.Tests;

/// <summary>The board on screen against the real service, played with clicks.</summary>
public sealed class BoardPhaseTests : IDisposable
{
    private const string GOLD = "ZL-MORV2-BASIC-2", THROWS = "ZL-MORV2-BASIC-3";

    private readonly GameRig m_game = new();

    private static int DrawerMeter => Scene.All<StashMeter>().Single().Owner.All<Meter>().Single().MeterCount;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_throw_is_paid_walked_and_rewarded_and_nothing_can_be_pressed_meanwhile()
    {
        var player = new BoardPlayer(m_game);
        var (gold, throws) = (m_game.Session.GetBalance(GOLD), m_game.Session.GetBalance(THROWS));
        List<string> heard = [];
        Mixer.Played += heard.Add;

        player.Throw(2);
        m_game.RunUntil(() => player.Game.Visual!.Token!.IsMoving);
        Hand.ClickAgain(); // it hurries the token
        Assert.Equal(2, player.Game.Visual!.Goal!.Tile.TileIndex);
        Assert.False(Hand.The<Button>("BoardHUDUI/m_rollButton").IsInteractable);
        Assert.False(Hand.The<Button>("ResourcesUI/m_home").IsInteractable);
        player.Continue();
        m_game.App.Run(3);

        Assert.DoesNotContain("refused", heard);
        player.AssertOn(2);
        Assert.Equal((gold + 60, throws - 1), (m_game.Session.GetBalance(GOLD), m_game.Session.GetBalance(THROWS)));
        Assert.Equal(0, SKUTravel.GetTotalAmount(GOLD));
        Assert.Equal($"{throws - 1} throws", TextOf("BoardHUDUI/m_balanceText"));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(20, 0)]
    public void A_thrown_die_stays_beside_the_board_but_not_on_its_tiles(float wheel, int dice)
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        Input.Feed(new(Key.None, false, new(640, 380)));
        Input.Feed(new(Key.None, false, new(640, 380), Wheel: wheel));
        m_game.App.Run(1);

        player.Throw(2);
        m_game.RunUntil(() => DiceVisualizationManager.Instance.PrimaryVisualization is { DiceAreMoving: true });
        player.Continue();

        Assert.Equal(dice, Scene.All<DieAppearanceVisual>().Count(die => die.IsLive));
    }

    [Fact]
    public void The_way_home_opens_together_with_the_throw()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(2);
        var (home, roll) = (Hand.The<Button>("ResourcesUI/m_home"), Hand.The<Button>("BoardHUDUI/m_rollButton"));
        m_game.RunUntil(() => !roll.IsInteractable);

        m_game.RunUntil(() =>
        {
            Assert.Equal(roll.IsInteractable, home.IsInteractable);
            return roll.IsInteractable && PlayerPanel.Animating;
        });
        Hand.Click("ResourcesUI/m_home");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true });
    }

    [Fact]
    public void The_name_of_a_drawn_card_stands_only_briefly_on_a_developers_board()
    {
        new BoardPlayer(m_game).Continue();
        m_game.Session.Switches.CSREnabled = true;
        BoardHUDUI.Current!.UpdateCSRDisplay(new() { CardTID = TestContent.Id("cards/finds/fine-die") });
        var name = Hand.The<Label>("BoardHUDUI/m_csrText");
        m_game.App.Run(1);
        Assert.True(name.IsLive);

        m_game.App.Run(5);
        Assert.False(name.IsLive);
    }

    /// <param name="late">So many frames after the button has lit up.</param>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(0.3f, 1)]
    [InlineData(0.1f, 0)]
    [InlineData(1 / 60f, 8)]
    public void Every_press_on_the_lit_throw_button_throws_once_however_slow_the_frames_are(float frame, int late)
    {
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 4);
        player.Continue();
        Hand.Hover("BoardHUDUI/m_rollButton");
        var (button, hand) = (Hand.The<Button>("BoardHUDUI/m_rollButton"), Input.MousePosition);

        for (var turn = 1; turn <= 10; turn++)
        {
            BoardPlayer.Fix(m_game, 1);
            while (!button.IsInteractable)
            {
                if (UIManager.Instance is { IsTableCovered: true, IsInTransition: false })
                    BoardPlayer.GetOn();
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
    public void A_throw_that_waits_for_the_service_is_dropped_by_whoever_opens_a_page_meanwhile()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        m_game.Web.LoseAnswers("LoadNewBoard", 1);
        PlayerDataManager.Instance.LoadNewBoard(player.Game.BoardTID, _ => { }, new SilentNetworkErrorHandler());

        Hand.Click("BoardHUDUI/m_rollButton");
        Hand.Press(Key.Back);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<OptionsUI>());
        m_game.Rest();
        m_game.Press(Key.Back);

        Assert.True(player.HUD.CanRoll);
        Assert.Equal(0, m_game.Web.Count("RollMovementDice"));
    }

    [Fact]
    public void The_way_home_is_open_while_the_service_answers_and_a_press_on_it_counts()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        m_game.Web.LoseAnswers("LoadNewBoard", 1);
        PlayerDataManager.Instance.LoadNewBoard(player.Game.BoardTID, _ => { }, new SilentNetworkErrorHandler());

        Hand.Click("ResourcesUI/m_home");
        Assert.Null(GameManager.Instance.NextGamePhase);

        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true });
    }

    [Theory]
    [InlineData(20)]
    [InlineData(79)] // more than refill by themselves
    public void Home_gives_the_throw_back_and_lets_it_fly_there_once(int throws)
    {
        m_game.Arrange(call => call.Changes.Apply(new CurrencyModification_LoadFromStorage { ID = THROWS, Balance = throws }));
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 19);
        player.Continue();
        var flown = 0;
        m_game.Session.OnAmountTravels += (sku, _, amount) => flown += sku == THROWS ? amount : 0;

        player.Throw(1);
        player.Continue();

        player.AssertOn(0);
        Assert.Equal((throws, 1), (m_game.Session.GetBalance(THROWS), flown));
    }

    [Fact]
    public void A_gate_ends_the_walk_and_its_fight_leads_back_to_the_next_quest()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();
        player.AssertOn(3);

        // Whoever thinks better of it finds the fight still on offer, with the team as it was left.
        var events = new List<bool>();
        BoardHUDUI.OnHasPendingUI += events.Add;
        Hand.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        m_game.Click("CharacterSelectionUI/maud-lanternhand", "CharacterSelectionUI/place-4");
        Hand.Press(Key.Back);
        m_game.App.Run(1);
        Assert.Equal(BaseCamera.CameraState.Free, player.Game.Visual!.Camera.State);
        Hand.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        Assert.Equal([false, true, false], events);
        Assert.NotNull(Hand.Look().Control("CharacterSelectionUI/place-0"));
        Hand.Click("CharacterSelectionUI/m_fight");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: CombatPhase, PhaseIsUpdating: true });
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.SetAutoPlay(true);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 300);
        m_game.App.Run(3);
        Hand.Click("CombatSummaryUI/m_back");
        player.Await<StoryGoalInfoUI>();

        // The renown flies with the rest of the reward, before the next quest is given.
        Hand.Press(Key.Space);
        m_game.RunUntil(() => SKUTravel.GetTotalAmount(AccountingHelpers.PLAYER_XP_SKU) > 0);
        Assert.Equal(0, player.Game.SaveData.m_lastAcceptedStoryGoalIndex);
        player.Continue();

        player.AssertOn(3);
        Assert.False(player.HUD.HasPendingUI);
        Assert.Equal("Who Shut the Doors?", TextOf("m_storyGoal/m_titleText"));
        Assert.Equal(7, Assert.Single(Scene.All<TileAppearanceVisual>(), tile => tile.FaceOffOpponent is not null).Tile.TileIndex);
        Assert.Equal(20, Scene.All<TileAppearanceVisual>().Count);
        Assert.Equal(2, Scene.All<PaperFigure>().Count);
    }

    [Theory]
    [InlineData("candle-row/the-night-shift", "creaseman")]
    [InlineData("candle-row/foe", "pinlet")] // nobody stands there: the last of the back line
    [InlineData("standing-water/lady-velveteen", "lady-velveteen")]
    public void The_way_to_a_fight_shows_whoever_stands_there(string tile, string foe)
    {
        var place = TestContent.Library.Get<TileTemplate>($"tiles/{tile}");

        Assert.Equal(foe, m_game.Session.GetLeader(place.GetFirstCardTID(m_game.Session.Loader), place)!.name);
    }

    [Fact]
    public void A_won_fight_that_is_left_for_the_hub_is_over_when_the_player_comes_back()
    {
        var player = new BoardPlayer(m_game);
        player.FightAtFirstGate().SetAutoPlay(true);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 300);

        m_game.Enter(new HomePhase());
        player.Enter();
        player.Continue();

        Assert.Equal("Who Shut the Doors?", TextOf("m_storyGoal/m_titleText"));
        m_game.AssertInStep();
    }

    [Fact]
    public void That_a_quest_was_introduced_reaches_the_service_although_four_requests_got_lost()
    {
        const string REPORT = "SetLastAcceptedStoryGoalIndex";
        m_game.Web.Answer(REPORT, "");
        new BoardPlayer(m_game).Continue();
        m_game.RunUntil(() => m_game.Web.Count(REPORT) > ServiceManager.MAX_REQUEST_RETRIES);
        m_game.Web.Answer(REPORT, null);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_hero_who_joins_for_a_quest_is_welcomed_and_comes_along()
    {
        var player = new BoardPlayer(m_game);

        new ScreenBot(m_game).PlayUntil<SummoningRevealUI>();
        Assert.Contains("Ysk", Hand.Look().Texts("SummoningRevealUI"));
        player.Continue();

        Assert.Equal(4, Hand.The<SceneObject>("BoardHUDUI/m_menuButton").Children.Count(part => part is { Name: "m_party", IsActive: true }));
    }

    [Fact]
    public void A_side_quest_that_an_older_save_does_not_know_counts_the_first_fight()
    {
        var board = TestContent.Library.Get<BoardTemplate>("boards/the-post-road");
        var step = Enumerable.Range(0, 9).First(index => board.GetStoryStep(index)!.SideQuestProvider is not null);
        var fight = board.GetStoryStep(step)!.m_tiles.FindIndex(id =>
            m_game.Session.Loader.Require<TileTemplate>(id).m_descriptorTIDs.Contains(TestContent.Id("descriptors/tiles/fight")));
        var player = new BoardPlayer(m_game, state => (state.m_storyStepIndex, state.m_playerTileIndex) = (step, fight - 1), "the-post-road");
        player.Continue();
        var id = SideQuest().ID;
        m_game.Arrange(call => call.Session.GoalSaveData.RemoveSaveDataByID(id));
        player.Enter();

        player.Throw(1);
        player.Continue();
        Hand.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        Hand.Click("CharacterSelectionUI/m_fight");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: CombatPhase, PhaseIsUpdating: true });
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.CSRWinCombat();
        m_game.RunUntil(() => Hand.Look().Control("CombatSummaryUI/m_back") is not null, 30);
        Hand.Click("CombatSummaryUI/m_back");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: BoardGamePhase, PhaseIsUpdating: true });
        m_game.App.Run(4);

        Assert.True(SideQuest().IsCompleted);
        m_game.AssertInStep();

        BoardSideQuestGoalInstance SideQuest() => player.Game.CurrentBoardInstance.Quests.OfType<BoardSideQuestGoalInstance>().Single();
    }

    [Fact]
    public void Who_is_clicked_beside_the_board_is_in_focus_among_the_heroes()
    {
        new BoardPlayer(m_game).Continue();
        var team = m_game.Session.BoardTeam;

        m_game.Click("BoardHUDUI/m_menuButton"); // in its middle

        Assert.Equal(team[1], UIManager.Instance.GetUI<CharacterLibraryUI>()?.Combatant?.InventoryID);
    }

    [Theory]
    [InlineData(Key.W, 25)]
    [InlineData(Key.A, 22)]
    public void A_signpost_asks_the_way_and_the_rest_of_the_throw_follows_it(Key way, int tile)
    {
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 19, "standing-water");
        player.Throw(3);
        player.Await<TurnstileArrowsUI>();
        Assert.Equal(BaseCamera.CameraState.Free, player.Game.Visual!.Camera.State);

        Hand.Press(way);
        player.Continue();

        player.AssertOn(tile);
        Assert.Equal(BaseCamera.CameraState.Free, player.Game.Visual!.Camera.State);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(3, false)]
    [InlineData(1, false)] // the throw ends on the ferry: declining must not carry the token over
    public void A_ferry_is_taken_only_when_the_player_says_so(int pips, bool crosses)
    {
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 9, "low-tide");
        player.Throw(pips);
        player.Await<TeleportConfirmationUI>();
        var farShore = ((TeleportTileFunction)player.Game.PlayerToken.CurrentTile!.Function!).m_destinationTileIndex;

        Hand.Press(crosses ? Key.Enter : Key.Back);
        player.Continue();

        player.AssertOn(crosses ? farShore : 9 + pips);
    }

    [Theory]
    [InlineData("low-tide", 10, "Carries you across, if you like.")]
    [InlineData("the-toy-cupboard", 28, "Carries you off without asking. The rest of the throw stays behind.")]
    [InlineData("candle-row", 3, "Every walk ends here until the fight is won.")] // the first gate, which is called a foe
    public void A_tile_tells_what_becomes_of_the_walk(string board, int tile, string words)
    {
        var player = new BoardPlayer(m_game, state => state.m_playerTileIndex = tile - 1, board);
        player.Continue();
        var visual = player.Game.Visual!;
        var place = visual.Of(player.Game.CurrentBoardInstance.FindTileByIndex(tile))!.Owner.Position;

        Input.Feed(new InputEvent(Key.None, false, visual.Camera.WorldToScreen(place).AsVector2()));
        m_game.App.Run(0.1f);

        Assert.Equal(words, TextOf("m_tileTag/m_descriptionText"));
    }

    [Fact]
    public void A_question_that_was_left_open_is_asked_again_after_a_restart_and_the_right_answer_pays()
    {
        var player = new BoardPlayer(m_game, board => (board.m_storyStepIndex, board.m_playerTileIndex) = (2, 9));
        player.Throw(1);
        player.Await<AdventureCardUI>();
        Hand.Press(Key.Back);
        m_game.App.Run(1);
        Assert.True(UIManager.Instance.IsOpen<AdventureCardUI>());

        m_game.Restart();
        player.Enter();
        var buttons = player.Await<AdventureCardUI>().Owner.All<Button>();
        var gold = m_game.Session.GetBalance(GOLD);
        Assert.Equal(3, buttons.Count);
        buttons[TestContent.Library.Get<AdventureCardTemplate>("cards/meetings/the-shutter").m_correctChoiceIndex].Click();
        m_game.Settle();
        player.Continue();

        player.AssertOn(10);
        Assert.Equal(gold + 36, m_game.Session.GetBalance(GOLD));
    }

    [Fact]
    public void A_walk_that_is_cut_off_by_quitting_is_walked_again_for_the_same_price()
    {
        var player = new BoardPlayer(m_game);
        var throws = m_game.Session.GetBalance(THROWS);
        player.Throw(2);
        m_game.RunUntil(() => player.Tile == 1);

        m_game.Restart();
        player.Enter();
        player.Continue();

        player.AssertOn(2);
        Assert.Equal(throws - 1, m_game.Session.GetBalance(THROWS));
    }

    [Fact]
    public void The_token_takes_the_middle_of_its_tile_when_the_enemy_beside_it_has_fallen()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();
        var (tile, token) = (player.Game.PlayerToken.CurrentTile!, player.Game.Visual!.Token!);
        Assert.InRange(Aside(), 0.3f, 0.4f);

        player.Game.ResolveTile(tile.TileIndex, isSuccess: true);
        m_game.App.Run(1);

        Assert.InRange(Aside(), 0, 0.01f);

        float Aside() => MathF.Abs(token.Owner.Position.X - player.Game.Visual!.Of(tile)!.Owner.Position.X);
    }

    [Fact]
    public void A_full_drawer_holds_the_turn_until_its_free_throw_is_made()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Await<StashUI>();
        m_game.RunUntil(() => Hand.Look().Control("StashUI/m_rollButton") is not null);
        m_game.Press(Key.Back);
        Assert.True(UIManager.Instance.IsOpen<OptionsUI>());
        m_game.Press(Key.Back);

        Hand.Click("StashUI/m_rollButton");
        m_game.App.Run(4);
        var lit = Assert.Single(Scene.All<StashOutcome>().Index(), outcome => outcome.Item.IsLit);
        Assert.Equal(player.Game.SaveData.m_currentTurn!.StashRewardIndex, lit.Index);

        // A click more in the same place neither buys another nor ends it unread.
        Hand.ClickAgain();
        m_game.App.Run(1);
        Hand.Click("StashUI/m_back");
        player.Continue();

        player.AssertOn(1);
        Assert.False(player.Game.IsTurnActive);
        Assert.InRange(DrawerMeter, 0, 20);
    }

    [Fact]
    public void A_drawer_that_was_filled_looks_full_until_it_opens()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();

        player.AssertOn(3);
        Assert.Equal(StashMeter.MaxXP, DrawerMeter);
    }

    [Fact]
    public void Who_clicks_on_after_another_throw_at_the_drawer_does_not_pay_the_higher_price()
    {
        m_game.Arrange(call =>
        {
            call.Session.BoardSaveData.SetStashXP(99);
            call.Changes.Give(AccountingHelpers.GEMS_CURRENCY, 100 - call.Session.GetBalance(AccountingHelpers.GEMS_CURRENCY));
        });
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Await<StashUI>();
        foreach (var button in (string[])["m_rollButton", "m_paidRollButton"])
        {
            m_game.RunUntil(() => Hand.Look().Control($"StashUI/{button}") is not null);
            Hand.Click($"StashUI/{button}");
        }
        for (var i = 0; i < 9; i++)
        {
            m_game.App.Run(1);
            Hand.ClickAgain();
        }
        Assert.Equal(2, player.Game.CurrentBoardInstance.CurrentTurn!.StashRewardRollCount);
        Assert.True(Hand.The<CoreButton>("StashUI/m_paidRollButton").IsBusy);

        // Who has read it may pay.
        m_game.App.Run(1.8f);
        Assert.False(Hand.The<CoreButton>("StashUI/m_paidRollButton").IsBusy);
        Hand.ClickAgain();
        m_game.RunUntil(() => player.Game.CurrentBoardInstance.CurrentTurn!.StashRewardRollCount == 3);
    }

    [Fact]
    public void Another_throw_at_the_drawer_leaves_lit_what_was_won_before()
    {
        m_game.Arrange(call =>
        {
            call.Session.BoardSaveData.SetStashXP(99);
            call.Changes.Grant([new(AccountingHelpers.GEMS_CURRENCY, 50)], "test");
        });
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Await<StashUI>();

        int[] won = [Throw("m_rollButton", 2), Throw("m_paidRollButton", 5)];
        AssertLit();

        // The light runs past them while the die falls.
        m_game.RunUntil(() => Hand.Look().Control("StashUI/m_paidRollButton") is not null);
        BoardPlayer.Fix(m_game, 5);
        Hand.Click("StashUI/m_paidRollButton");
        m_game.App.Run(1);
        Assert.All(won, index => Assert.True(Scene.All<StashOutcome>()[index].IsLit));
        m_game.App.Run(4);
        AssertLit();
        var (first, twice) = (Scene.All<StashOutcome>()[won[0]], Scene.All<StashOutcome>()[won[1]]);
        Assert.Equal($"Yours: {first.Caption}, {twice.Caption} ×{2 * twice.Amount}", TextOf("StashUI/m_text"));

        void AssertLit() => Assert.Equal(
            won, Scene.All<StashOutcome>().Index().Where(static outcome => outcome.Item.IsLit).Select(static outcome => outcome.Index));

        int Throw(string button, int face)
        {
            BoardPlayer.Fix(m_game, face);
            m_game.RunUntil(() => Hand.Look().Control($"StashUI/{button}") is not null);
            Hand.Click($"StashUI/{button}");
            m_game.App.Run(4);
            return player.Game.SaveData.m_currentTurn!.StashRewardIndex;
        }
    }

    [Fact]
    public void What_the_drawer_gave_is_lit_also_after_a_restart()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Await<StashUI>();
        m_game.RunUntil(() => Hand.Look().Control("StashUI/m_rollButton") is not null);
        Hand.Click("StashUI/m_rollButton");
        m_game.Settle();

        m_game.Restart();
        player.Enter();
        player.Await<StashUI>();
        m_game.RunUntil(() => Hand.Look().Control("StashUI/m_back") is not null);

        var lit = Assert.Single(Scene.All<StashOutcome>().Index(), outcome => outcome.Item.IsLit);
        Assert.Equal(player.Game.SaveData.m_currentTurn!.StashRewardIndex, lit.Index);
        Assert.StartsWith("Yours: ", TextOf("StashUI/m_text"));

        var die = Scene.All<DieAppearanceVisual>().Single().Owner;
        var lies = die.LocalRotation;
        m_game.App.Run(0.5f);
        Assert.Equal(lies, die.LocalRotation);
    }

    [Fact]
    public void What_waits_to_be_shown_flies_into_the_drawer_which_shuts_by_itself_once_it_has_been_read()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        Preferences.Delete(StashUI.EXPLAINED_KEY);

        Fill();
        m_game.App.Run(30);
        Hand.Click("StashUI/m_back");
        m_game.RunUntil(() => player.HUD.CanRoll);

        Fill();
        m_game.RunUntil(() => player.HUD.CanRoll);
        Assert.Equal(0, SKUTravel.GetTotalAmount(AccountingHelpers.STASH_XP_CURRENCY));

        void Fill()
        {
            SKUTravel.Queue(AccountingHelpers.STASH_XP_CURRENCY, AccountingHelpers.SHOW_STASH_XP, 6);
            player.Game.QueueAction(new PresentStashAction(StashMode.None, SkipUI: false, WaitForTravelEffects: true));
            player.Await<StashUI>();
        }
    }

    [Fact]
    public void A_fight_whose_turn_filled_the_drawer_leads_straight_to_the_full_one()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        new BoardPlayer(m_game).FightAtFirstGate().SetAutoPlay(true);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 300);
        m_game.App.Run(3);

        Hand.Click("CombatSummaryUI/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<StashUI>());

        Assert.Equal("The Drawer Rattles", TextOf("StashUI/m_title"));
    }

    [Fact]
    public void At_home_a_thief_s_damage_to_the_drawer_is_mended_from_its_own_screen()
    {
        var player = new BoardPlayer(m_game, board => board.m_sabotagedForgeIndexes.Add(2));
        player.Continue();

        player.Game.QueueAction(new PresentStashAction(StashMode.Collect, SkipUI: false, WaitForTravelEffects: false));
        player.Await<StashUI>();
        m_game.RunUntil(() => Hand.Look().Control("StashUI/m_collectButton") is not null);
        m_game.Click("StashUI/m_collectButton");
        player.Continue();

        Assert.Empty(player.Game.SaveData.m_sabotagedForgeIndexes);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_token_looks_where_it_goes_and_never_turns_its_edge()
    {
        var player = new BoardPlayer(m_game, board => (board.m_storyStepIndex, board.m_playerTileIndex) = (5, 4));
        player.Throw(6);
        var token = player.Game.Visual!.Token!;
        var leastSeen = 1f;

        m_game.RunUntil(() =>
        {
            leastSeen = Math.Min(leastSeen, -Print().Z);
            return player.Tile == 7 && !token.IsMoving;
        });

        Assert.True(leastSeen > 0.95f);
        Assert.Equal(
            Math.Sign(player.Game.Visual!.NextOf(player.Game.PlayerToken.CurrentTile)!.Owner.Position.X - token.Owner.Position.X), Math.Sign(Print().X));

        Vector3 Print() => Vector3.Transform(-Vector3.UnitZ, token.Owner.Rotation);
    }

    [Fact]
    public void Without_a_throw_left_the_button_says_when_the_next_one_comes()
    {
        m_game.Arrange(call => call.Changes.Charge([new SKUAmount(THROWS, call.Session.GetBalance(THROWS))], "test"));
        var player = new BoardPlayer(m_game);
        player.Continue();

        Hand.Click("BoardHUDUI/m_rollButton");
        player.Await<NotEnoughCurrencyUI>();

        Assert.Matches(@"comes in \d:\d\d", TextOf("NotEnoughCurrencyUI/m_refill/m_timeRemainingText"));
        Assert.False(player.Game.IsTurnActive);
    }

    [Fact]
    public void The_time_to_the_next_throw_counts_from_the_one_that_made_room_for_it()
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
    public void The_arrow_keys_bring_the_table_nearer_unless_a_screen_lies_over_it(bool isCovered)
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

    [Fact]
    public void A_board_that_cannot_be_built_leads_home_and_leaving_one_clears_the_table()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Continue();

        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(TestContent.Id("boards/low-tide"), FromCombat: true)));
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is HomePhase && LoadingScreen.IsHidden);

        Assert.Empty(Scene.All<AppearanceVisual>());
        Assert.Null(m_game.Session.BoardGame);
    }

    [Fact]
    public void A_board_that_was_left_lies_there_at_once_and_a_new_one_as_soon_as_the_player_presses_anything()
    {
        var player = new BoardPlayer(m_game);
        m_game.RunUntil(() => player.Game.CurrentBoardInstance.IsBoardLayoutChanging);
        Hand.Press(Key.Space);
        m_game.RunUntil(() => !player.Game.CurrentBoardInstance.IsBoardLayoutChanging, atMost: 0.4f);

        player.Throw(1);
        player.Continue();
        m_game.Enter(new HomePhase());
        player.Enter();

        m_game.RunUntil(() => player.HUD.CanRoll, atMost: 0.2f);
        player.AssertOn(1);
    }

    [Fact]
    public void A_board_that_was_left_comes_into_view_whole()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        var boardTID = player.Game.BoardTID;
        m_game.Enter(new HomePhase());

        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));
        m_game.RunUntil(() => LoadingScreen.IsShown);
        m_game.RunUntil(() => !LoadingScreen.IsShown);

        Assert.NotNull(player.Game.Visual!.Token);
        Assert.Equal("A Light in the Window", TextOf("m_storyGoal/m_titleText"));
        Assert.True(Hand.The<SceneObject>("ResourcesUI/m_defaultPanel").IsActiveInScene);
    }

    [Fact]
    public void The_tiles_of_a_board_fall_one_by_one_and_the_layout_is_changing_until_the_last_lies()
    {
        var player = new BoardPlayer(m_game);
        var board = player.Game.CurrentBoardInstance;
        m_game.RunUntil(() => board.IsBoardLayoutChanging);
        var start = Clock.Now;

        m_game.RunUntil(() => !board.IsBoardLayoutChanging);

        var settings = m_game.Session.BoardSettings;
        Assert.Equal(10 * settings.m_defaultTileFallDuration + 10 * settings.m_fastTileFallDuration, Clock.Now - start, 0.5);
        Assert.Equal(20, board.Tiles.Count);
        Assert.NotNull(player.Game.Visual!.Token);
    }

    [Fact]
    public void The_ferry_lies_at_the_island_that_it_has_led_to()
    {
        var board = new BoardPlayer(m_game, board: "low-tide").Game.Visual!;
        var near = Ferry();

        board.UpdateDisplayForTeleportToTile(18);
        Assert.True(Ferry() > near);
        board.UpdateDisplayForTeleportToTile(10);
        Assert.Equal(near, Ferry());

        float Ferry() => Assert.Single(Scene.All<Thing>()).Owner.Position.X;
    }
}
