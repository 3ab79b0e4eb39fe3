namespace MORV.Tests;

public sealed class StashUITests : IDisposable
{
    private readonly GameRig m_game = new();

    private static int DrawerMeter => Scene.All<StashMeter>().Single().Owner.All<Meter>().Single().MeterCount;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_full_stash_holds_up_the_turn_until_its_free_roll_is_made()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Await<StashUI>();
        m_game.RunUntil(() => UiDriver.Look().Control("StashUI/m_rollButton") is not null);
        m_game.Press(Key.Back);
        Assert.Equal((true, false), (UIManager.Instance.IsOpen<StashUI>(), UIManager.Instance.IsOpen<OptionsUI>()));

        UiDriver.Click("StashUI/m_rollButton");
        m_game.App.Run(4);
        var lit = Assert.Single(Scene.All<StashOutcome>().Index(), outcome => outcome.Item.IsLit);
        Assert.Equal(player.Game.SaveData.CurrentTurn!.StashRewardIndex, lit.Index);

        // A second click in the same place neither buys another throw nor closes the screen before it can be read.
        UiDriver.ClickAgain();
        m_game.App.Run(1);
        UiDriver.Click("StashUI/m_back");
        player.Continue();

        player.AssertOn(1);
        Assert.False(player.Game.IsTurnActive);
        Assert.InRange(DrawerMeter, 0, 20);
    }

    [Fact]
    public void A_full_stash_keeps_its_old_level_until_the_gain_arrives()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();

        player.AssertOn(3);
        Assert.Equal(99, DrawerMeter);
    }

    [Fact]
    public void Further_clicks_after_another_stash_roll_do_not_pay_the_higher_price()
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
            m_game.RunUntil(() => UiDriver.Look().Control($"StashUI/{button}") is not null);
            UiDriver.Click($"StashUI/{button}");
        }
        for (var i = 0; i < 9; i++)
        {
            m_game.App.Run(1);
            UiDriver.ClickAgain();
        }
        Assert.Equal(2, player.Game.CurrentBoardInstance.CurrentTurn!.StashRewardRollCount);
        Assert.True(UiDriver.Find<CoreButton>("StashUI/m_paidRollButton").IsBusy);

        // A player who has had time to read the price can pay.
        m_game.App.Run(1.8f);
        Assert.False(UiDriver.Find<CoreButton>("StashUI/m_paidRollButton").IsBusy);
        UiDriver.ClickAgain();
        m_game.RunUntil(() => player.Game.CurrentBoardInstance.CurrentTurn!.StashRewardRollCount == 3);
    }

    [Fact]
    public void Another_stash_roll_keeps_earlier_rewards_highlighted()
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

        // The running light passes them while the die falls.
        m_game.RunUntil(() => UiDriver.Look().Control("StashUI/m_paidRollButton") is not null);
        BoardPlayer.Fix(m_game, 5);
        UiDriver.Click("StashUI/m_paidRollButton");
        m_game.App.Run(1);
        Assert.All(won, index => Assert.True(Scene.All<StashOutcome>()[index].IsLit));
        m_game.App.Run(4);
        AssertLit();
        var first = Scene.All<StashOutcome>()[won[0]];
        var twice = Scene.All<StashOutcome>()[won[1]];
        Assert.Equal($"Yours: {first.Caption}, {twice.Caption} ×{2 * twice.Amount}", TextOf("StashUI/m_text"));

        void AssertLit() => Assert.Equal(
            won, Scene.All<StashOutcome>().Index().Where(static outcome => outcome.Item.IsLit).Select(static outcome => outcome.Index));

        int Throw(string button, int face)
        {
            BoardPlayer.Fix(m_game, face);
            m_game.RunUntil(() => UiDriver.Look().Control($"StashUI/{button}") is not null);
            UiDriver.Click($"StashUI/{button}");
            m_game.App.Run(4);
            return player.Game.SaveData.CurrentTurn!.StashRewardIndex;
        }
    }

    /// <param name="missing">How many shards the hero still needs, of the four that are won.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void What_is_won_flies_as_the_currencies_into_which_it_was_converted(int missing)
    {
        const string shards = TestSKUs.MAUDS_CLIPPINGS;
        var template = m_game.Session.GetCurrencyTemplate(shards)!;
        m_game.Arrange(call =>
        {
            call.Session.BoardSaveData.SetStashXP(99);
            call.Changes.Grant([new(shards, template.GetConversionLimit(m_game.Session) - missing)], "test");
        });
        var player = new BoardPlayer(m_game, state => state.m_forgeSKUs = [.. Enumerable.Repeat(new SKUAmount(shards, 4), 6)]);
        player.Throw(1);
        player.Await<StashUI>();
        m_game.RunUntil(() => UiDriver.Look().Control("StashUI/m_rollButton") is not null);
        UiDriver.Click("StashUI/m_rollButton");
        m_game.App.Run(0.5f);

        Assert.Equal((missing, (4 - missing) * template.ConvertToCurrency.Amount),
            (SKUTravel.GetQueuedAmount(shards, null), SKUTravel.GetQueuedAmount(template.ConvertToCurrency.ID, null)));
    }

    [Fact]
    public void After_a_restart_the_stash_highlights_the_last_reward_and_keeps_the_others()
    {
        m_game.Arrange(call =>
        {
            call.Session.BoardSaveData.SetStashXP(99);
            call.Changes.Grant([new(AccountingHelpers.GEMS_CURRENCY, 50)], "test");
        });
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Await<StashUI>();
        m_game.Click("StashUI/m_rollButton", "StashUI/m_paidRollButton");
        m_game.Settle();

        m_game.Restart();
        player.Enter();
        player.Await<StashUI>();
        m_game.RunUntil(() => UiDriver.Look().Control("StashUI/m_back") is not null);

        var lit = Assert.Single(Scene.All<StashOutcome>().Index(), outcome => outcome.Item.IsLit);
        Assert.Equal(player.Game.SaveData.CurrentTurn!.StashRewardIndex, lit.Index);
        Assert.Matches("^Yours: .+, and all that you won before.$", TextOf("StashUI/m_text"));
    }

    [Fact]
    public void Pending_rewards_fly_into_the_stash_which_then_closes_by_itself()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();

        SKUTravel.Queue(AccountingHelpers.STASH_XP_CURRENCY, AccountingHelpers.SHOW_STASH_XP, 6);
        player.Game.QueueAction(new PresentStashAction(StashMode.None, SkipUI: false, WaitForTravelEffects: true));
        player.Await<StashUI>();

        m_game.RunUntil(() => player.HUD.CanRoll);
        Assert.Equal(0, SKUTravel.GetTotalAmount(AccountingHelpers.STASH_XP_CURRENCY));
    }

    [Fact]
    public void A_fight_whose_turn_fills_the_stash_first_shows_it_full_and_then_opens_it()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        new BoardPlayer(m_game).FightAtFirstGate().SetAutoPlay(true);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 300);
        m_game.App.Run(3);

        m_game.Click("CombatSummaryUI/m_back");
        UiDriver.Click("RewardsUI/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<StashUI>());

        Assert.Equal("The Drawer", TextOf("StashUI/m_title"));
        Assert.Equal(StashMeter.MaxXP, Scene.All<StashUI>().Single().Owner.All<Meter>().Single().MeterCount);

        m_game.RunUntil(() => UIManager.Instance.IsOpen<StashUI>() && TextOf("StashUI/m_title") == "The Drawer Rattles");
    }

    [Fact]
    public void At_home_damage_by_a_thief_is_repaired_on_the_screen_of_the_stash()
    {
        var player = new BoardPlayer(m_game, board => board.m_sabotagedForgeIndexes.Add(2));
        player.Continue();

        player.Game.QueueAction(new PresentStashAction(StashMode.Collect, SkipUI: false, WaitForTravelEffects: false));
        player.Await<StashUI>();
        m_game.RunUntil(() => UiDriver.Look().Control("StashUI/m_collectButton") is not null);
        m_game.Click("StashUI/m_collectButton");
        player.Continue();

        Assert.Empty(player.Game.SaveData.m_sabotagedForgeIndexes);
        m_game.AssertInStep();
    }

    [Fact]
    public void Quitting_while_the_repair_of_the_stash_is_announced_leaves_it_repaired()
    {
        var player = new BoardPlayer(m_game, board =>
        {
            board.m_playerTileIndex = 19;
            board.m_sabotagedForgeIndexes = [2];
        });
        player.Throw(1);
        player.Await<ForgeSabotagedUI>();

        m_game.Restart();
        player.Enter();

        Assert.Empty(player.Game.SaveData.m_sabotagedForgeIndexes);
    }
}
