namespace MORV.Tests;

/// <summary>Screens that appear only in one place or at one moment. The tests reach them as a player does.</summary>
public sealed class RareScreenTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(3, "StoryAndSubGoalInfoUI")]
    [InlineData(4, "StoryGoalInProgress")]
    public void A_quest_is_shown_alone_or_beside_the_other_active_one(int step, string screen)
    {
        new BoardPlayer(m_game, board =>
        {
            board.m_storyStepIndex = step;
            board.m_playerTileIndex = 4;
        }).Continue();
        m_game.Click("BoardHUDUI/m_storyGoalButton");
        Assert.True(UIManager.Instance.IsOpen(TestContent.Id($"screens/Board/{screen}")));
    }

    [Fact]
    public void A_hero_for_hire_can_be_looked_at()
    {
        new BoardHiringShot().Show(m_game);
        UiDriver.Click(Ways.Pressable().Find(control => control.Path.Contains("/m_entries/")));
        m_game.Rest();
        Assert.True(UIManager.Instance.IsOpen<RenderedCharacterInspectorUI>(), string.Join('\n', Ways.Pressable()));
        Assert.NotEqual("Level 1", TextOf("RenderedCharacterInspectorUI/m_levelText"));
    }

    [Fact]
    public void The_last_scene_of_the_campaign_shows_the_die()
    {
        m_game.MakeFinished();
        m_game.Enter(new BoardGamePhase(new(m_game.Session.CurrentCampaignBoard)));
        m_game.RunUntil(() =>
        {
            if (Ways.Pressable().Control("DialogueScene/m_advanceButton") is { } advance)
                UiDriver.Click(advance);
            return UIManager.Instance.IsOpen(TestContent.Id("screens/Tutorial/items/Die"));
        }, 60);
    }

    [Fact]
    public void A_new_guild_is_told_which_guild_level_its_shop_requires()
    {
        GuildManagerTests.Found(m_game);
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/shop", "ShopUI/guild");
        foreach (var ware in Ways.Pressable().FindAll(control => control.Is("ShopDisplayEntry/m_buttonAnchor")))
        {
            if (UIManager.Instance.IsOpen<NotEnoughGuildLevelUI>())
                break;
            UiDriver.Click(ware);
            m_game.Rest();
            if (!UIManager.Instance.IsOpen<NotEnoughGuildLevelUI>())
                m_game.Press(Key.Back);
        }
        Assert.True(UIManager.Instance.IsOpen<NotEnoughGuildLevelUI>());
    }

    [Fact]
    public void Items_for_which_the_inventory_is_full_go_to_the_storage_and_the_player_is_told_what_that_is()
    {
        m_game.Arrange(call =>
        {
            var gear = call.Session.ItemFactory.AllCreators.Select(creator => creator.ProductID).Where(sku => sku.Contains("-GEAR-")).Take(8).ToList();
            call.Changes.Give(gear[0], MORVConsts.MAX_GEAR_LIMIT);
            new Mailbox(call.Transaction, call.PlayerID).SendUnclaimedRewards(gear.Select(sku => new SKUAmount(sku, 1)));
        });
        MailboxManager.Instance.Init();
        m_game.RunUntil(() => MailboxManager.Instance.Mail.Count == 2);
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/mail");
        UiDriver.Click(Ways.Pressable().FindLast(control => control.Is("InboxMessageEntry/open")));
        m_game.Click("InboxMessageDetailsUI/m_collectButton");
        Assert.True(UIManager.Instance.IsOpen(MORVUISettings.Instance.StorageHowItWorksUITID), string.Join('\n', UiDriver.Look()));
    }

    [Fact]
    public void A_journey_ends_with_a_screen_of_its_own()
    {
        m_game.MakeFinished();
        var board = m_game.Session.AdventureMapSettings.GenerateOrderedListOfRelicBoards()[0];
        m_game.Arrange(call =>
        {
            BoardBot.Train(call.Session, 45);
            BoardSetUp.LayOut(call.Changes, board, storyStepIndex: call.Session.Loader.Require<BoardTemplate>(board).StoryStepCount - 1);
        });
        m_game.Enter(new BoardGamePhase(new(board)));
        List<int> told = [];
        DialogueManager.OnDialogueStart += told.Add;
        new ScreenBot(m_game).PlayUntil<BoardCompleteUI>();
        Assert.True(UIManager.Instance.IsOpen(MORVUISettings.Instance.JourneyCompleteUITID));

        // A journey has no dialogues.
        Assert.Empty(told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_ziggurat_shows_who_is_fighting_an_enemy_and_who_has_defeated_it(bool hasWon)
    {
        new ZigguratStoolsShot().Show(m_game);
        foreach (var climb in Ways.Pressable().FindAll(control => control.Path.Contains("/ZigguratEnemyEntry/")))
        {
            UiDriver.Click(climb);
            m_game.Rest();
            if (hasWon ? UIManager.Instance.IsOpen<EnemyDefeatedUI>() : UIManager.Instance.IsOpen<EncounterInProgressUI>())
                return;
            m_game.Press(Key.Back);
        }
        Assert.Fail($"no fight or victory is announced; the screen offers\n{string.Join('\n', Ways.Pressable())}");
    }

    [Fact]
    public void A_talent_tree_and_an_amulet_case_and_a_hero_can_be_inspected()
    {
        m_game.MakeFinished();
        m_game.Enter(new LobbyPhase());
        m_game.GoHome();
        m_game.Click("HomeUI/heroes", "openSheet", "m_talentsButton", "openHedge", "hedge/node-6");
        Assert.True(UIManager.Instance.IsOpen<TalentNodeInspectorUI>());

        m_game.GoHome();
        m_game.Click("HomeUI/m_cellars/m_button", "locket-case/info");
        Assert.True(UIManager.Instance.IsOpen<GearDungeonInfoUI>());

        m_game.GoHome();
        m_game.Click("HomeUI/m_cellars/m_button", "coal/enter", "level1/m_goButton");
        UiDriver.Drag("CharacterSelectionUI/maud-lanternhand", Vector2.Zero, seconds: 2.1f);
        m_game.Rest();
        Assert.True(UIManager.Instance.IsOpen<InCombatCharacterInspectorUI>() || UIManager.Instance.IsOpen<CharacterLibraryUI>());
    }

    [Fact]
    public void After_the_first_week_the_calendar_has_thirty_evenings()
    {
        new ThirtyEveningsShot().Show(m_game);
        m_game.Enter(new HomePhase());
        m_game.GoHome();
        m_game.Click("HomeUI/daily");
        Assert.True(UIManager.Instance.IsOpen(TestContent.Id("screens/Goals/DailyRewardsUI")));
    }

    [Fact]
    public void A_tournament_keeps_a_record_of_its_fights()
    {
        TournamentShot.Open(m_game);
        m_game.Enter(new HomePhase());
        m_game.GoHome();
        m_game.Click("HomeUI/events", $"activity{TestContent.Id("activities/tournaments/old-heron")}/m_open", "PvPTournamentsUI/m_recordButton", "PvPTournamentRecordEntry/recap");
        Assert.True(UIManager.Instance.IsOpen<PvPTournamentRecapUI>());
    }

    [Fact]
    public void In_the_tower_the_heroes_are_shown_with_their_wounds()
    {
        var player = new BoardPlayer(m_game, TowerRun.Begin(m_game));
        player.Continue();
        m_game.Click("BoardHUDUI/m_libraryButton");
        Assert.True(UIManager.Instance.IsOpen<CharacterLibraryUI_Consumable>());
    }

    [Fact]
    public void A_thief_on_the_board_damages_the_contents_of_the_stash() =>
        BoardPlayer.Before<ForgeSabotagedUI>(m_game, "the-toy-cupboard", "thief");

    [Fact]
    public void The_twilight_halls_explain_themselves()
    {
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Enter(new HomePhase());
        m_game.GoHome();
        m_game.Click("HomeUI/events", $"activity{TestContent.Id("activities/twilight-halls")}/m_open", "TwilightHallsUI/info");
        Assert.True(UIManager.Instance.IsOpen(TestContent.Id("screens/Activities/Halls/TwilightHallsInfoUI")));
    }
}
