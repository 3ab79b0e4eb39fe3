using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class BoardCardTests : IDisposable
{
    private const string GOLD = "ZL-MORV2-BASIC-2";

    private readonly GameRig m_game = new();

    private int Gold => m_game.Session.GetBalance(GOLD);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Sold_goods_stay_marked_as_sold_in_their_place_even_after_a_restart()
    {
        var player = BoardPlayer.Before<MerchantCardUI>(m_game, "low-tide", "stall", gold: 5000);
        var gold = Gold;
        var items = m_game.Session.ItemSaveDatas.Count;
        Scene.All<MerchantWareEntry>()[0].Owner.Find("m_costButton")!.Get<Button>()!.Click();
        m_game.Settle();

        m_game.Restart();
        player.Enter();
        var stall = player.Await<MerchantCardUI>();
        Assert.Equal([true, false, false], stall.Owner.All<MerchantWareEntry>().Select(entry => entry.Owner.Find("m_soldRoot")!.IsActive));
        player.Continue();

        m_game.AssertInStep();
        Assert.True(Gold < gold);
        Assert.Equal(items + 1, m_game.Session.ItemSaveDatas.Count);
    }

    [Fact]
    public void A_purchase_for_which_the_bag_is_full_is_reported_as_stored()
    {
        m_game.Arrange(call => call.Changes.Give(BagPlayer.Template("gear/rare/tollgate-hood").ProductID, MORVConsts.MAX_GEAR_LIMIT));
        BoardPlayer.Before<MerchantCardUI>(m_game, "low-tide", "stall", gold: 5000);
        Scene.All<MerchantWareEntry>()[0].Owner.Find("m_costButton")!.Get<Button>()!.Click();
        m_game.Rest();

        AssertStored();
    }

    [Fact]
    public void A_reward_from_the_stash_for_which_the_bag_is_full_is_reported_as_stored()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Give(BagPlayer.Template("gear/rare/tollgate-hood").ProductID, MORVConsts.MAX_GEAR_LIMIT);
            call.Session.BoardSaveData.SetStashXP(99);
        });
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Await<StashUI>();
        BoardPlayer.Fix(m_game, 2);
        m_game.RunUntil(static () => UiDriver.Look().Control("StashUI/m_rollButton") is not null);
        UiDriver.Click("StashUI/m_rollButton");
        m_game.App.Run(5);

        AssertStored();
        player.Continue();
    }

    [Fact]
    public void No_key_closes_a_merchant_who_has_something_to_sell()
    {
        BoardPlayer.Before<MerchantCardUI>(m_game, "low-tide", "stall", gold: 5000);
        var gold = Gold;

        foreach (var key in (Key[])[Key.Space, Key.Enter, Key.Space])
        {
            UiDriver.Press(key);
            m_game.App.Run(0.5f);
        }

        Assert.True(UIManager.Instance.IsOpen<MerchantCardUI>());
        Assert.Equal(gold, Gold);
    }

    [Fact]
    public void Leaving_the_board_while_a_journal_card_is_open_counts_it_as_read()
    {
        BoardPlayer.Before<JournalCardUI>(m_game, "candle-row", "page");

        m_game.Enter(new HomePhase());

        m_game.AssertInStep();
    }

    [Fact]
    public void The_reward_of_a_quest_is_counted_before_its_summary_appears()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        SKUTravel.Queue(GOLD, AccountingHelpers.BOARD_COLLECT_GOAL_REWARD, 7);

        player.Game.PresentQuestCompletion(player.Game.CurrentBoardInstance.CurrentGoalInstance!, () => { });

        Assert.Equal(0, SKUTravel.GetTotalAmount(GOLD));
    }

    [Fact]
    public void Leaving_the_board_before_the_quest_summary_appears_still_counts_the_reward()
    {
        new BoardPlayer(m_game).Continue();
        SKUTravel.Queue(GOLD, AccountingHelpers.BOARD_COLLECT_GOAL_REWARD, 7);

        m_game.Enter(new HomePhase());

        Assert.Equal(0, SKUTravel.GetTotalAmount(GOLD));
    }

    [Theory]
    [InlineData(StoryGoalInfoUI.InfoType.Accept, 3, "On the side, while this quest lasts: “Eyes on the Ground”.")]
    [InlineData(StoryGoalInfoUI.InfoType.Accept, 4, null)]
    [InlineData(StoryGoalInfoUI.InfoType.Complete, 3, "The side quest “Eyes on the Ground” ended with it, unfinished.")]
    [InlineData(StoryGoalInfoUI.InfoType.Complete, 4, null)]
    public void The_summary_of_a_quest_names_the_side_quest_that_ends_with_it(StoryGoalInfoUI.InfoType type, int step, string? note)
    {
        // When a new quest is offered, the board is still in the step before.
        var lying = type == StoryGoalInfoUI.InfoType.Accept ? 0 : step;
        var game = new BoardPlayer(m_game, board => board.m_storyStepIndex = lying).Game;
        var quest = game.CurrentBoardInstance.Template.GetStoryQuest(step, 0)!;

        StoryGoalInfoUI.OpenUI(game, new BoardStoryQuestGoalInstance(quest, game.BoardTID, step, 0), type);
        m_game.App.Run(1);

        Assert.Equal(note, UiDriver.Look().Find(sight => sight.Is("m_sideQuestText")).Text);
    }

    [Theory]
    [InlineData("the-post-road", 5, "Reward, with what lay in the Wooden Box")]
    [InlineData("standing-water", 4, "Reward, with what lay in the Dice Cup")] // it holds only dice
    [InlineData("candle-row", 4, "Reward")] // a Plain weapon
    public void The_page_of_a_completed_quest_lists_once_what_was_granted_and_names_the_opened_box(string board, int step, string caption)
    {
        var player = new BoardPlayer(m_game, state => state.m_storyStepIndex = step, board);
        player.Continue();
        var game = player.Game;
        UnitTestHelpers.GetVariable<List<DisplayInfo>>(PlayerDataManager.Instance, "m_boardGoalCompleteInfos")!
            .AddRange(AccountingHelpers.GetDisplayInfos(m_game.Session, new SKUAmount(GOLD, 700)));

        Open();
        Assert.Contains(UiDriver.Look(), sight => sight.Text == caption);
        Assert.Equal(["700"], Amounts());

        Open();
        Assert.DoesNotContain("700", Amounts());

        void Open()
        {
            StoryGoalInfoUI.OpenUI(game, game.CurrentBoardInstance.CurrentGoalInstance!, StoryGoalInfoUI.InfoType.Complete);
            m_game.App.Run(1);
        }

        IEnumerable<string> Amounts() =>
            UiDriver.Look().Where(sight => sight.Path.Contains("m_displayInfoList") && sight.Text != "").Select(sight => sight.Text);
    }

    [Fact]
    public void The_flag_of_a_tile_disappears_once_its_question_is_answered_even_if_the_board_is_rebuilt()
    {
        var player = new BoardPlayer(m_game, state =>
        {
            state.m_storyStepIndex = 2;
            state.m_playerTileIndex = 8;
        }, "low-tide");
        player.Continue();
        Assert.Single(Scene.All<Pennant>());

        player.Throw(1);
        player.Await<AdventureCardUI>();
        player.Continue();
        Assert.Empty(Scene.All<Pennant>());

        player.Enter();
        player.Continue();
        Assert.Empty(Scene.All<Pennant>());
    }

    [Fact]
    public void A_journal_page_can_be_closed_before_its_text_is_complete()
    {
        var player = BoardPlayer.Before<JournalCardUI>(m_game, "candle-row", "page");
        Assert.False(UiDriver.Find<RevealingLocalizedRichText>("JournalCardUI/m_descriptionText").IsFinalTextShown);

        UiDriver.Press(Key.Space);
        m_game.RunUntil(() => player.HUD.CanRoll);
    }

    [Fact]
    public void The_turn_goes_on_while_the_options_are_open()
    {
        var player = BoardPlayer.OnTheWayTo("page", m_game, "candle-row");
        UiDriver.Click("ResourcesUI/player");

        player.Await<JournalCardUI>();
        Assert.True(UIManager.Instance.IsOpen<OptionsUI>());

        m_game.Click("OptionsUI/m_back", "JournalCardUI/m_back");
        player.Continue();
        m_game.AssertInStep();
    }

    [Fact]
    public void A_card_in_hand_links_to_the_places_that_offer_more_of_them()
    {
        m_game.Enter(new HomePhase());
        InventoryCardInspectorUI.OpenUI(TestContent.Library.Get<InventoryCardTemplate>("cards/hand/glint"));

        m_game.Click("InventoryCardInspectorUI/m_findButtonObjects");

        Assert.Equal("Glint", TextOf("FindAnyItemUI/m_nameText"));
    }

    [Fact]
    public void A_card_can_be_bought_while_a_merchant_offers_one_but_not_with_the_enter_key()
    {
        new BoardStallShot().Show(m_game);
        m_game.Arrange(call => call.Changes.Grant([new(AccountingHelpers.GEMS_CURRENCY, 50)], "test"));
        var card = TestContent.Library.Get<InventoryCardTemplate>("cards/hand/glint");
        var held = m_game.Session.GetCardCount(card.TID);
        InventoryCardInspectorUI.OpenUI(card);
        m_game.Click("InventoryCardInspectorUI/m_buyButton");
        m_game.App.Run(1);

        m_game.Press(Key.Enter);
        Assert.False(UIManager.Instance.IsOpen<InventoryCardInspectorUI>());
        Assert.Equal(held + 1, m_game.Session.GetCardCount(card.TID));
    }

    [Theory]
    [InlineData("STRAIGHT-TO-IT", "“Straight to It” leads nowhere from here just now.")] // there is no gate ahead
    [InlineData("SMALL-STEP", null)]
    public void A_merchant_marks_a_card_that_would_lead_nowhere_from_here(string card, string? note)
    {
        var player = BoardPlayer.Before<MerchantCardUI>(m_game, "low-tide", "stall", gold: 5000);
        player.Game.CurrentBoardInstance.GetCurrentTurnState<PlayCardState>()!.PreRolledItems![0] = new(new($"ZL-MORV2-CARD-{card}", 1));

        UIManager.Instance.GetUI<MerchantCardUI>()!.Refresh();
        m_game.App.Run(0.1f);

        Assert.Equal(note, UiDriver.Look().Find(sight => sight.Text.Contains("nowhere")).Text);
    }

    [Theory]
    [InlineData(6, "SkillCheckSuccessUI")]
    [InlineData(1, "SkillCheckFailUI")]
    public void A_skill_check_cannot_be_left_before_its_roll_and_affects_the_next_fight(int pips, string result)
    {
        var player = BoardPlayer.Before<SkillCheckUI>(m_game, "standing-water", "trial");
        m_game.Press(Key.Back);
        Assert.True(UIManager.Instance.IsOpen<SkillCheckUI>());
        Assert.False(UIManager.Instance.IsOpen<OptionsUI>());
        BoardPlayer.Fix(m_game, pips);

        UiDriver.Click("SkillCheckUI/m_rollButton");
        m_game.RunUntil(() => UiDriver.Look().Control($"{result}/m_back") is not null);
        player.Continue();

        m_game.AssertInStep();
        Assert.NotNull(player.Game.SaveData.EncounterModifier);
    }

    [Fact]
    public void When_the_page_of_a_completed_quest_opens_its_reward_is_counted_and_its_panel_gone()
    {
        // This board's side quest asks for a failed skill check.
        var player = new BoardPlayer(m_game, state =>
        {
            state.m_storyStepIndex = 4;
            state.m_playerTileIndex = 3;
        }, "standing-water");
        player.Throw(1);
        player.Await<SkillCheckUI>();
        BoardPlayer.Fix(m_game, 1);
        m_game.Click("SkillCheckUI/m_rollButton", "SkillCheckFailUI/m_back");

        player.Await<StoryGoalInfoUI>();
        Assert.Equal(0, SKUTravel.GetTotalAmount(GOLD));
        Assert.False(player.HUD.Owner.Find("m_sideGoal")!.IsActive);
    }

    [Fact]
    public void A_skill_check_says_which_earlier_effect_it_replaces()
    {
        var player = BoardPlayer.OnTheWayTo("trial", m_game, "standing-water");
        player.Game.SaveData.SetEncounterModifier(
            new() { AugmentTID = TestContent.Id("augments/last-fold"), TurnCount = 2, TeamID = CombatTeamID.Player });
        player.Await<SkillCheckUI>();

        Assert.Contains("replaces Last Fold", TextOf("SkillCheckUI/m_successPreview/m_augmentText"));
    }

    [Theory]
    [InlineData("water", "sel-threewater", "captain-skerry")]
    [InlineData("fire", "pip-cinderbrush", "knuckle-moll")]
    public void A_skill_check_chooses_the_hero_with_the_best_bonus(string element, string hero, string hiredForTheTower)
    {
        var card = new SkillCheckCardTemplate().With("m_element", TestContent.Id($"descriptors/elements/{element}")).With("m_elementMod", 2);
        m_game.Arrange(call => call.Changes.AddMercenary(
            call.Session.MercenarySettings.CreateMercenary(TestContent.Library.Get<CombatantTemplate>($"heroes/{hiredForTheTower}"), 0,
                call.Session.TowerSettings.TowerModeDescriptor, call.Session),
            Roster.SOURCE));

        Assert.Equal(TestContent.Id($"heroes/{hero}"), SkillCheckUI.ChooseHero(m_game.Session, card).CombatantTID);
    }

    [Fact]
    public void The_last_board_leads_home_if_it_does_not_open_the_map()
    {
        var board = TestContent.Id("boards/the-last-drawer");
        m_game.Session.BoardSettings.With("m_boardsToNotOpenAdventureMapOn", new List<int> { board });
        var player = new BoardPlayer(m_game, board: "the-last-drawer");
        player.Continue();
        BoardCompleteUI.OpenUI(MORVUISettings.Instance.JourneyCompleteUITID, player.Game, () => { });
        m_game.App.Run(3);

        UiDriver.Click("JourneyCompleteUI/m_back");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true });
        m_game.App.Run(1);
        Assert.False(UIManager.Instance.IsOpen<AdventureMapUI>());
    }

    [Fact]
    public void A_card_in_hand_shows_where_it_leads_and_moves_the_token_without_a_roll()
    {
        m_game.Arrange(call => call.Changes.Grant([new SKUAmount("ZL-MORV2-CARD-SMALL-STEP", 1)], "test"));
        var player = new BoardPlayer(m_game);
        var throws = m_game.Session.GetBalance("ZL-MORV2-BASIC-3");
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();
        m_game.App.Run(0.1f);
        Assert.All(player.HUD.Owner.Find("side")!.All<CoreButton>(), button => Assert.False(button.IsInteractable));

        UiDriver.Click("CardInventoryUI/card");
        m_game.App.Run(0.1f);
        Assert.Equal(1, player.Game.Visual!.Goal!.Tile.TileIndex);
        UiDriver.Click("CardInventoryUI/card");
        m_game.App.Run(0.1f);
        player.Continue();

        player.AssertOn(1);
        Assert.Equal(throws, m_game.Session.GetBalance("ZL-MORV2-BASIC-3"));
    }

    [Fact]
    public void A_card_in_the_hand_moves_as_a_whole_when_it_is_dragged()
    {
        m_game.Arrange(call => call.Changes.Grant([new("ZL-MORV2-CARD-HOMING-PIGEON", 1)], "test"));
        var player = new BoardPlayer(m_game);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();
        var card = Scene.All<InventoryCardEntry>().Single().Owner;
        var home = Assert.Single(card.All<Image>(), image => image.Sprite is not null).Owner;
        var name = card.Find("m_nameText")!;
        var lay = home.Position;
        var apart = home.Position - name.Position;

        var point = CameraHelpers.CameraOf(card)!.ToScreen(UICanvas.MiddleOf(card.Box!)).AsVector2();
        Input.Feed(new(Key.Mouse0, true, point));
        m_game.App.Run(0.1f);
        Input.Feed(new(Key.None, false, point + new Vector2(0, 100)));
        m_game.App.Run(0.1f);

        Assert.NotEqual(lay, home.Position);
        Assert.Equal(0, Vector3.Distance(apart, home.Position - name.Position), 0.01);
    }

    [Fact]
    public void Cards_bought_from_the_hand_lie_in_it_afterwards()
    {
        m_game.Arrange(call => call.Changes.Grant([new("ZL-MORV2-CARD-HOMING-PIGEON", 1)], "test"));
        var player = new BoardPlayer(m_game);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();
        m_game.Click("CardInventoryUI/m_button");

        // Whatever arrives meanwhile, such as player XP, waits until the board is uncovered.
        player.Game.Processor!.QueueAction(new PlayPlayerXPLevelChangeAnimsAction());
        m_game.Arrange(call => call.Changes.Grant([new("ZL-MORV2-CARD-SMALL-STEP", 1)], "test"));
        m_game.Click("ShopUI/m_back");
        Assert.Equal(2, Scene.All<InventoryCardEntry>().Count);
    }

    [Fact]
    public void While_a_fight_is_pending_the_hand_can_be_looked_at_but_no_card_can_be_used()
    {
        m_game.Arrange(call => call.Changes.Grant([new SKUAmount("ZL-MORV2-CARD-SMALL-STEP", 1)], "test"));
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();
        player.AssertOn(3);

        m_game.Click("BoardHUDUI/m_cardsButton", "CardInventoryUI/card", "CardInventoryUI/card");

        Assert.Equal("The fight comes first. Then you can play cards again.", TextOf("CardInventoryUI/m_descriptionText"));
        Assert.Equal(1, m_game.Session.GetCardCount(TestContent.Id("cards/hand/small-step")));
    }

    [Fact]
    public void No_card_can_be_played_before_the_board_has_shown_the_results_of_a_turn()
    {
        m_game.Arrange(call => call.Changes.Grant([new SKUAmount("ZL-MORV2-CARD-SMALL-STEP", 1)], "test"));
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        var board = player.Game.CurrentBoardInstance;
        m_game.RunUntil(() => board.CurrentTurn is null && PlayerPanel.Animating);

        CardInventoryUI.OpenUI(player.Game);
        bool IsClosed() => Scene.All<InventoryCardEntry>().Single().Owner.Find("m_disabledRoot")!.IsActive;
        Assert.True(IsClosed());

        m_game.RunUntil(() => !player.Game.Processor!.IsProcessing);
        Assert.False(IsClosed());
    }

    [Fact]
    public void A_card_can_be_bought_from_the_hand_while_the_gems_last_and_played_by_dragging_it_onto_the_board()
    {
        m_game.Arrange(call => call.Changes.Grant([new("ZL-MORV2-CARD-SMALL-STEP", 1), new(Roster.GEMS, 15)], Roster.SOURCE));
        var player = new BoardPlayer(m_game);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();

        UiDriver.Drag("CardInventoryUI/card", new(200, 20));
        UiDriver.Click("CardInventoryUI/m_inspectButton");
        player.Await<InventoryCardInspectorUI>();
        for (var tries = 0; tries < 2; tries++)
        {
            UiDriver.Click("InventoryCardInspectorUI/m_buyButton");
            m_game.App.Run(1);
        }

        Assert.Equal((5, "×2"), (m_game.Session.GetBalance(Roster.GEMS), TextOf("CardInventoryUI/m_countText")));
        for (var screens = 0; screens < 2; screens++)
        {
            UiDriver.Press(Key.Back);
            m_game.App.Run(1);
        }

        Assert.True(UiDriver.Find<Image>("CardInventoryUI/m_alertItem/seal").IsLive);
        UiDriver.Drag("CardInventoryUI/card", new(200, 200));
        player.Continue();
        player.AssertOn(1);
        m_game.RunUntil(() => !UiDriver.Find<Image>("BoardHUDUI/m_cardsButton/seal").IsLive, atMost: 1);
        m_game.RunUntil(() => m_game.Session.AlertsSaveData.UnseenCardIDs.Count == 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void While_a_lesson_asks_for_one_card_no_other_can_be_played_and_the_hand_stays_open(bool otherWasChosenBefore)
    {
        string[] cards = ["SMALL-STEP", "GOOD-STEP"];
        m_game.Arrange(call => call.Changes.Grant([.. cards.Select(card => new SKUAmount($"ZL-MORV2-CARD-{card}", 1))], "test"));
        var player = new BoardPlayer(m_game);
        player.Continue();
        var asked = TestContent.Id("cards/hand/small-step");
        var other = TestContent.Id("cards/hand/good-step");
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();
        InventoryCardEntry Entry(int card) => Scene.All<InventoryCardEntry>().Single(entry => entry.Card!.TID == card);
        if (otherWasChosenBefore)
            Entry(other).Owner.Find("card")!.Get<Button>()!.Click();
        using var lesson = new LessonStep(m_game, """{ "$type": "ForceInventoryCardUseAction", "m_template": "cards/hand/small-step" }""");

        Entry(other).Owner.Find("card")!.Get<Button>()!.Click();
        UiDriver.Drag("CardInventoryUI/card", new(200, 200));
        Assert.All(Scene.All<OpenShopButton>(), slot => slot.Owner.Find("m_button")!.Get<Button>()!.Click());
        Assert.False(UIManager.Instance.IsOpen<ShopUI>());
        UiDriver.Press(Key.Back);
        m_game.App.Run(1);
        Assert.True(UIManager.Instance.IsOpen<CardInventoryUI>());
        Assert.Equal(otherWasChosenBefore, player.Game.Visual!.Goal is not null);

        Entry(asked).Owner.Find("card")!.Get<Button>()!.Click();
        Entry(asked).Owner.Find("card")!.Get<Button>()!.Click();
        m_game.App.Run(0.1f);
        player.Continue();
        player.AssertOn(1);
        Assert.Equal(StatefulAction.ActionResult.Succeeded, lesson.Result);
    }

    [Fact]
    public void An_empty_place_in_the_hand_leads_to_the_card_shop_once_that_is_open()
    {
        var wholeHub = TestContent.Id("tutorials/whole-hub");
        m_game.Arrange(call => call.Changes.Grant([new SKUAmount("ZL-MORV2-CARD-SMALL-STEP", 1)], "test"));
        m_game.ArrangeLessons(lessons => lessons.RemoveCompletedTutorial(wholeHub));
        var player = new BoardPlayer(m_game);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();
        Assert.Equal(5, Scene.All<OpenShopButton>().Count);
        Assert.Null(UiDriver.Look().Control("CardInventoryUI/m_button"));

        UiDriver.Click("CardInventoryUI/m_back");
        m_game.Rest();
        m_game.ArrangeLessons(lessons => lessons.AddCompletedTutorial(wholeHub));
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();
        UiDriver.Click("CardInventoryUI/m_button");
        m_game.RunUntil(() => Scene.All<ShopUI>() is [{ ActiveStore: not null }]);

        Assert.Equal(TestContent.Id("shop/stores/today"), Scene.All<ShopUI>()[0].ActiveStore!.TID);
    }

    [Fact]
    public void Every_board_action_and_every_encounter_owner_has_its_screen_half()
    {
        Assert.Empty(Without<BoardAction, IBoardActionOnScreen>());
        Assert.Empty(Without<EncounterOwner, IEncounterOwnerOnScreen>());

        static List<Type> Without<TRule, TRole>() => [.. typeof(TRule).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(TRule)) && !type.IsAbstract && OnScreen.HalfOf<TRole>(type) is null)];
    }

    private void AssertStored()
    {
        Assert.Single(m_game.Session.StorageSaveData.StorageItems);
        m_game.Click("StorageHowItWorksUI/m_back");
        Assert.Contains("Stored", UiDriver.Look().Texts("RewardsUI"));
        m_game.Click("RewardsUI/m_back");
    }
}
