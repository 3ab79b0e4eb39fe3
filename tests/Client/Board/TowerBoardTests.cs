namespace MORV.Tests;

/// <summary>What only the boards of the tower show: wakes, and a party that has fallen.</summary>
public sealed class TowerBoardTests : IDisposable
{
    private const string REVIVE = "CombatantResurrectionUI/m_resurrectButton";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_quest_of_a_floor_promises_what_the_floor_itself_pays()
    {
        var player = new BoardPlayer(m_game, TowerRun.Begin(m_game));
        player.Await<StoryGoalInfoUI>();

        var paid = m_game.Session.TowerSettings.GetProgressionForTowerLevel(0, m_game.Session)!.m_bonusRewards.Single();
        AssertPromised();

        // Its end is shown when the run is on the next floor already.
        var game = player.Game;
        player.Continue();
        m_game.Session.BoardSaveData.TowerState.AdvanceFloor(m_game.Session.TowerSettings);
        StoryGoalInfoUI.OpenUI(game, game.CurrentBoardInstance.CurrentGoalInstance!, StoryGoalInfoUI.InfoType.InProgress);
        m_game.App.Run(1);
        AssertPromised();

        void AssertPromised() =>
            Assert.Contains(Hand.Look(), sight => sight.Path.Contains("m_displayInfoList") && sight.Text == $"{paid.Amount}");
    }

    [Fact]
    public void A_wake_cannot_be_left_and_stands_up_only_the_hero_who_is_chosen_also_after_a_restart()
    {
        var player = TowerRun.AtTheWake(m_game, "pip-cinderbrush", "maud-lanternhand");
        m_game.Restart();
        player.Enter();
        var cards = player.Await<CombatantResurrectionUI>().Owner.All<CharacterEntry>();
        var shown = cards.ConvertAll(card => card.InitData!);
        m_game.Press(Key.Back);
        m_game.Click("OptionsUI/m_back");
        Assert.False(Hand.The<Button>(REVIVE).IsInteractable);
        Assert.True(shown is [var first, var second] && first.Power >= second.Power);

        Hand.Click(Reflexes.Ways(Hand.Look())[1]);
        Hand.Click(REVIVE);
        m_game.RunUntil(() => cards.Exists(card => card.InitData?.SaveData?.m_remainingHealthPerc == CombatantSaveData.FULL_HEALTH)); // seen standing
        player.Continue();

        player.AssertOn(TowerRun.WAKE);
        Assert.Equal([0, CombatantSaveData.FULL_HEALTH],
            shown.Select(hero => m_game.Session.GetCombatantSaveData(hero.SaveData!.InventoryID)!.m_remainingHealthPerc));
    }

    [Theory]
    [InlineData("m_back")]
    [InlineData("m_resurrectButton", "pip-cinderbrush")] // the only one is chosen already
    public void A_wake_without_a_choice_takes_one_click(string button, params string[] fallen)
    {
        var player = TowerRun.AtTheWake(m_game, fallen);

        Hand.Click($"CombatantResurrectionUI/{button}");
        m_game.RunUntil(() => player.HUD.CanRoll);

        player.AssertOn(TowerRun.WAKE);
        Assert.DoesNotContain(m_game.Session.Combatants, hero => hero.m_remainingHealthPerc == 0);
    }

    [Fact]
    public void A_wake_whose_fallen_have_got_up_meanwhile_is_ended_on_both_sides()
    {
        var player = TowerRun.AtTheWake(m_game, "pip-cinderbrush");
        m_game.Service.Arrange(Platform.Login.LoginIDs.CID, call => call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0.5f);
        m_game.Restart();
        player.Enter();
        player.Await<CombatantResurrectionUI>();

        Hand.Click("CombatantResurrectionUI/m_back");
        m_game.RunUntil(() => player.HUD.CanRoll);

        player.AssertOn(TowerRun.WAKE);
    }

