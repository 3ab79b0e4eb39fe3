namespace MORV.Tests;

/// <summary>What only the boards of the tower show: resurrect tiles, and a party that has been defeated.</summary>
public sealed class TowerBoardTests : IDisposable
{
    private const string REVIVE = "CombatantResurrectionUI/m_resurrectButton";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_quest_of_a_tower_floor_promises_the_rewards_of_the_floor()
    {
        var player = new BoardPlayer(m_game, TowerRun.Begin(m_game));
        player.Await<StoryGoalInfoUI>();

        var paid = m_game.Session.TowerSettings.GetProgressionForTowerLevel(0, m_game.Session)!.BonusRewards.Single();
        AssertPromised();

        // When the end of this floor is shown, the session is already on the next floor.
        var game = player.Game;
        player.Continue();
        m_game.Session.BoardSaveData.TowerState.AdvanceFloor(m_game.Session.TowerSettings);
        StoryGoalInfoUI.OpenUI(game, game.CurrentBoardInstance.CurrentGoalInstance!, StoryGoalInfoUI.InfoType.InProgress);
        m_game.App.Run(1);
        AssertPromised();

        void AssertPromised() =>
            Assert.Contains(UiDriver.Look(), sight => sight.Path.Contains("m_displayInfoList") && sight.Text == $"{paid.Amount}");
    }

    [Fact]
    public void A_resurrect_tile_cannot_be_left_and_revives_only_the_chosen_hero_even_after_a_restart()
    {
        var player = TowerRun.AtTheWake(m_game, "pip-cinderbrush", "maud-lanternhand");
        m_game.Restart();
        player.Enter();
        var cards = player.Await<CombatantResurrectionUI>().Owner.All<CharacterEntry>();
        var shown = cards.ConvertAll(card => card.InitData!);
        m_game.Press(Key.Back);
        Assert.False(UiDriver.Find<Button>(REVIVE).IsInteractable);
        Assert.True(shown is [var first, var second] && first.Power >= second.Power);

        UiDriver.Click(Reflexes.Ways(UiDriver.Look())[1]);
        UiDriver.Click(REVIVE);
        m_game.RunUntil(() => cards.Exists(card => card.InitData?.SaveData?.m_remainingHealthPerc == CombatantSaveData.FULL_HEALTH)); // the hero is shown standing again
        player.Continue();

        player.AssertOn(TowerRun.WAKE);
        Assert.Equal([0, CombatantSaveData.FULL_HEALTH],
            shown.Select(hero => m_game.Session.GetCombatantSaveData(hero.SaveData!.InventoryID)!.m_remainingHealthPerc));
    }

    [Theory]
    [InlineData("m_back")]
    [InlineData("m_resurrectButton", "pip-cinderbrush")] // the only hero is already chosen
    public void A_resurrect_tile_without_a_choice_takes_one_click(string button, params string[] fallen)
    {
        var player = TowerRun.AtTheWake(m_game, fallen);
        m_game.Press(Key.Back);
        Assert.True(UIManager.Instance.IsOpen<CombatantResurrectionUI>());

        UiDriver.Click($"CombatantResurrectionUI/{button}");
        m_game.RunUntil(() => player.HUD.CanRoll);

        player.AssertOn(TowerRun.WAKE);
        Assert.DoesNotContain(m_game.Session.Combatants, hero => hero.m_remainingHealthPerc == 0);
    }

    [Fact]
    public void A_resurrect_tile_ends_for_game_and_service_if_the_fallen_have_recovered_meanwhile()
    {
        var player = TowerRun.AtTheWake(m_game, "pip-cinderbrush");
        m_game.Service.Arrange(Platform.Login.LoginIDs.CID, call => call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0.5f);
        m_game.Restart();
        player.Enter();
        player.Await<CombatantResurrectionUI>();

        UiDriver.Click("CombatantResurrectionUI/m_back");
        m_game.RunUntil(() => player.HUD.CanRoll);

        player.AssertOn(TowerRun.WAKE);
    }

    [Theory]
    [InlineData("confirm", false)]
    [InlineData("cancel", true)]
    [InlineData("confirm", false, true)] // it opens first
    public void A_player_whose_party_has_fallen_is_asked_whether_to_leave(string answer, bool stays, bool hasFullDrawer = false)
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
        UiDriver.Click($"MessageBox/{answer}");
        m_game.App.Run(3);
        if (stays)
            player.Continue();