    [Theory]
    [InlineData("confirm", false)]
    [InlineData("cancel", true)]
    [InlineData("confirm", false, true)] // it opens first
    public void A_party_that_has_fallen_is_asked_whether_it_leaves(string answer, bool stays, bool hasFullDrawer = false)
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call =>
        {
            call.Session.GetBoardState(floor)!.m_lastAcceptedStoryGoalIndex = 0;
            foreach (var hero in call.Session.BoardTeam.Select(call.Session.GetCombatantSaveData))
                hero?.m_remainingHealthPerc = 0;
            if (hasFullDrawer)
                new BoardConsoleCalls(call).CSRAddStashXP(new() { BoardTID = floor, Amount = 100 });
        });
        var player = new BoardPlayer(m_game, floor);
        if (hasFullDrawer)
        {
            player.Await<StashUI>();
            m_game.Click("StashUI/m_rollButton", "StashUI/m_back");
        }
        player.Await<MessageBox>();

        m_game.App.Run(0.5f);
        Hand.Click($"MessageBox/{answer}");
        m_game.App.Run(3);
        if (stays)
            player.Continue();

        m_game.AssertInStep();
        Assert.Equal((stays, stays), (m_game.Session.BoardSaveData.TowerState.m_sessionActive, BoardHUDUI.Current is { CanRoll: true }));
    }

    [Theory]
    [InlineData("m_libraryButton")]
    [InlineData("m_rollButton")] // to the choice of the team
    public void What_broth_has_healed_shows_beside_the_board_before_the_next_throw(string button)
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call =>
        {
            call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1;
            foreach (var hero in call.Session.Combatants)
                hero.m_remainingHealthPerc = 0.3f;
        });
        var player = new BoardPlayer(m_game, floor);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD is { HasPendingUI: true, CanRoll: true });

        m_game.Click($"BoardHUDUI/{button}");
        CurrencyHelpers.TryConsume(m_game.Session.GetCurrencyTemplate(TestSKUs.BROTH)!, floor, null);
        m_game.Settle();
        m_game.Press(Key.Back);

        var bars = player.HUD.Owner.All<Image>().Where(image => image.Owner.Name == "m_healthFill").ToList();
        Assert.NotEmpty(bars);
        Assert.All(bars, bar => Assert.Equal(0.6f, bar.Fill, 0.01f));
    }

    [Fact]
    public void Broth_is_for_the_team_that_waits_also_beside_the_board()
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call =>
        {
            call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1;
            (call.Session.Hero("button").m_unlocked, call.Session.Hero("button").m_remainingHealthPerc) = (true, 0.25f);
            call.Changes.Give(TestSKUs.BROTH);
        });
        var player = new BoardPlayer(m_game, floor);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD is { HasPendingUI: true, CanRoll: true });
        m_game.Click("BoardHUDUI/m_rollButton", "CharacterSelectionUI/button", "CharacterSelectionUI/place-2");
        m_game.Press(Key.Back);

        m_game.Click("BoardHUDUI/m_libraryButton", "CharacterLibraryUI_Consumable/m_consumableButtonObjects", "MessageBox/confirm");
        m_game.Press(Key.Back);

        m_game.AssertInStep();
        Assert.Equal(0.55f, m_game.Session.Hero("button").m_remainingHealthPerc);
        Assert.Contains(player.HUD.Owner.All<PartyPortrait>(), place => place.HeroID == m_game.Session.Hero("button").InventoryID);
    }

    [Fact]
    public void A_fight_after_the_towers_time_is_refused_in_plain_words_and_not_offered_again()
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call => call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1);
        var player = new BoardPlayer(m_game, floor);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD is { HasPendingUI: true, CanRoll: true });
        var offer = (IEncounterCardState)player.Game.SaveData.m_currentTurn!.State!;
        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(
            m_game.Session.Loader.Require<EncounterCardTemplate>(offer.EncounterCardTID), player.Game);
        setUp.TryOpenCharacterSelectUI();
        m_game.Service.Clock.Advance(m_game.Session.TowerSettings.m_schedule.Duration);

        setUp.EnterEncounter();
        player.Await<MessageBox>();
        Assert.Null(Hand.Look().Control("MessageBox/cancel"));
        m_game.Click("MessageBox/confirm");

        Assert.False(UIManager.Instance.IsOpen<CharacterSelectionUI>());
        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
    }

    [Fact]
    public void A_defeat_is_not_taken_without_the_summary_that_tells_its_wounds()
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call => call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1);
        var player = new BoardPlayer(m_game, floor);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD.HasPendingUI);
        var offer = (IEncounterCardState)player.Game.SaveData.m_currentTurn!.State!;
        var card = m_game.Session.Loader.Require<EncounterCardTemplate>(offer.EncounterCardTID);
        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(card, player.Game);
        PlayerDataManager.Instance.ResolveEncounterCard(floor, setUp, (_, _) => { }, new FailingErrorHandler());
        m_game.AssertInStep();

        m_game.Service.Arrange(Platform.Login.LoginIDs.CID, call => Assert.Throws<Refusal>(() => new BattleCalls(call)
            .ProcessEncounterResults(new() { EncounterTID = card.TID, Owner = setUp.Owner, Result = EncounterResultType.Loss })));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fight_that_nobody_is_left_for_offers_the_way_out_again(bool oneStands)
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call =>
        {
            call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1;
            foreach (var hero in call.Session.Combatants.Where(hero => hero.m_unlocked))
                hero.m_remainingHealthPerc = 0;
            call.Session.Hero("knuckle-moll").m_unlocked = oneStands;
            call.Session.GetBoardState(floor)!.m_lastAcceptedStoryGoalIndex = 0;
        });
        var player = new BoardPlayer(m_game, floor);
        player.Await<MessageBox>();
        m_game.Press(Key.Back);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD is { HasPendingUI: true, CanRoll: true });
        m_game.App.Run(1);

        m_game.Click("BoardHUDUI/m_rollButton");
        Assert.Equal((oneStands, !oneStands), (UIManager.Instance.IsOpen<CharacterSelectionUI>(), UIManager.Instance.IsOpen<MessageBox>()));

        if (oneStands)
            Hand.Press(Key.Back);
        else
            Hand.Click("MessageBox/confirm");
        m_game.App.Run(3);
        m_game.AssertInStep();
        Assert.Equal(oneStands, m_game.Session.BoardSaveData.TowerState.m_sessionActive);
    }
}

/// <summary>A player who has finished the campaign climbs the tower.</summary>
internal static class TowerRun
{
    public const int WAKE = 10;
    public const int STAIR = 15;

    /// <returns>The board of the first floor.</returns>
    public static int Begin(GameRig game)
    {
        game.Arrange(call =>
        {
            call.Session.FinishBoards();
            call.Changes.Give(Roster.GOLD, 20_000);
        });
        game.Advance(TimeSpan.FromDays(3));
        game.RunUntil(() => game.Session.BoardSaveData.TowerState.m_towerOpen);
        PlayerDataManager.Instance.EnterTowerSection(0, null, new FailingErrorHandler());
        game.Settle();
        return game.Session.CurrentTowerBoardTID;
    }

    public static BoardPlayer AtTheWake(GameRig game, params string[] fallen)
    {
        var floor = Begin(game);
        game.Arrange(call =>
        {
            call.Session.GetBoardState(floor)!.m_playerTileIndex = WAKE - 1;
            foreach (var hero in fallen.Select(call.Session.Hero))
                (hero.m_unlocked, hero.m_remainingHealthPerc) = (true, 0);
        });
        var player = new BoardPlayer(game, floor);
        player.Throw(1);
        player.Await<CombatantResurrectionUI>();
        return player;
    }
}

internal sealed class BoardWakeShot : IShot
{
    public void Show(GameRig game)
    {
        TowerRun.AtTheWake(game, "pip-cinderbrush", "maud-lanternhand", "ysk-of-the-long-grass", "sir-bristlecomb", "knuckle-moll");
        Hand.Click(Reflexes.Ways(Hand.Look())[1]);
    }
}

internal sealed class BoardHiringShot : IShot
{
    public void Show(GameRig game)
    {
        var floor = TowerRun.Begin(game);
        game.Arrange(call => call.Session.GetBoardState(floor)!.m_playerTileIndex = 7);
        var player = new BoardPlayer(game, floor);
        player.Throw(1);
        player.Await<MerchantCardUI>();
    }
}

/// <summary>Up there wounds last, so they show beside the board.</summary>
internal sealed class BoardWoundsShot : IShot
{
    public void Show(GameRig game)
    {
        var floor = TowerRun.Begin(game);
        game.Arrange(call =>
        {
            (call.Session.Hero("maud-lanternhand").m_remainingHealthPerc, call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc) = (0.8f, 0.2f);
            call.Session.Hero("sel-threewater").m_remainingHealthPerc = 0;
        });
        new BoardPlayer(game, floor).Continue();
    }
}