        m_game.AssertInStep();
        Assert.Equal((stays, stays), (m_game.Session.BoardSaveData.TowerState.SessionActive, BoardHUDUI.Current is { CanRoll: true }));
        Assert.Equal(!stays, UIManager.Instance.IsOpen<TowerUI>());
    }

    [Theory]
    [InlineData("m_libraryButton")]
    [InlineData("m_rollButton")] // to the choice of the team
    public void Healing_by_a_health_flask_shows_beside_the_board_before_the_next_roll(string button)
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
    public void A_health_flask_used_beside_the_board_heals_the_team_that_waits_for_the_fight()
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call =>
        {
            call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1;
            call.Session.Hero("button").m_unlocked = true;
            call.Session.Hero("button").m_remainingHealthPerc = 0.25f;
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
    public void A_fight_after_the_tower_has_closed_is_refused_with_a_clear_message_and_not_offered_again()
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call => call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1);
        var player = new BoardPlayer(m_game, floor);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD is { HasPendingUI: true, CanRoll: true });
        var offer = (IEncounterCardState)player.Game.SaveData.CurrentTurn!.State!;
        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(
            m_game.Session.Loader.Require<EncounterCardTemplate>(offer.EncounterCardTID), player.Game);
        setUp.TryOpenCharacterSelectUI();
        m_game.Service.Clock.Advance(m_game.Session.TowerSettings.Schedule.Duration);

        setUp.EnterEncounter();
        player.Await<MessageBox>();
        Assert.Null(UiDriver.Look().Control("MessageBox/cancel"));
        m_game.Click("MessageBox/confirm");

        Assert.False(UIManager.Instance.IsOpen<CharacterSelectionUI>());
        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
    }

    [Fact]
    public void A_defeat_is_rejected_without_the_summary_that_reports_its_wounds()
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call => call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1);
        var player = new BoardPlayer(m_game, floor);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD.HasPendingUI);
        var offer = (IEncounterCardState)player.Game.SaveData.CurrentTurn!.State!;
        var card = m_game.Session.Loader.Require<EncounterCardTemplate>(offer.EncounterCardTID);
        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(card, player.Game);
        PlayerDataManager.Instance.ResolveEncounterCard(floor, setUp, (_, _) => { }, new FailingErrorHandler());
        m_game.AssertInStep();

        m_game.Service.Arrange(Platform.Login.LoginIDs.CID, call => Assert.Throws<Refusal>(() => new BattleCalls(call)
            .ProcessEncounterResults(new() { EncounterTID = card.TID, Owner = setUp.Owner, Result = EncounterResultType.Loss })));
    }

    [Fact]
    public void A_player_who_stays_with_only_fallen_heroes_can_look_at_a_fight_and_still_leave_the_tower()
    {
        var floor = TowerRun.Begin(m_game);
        m_game.Arrange(call =>
        {
            call.Session.GetBoardState(floor)!.m_playerTileIndex = TowerRun.STAIR - 1;
            foreach (var hero in call.Session.Combatants.Where(hero => hero.m_unlocked))
                hero.m_remainingHealthPerc = 0;
            call.Session.GetBoardState(floor)!.m_lastAcceptedStoryGoalIndex = 0;
        });
        var player = new BoardPlayer(m_game, floor);
        player.Await<MessageBox>();
        m_game.Press(Key.Back);
        player.Throw(1);
        m_game.RunUntil(() => player.HUD is { HasPendingUI: true, CanRoll: true });
        m_game.App.Run(1);

        m_game.Click("BoardHUDUI/m_rollButton");
        Assert.False(UiDriver.Find<Button>("CharacterSelectionUI/m_fight").IsInteractable);
        m_game.Press(Key.Back);
        m_game.Click("ResourcesUI/m_home", "MessageBox/confirm");
        m_game.App.Run(3);
        m_game.AssertInStep();
        Assert.False(m_game.Session.BoardSaveData.TowerState.SessionActive);
    }
}

/// <summary>Lets a player who has finished the campaign climb the tower.</summary>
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
        game.RunUntil(() => game.Session.BoardSaveData.TowerState.TowerOpen);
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
            {
                hero.m_unlocked = true;
                hero.m_remainingHealthPerc = 0;
            }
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
        UiDriver.Click(Reflexes.Ways(UiDriver.Look())[1]);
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

/// <summary>Wounds last in the tower, so they are shown beside the board.</summary>
internal sealed class BoardWoundsShot : IShot
{
    public void Show(GameRig game)
    {
        var floor = TowerRun.Begin(game);
        game.Arrange(call =>
        {
            call.Session.Hero("maud-lanternhand").m_remainingHealthPerc = 0.8f;
            call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0.2f;
            call.Session.Hero("sel-threewater").m_remainingHealthPerc = 0;
        });
        new BoardPlayer(game, floor).Continue();
    }
}
