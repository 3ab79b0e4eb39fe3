using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class PlayerLevelTests : IDisposable
{
    private const string SCREEN = "PlayerLevelUpUI", REPORT = "SetPlayerDisplayLevel";

    private readonly GameRig m_game = new();

    private UserSaveData Player => m_game.Session.UserSaveData;

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(50, 0, 1)]
    [InlineData(300, 2, 2)] // exactly where the third level begins
    [InlineData(400, 2, 3)]
    public void Every_new_level_has_a_screen_of_its_own(int renown, int levels, int reports)
    {
        Earn(renown);
        m_game.Enter(new HomePhase());

        for (var level = 2; level < levels + 2; level++)
        {
            m_game.RunUntil(() => UIManager.Instance.IsOpen<PlayerLevelUpUI>());
            Assert.Equal($"Keeper level {level}", TextOf($"{SCREEN}/m_levelText"));
            Assert.Equal($"Refills to <b>{49 + level}</b>, up from {48 + level}", TextOf($"{SCREEN}/m_rewardEntryContainer/m_text"));
            m_game.Click($"{SCREEN}/m_back");
        }
        m_game.App.Run(2);

        Assert.False(UIManager.Instance.IsOpen<PlayerLevelUpUI>() || PlayerPanel.Animating || ResourcesPanel.BlockingUIOperation);
        Assert.Equal(0, SKUTravel.GetTotalAmountByReason(AccountingHelpers.PLAYER_LEVEL_PROGRESSION));
        Assert.Equal((renown, levels, reports),
            (Player.DisplayedPlayerProgression.XP, Player.DisplayedPlayerProgression.Level, m_game.Web.Count(REPORT)));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_full_bar_begins_again_from_empty_and_the_new_level_covers_the_hub_from_the_first_frame()
    {
        Earn(300);
        m_game.Enter(new HomePhase());
        while (!UIManager.Instance.IsOpen<PlayerLevelUpUI>())
            m_game.App.Frame(0.5f);
        var bar = UnitTestHelpers.GetVariable<Image>(Scene.All<PlayerPanel>()[0], "m_xpFillImage");
        Assert.Equal(("100 / 100", 0, 1), (TextOf("m_xpBalanceText"), bar!.Fill, UIManager.Instance.ModalOverlay!.Box!.Alpha));
    }

    [Fact]
    public void The_callback_of_the_level_bar_is_called_once_even_if_the_bar_is_gone_or_never_existed()
    {
        var done = 0;
        PlayerPanel.TriggerXPLevelChangeAnims(() => done++);
        Assert.Equal(1, done);

        ResourcesPanel.BlockingUIOperation = true; // set by something else
        Earn(50);
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => PlayerPanel.Animating);
        PlayerPanel.TriggerXPLevelChangeAnims(() => done++);
        Assert.Equal(1, done);
        ResourcesUI.PushResourcesState(this, new() { m_uiStyle = ResourcesState.Style.FullScreen });
        m_game.App.Run(2);

        Assert.Equal((2, false, true), (done, PlayerPanel.Animating, ResourcesPanel.BlockingUIOperation));
    }

    [Theory]
    [InlineData(50, 20, 0)]
    [InlineData(110, 200, 2)]
    public void Player_XP_that_arrives_while_the_bar_fills_is_shown_right_after(int first, int second, int levels)
    {
        Earn(first);
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => PlayerPanel.Animating);
        PlayerDataManager.Instance.CSRAddPlayerXP(second, new FailingErrorHandler());
        for (var level = 0; level < levels; level++)
        {
            m_game.RunUntil(() => UIManager.Instance.IsOpen<PlayerLevelUpUI>());
            var rewards = m_game.Session.GameSettings.GetPlayerProgression(m_game.Session.Loader)!.GetCostForIndex(level + 1)!.m_rewardPlayer;
            Assert.Equal(rewards.Count, UiDriver.Find<DisplayInfoListVisual>($"{SCREEN}/m_rewardsList").EntryCount);
            m_game.Click($"{SCREEN}/m_back");
        }
        m_game.RunUntil(() => Player.DisplayedPlayerProgression.XP == first + second);
        Assert.Equal(levels, Player.DisplayedPlayerProgression.Level);
    }

    [Fact]
    public void A_level_that_is_reached_on_the_board_is_celebrated_before_the_next_throw()
    {
        Earn(95);
        var player = new BoardPlayer(m_game);
        m_game.App.Run(2);

        player.Throw(2);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<PlayerLevelUpUI>());
        Assert.False(UiDriver.Find<Button>("BoardHUDUI/m_rollButton").IsInteractable);
        m_game.RunUntil(() => UiDriver.Look().Control($"{SCREEN}/m_back") is not null);
        UiDriver.Click($"{SCREEN}/m_back");
        m_game.RunUntil(() => UiDriver.Find<Button>("BoardHUDUI/m_rollButton").IsInteractable);

        Assert.Equal(Player.PlayerProgression.XP, Player.DisplayedPlayerProgression.XP);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_level_gained_by_a_roll_is_shown_after_the_move()
    {
        // The bar is still filling when the player throws.
        Earn(95);
        var player = new BoardPlayer(m_game);
        player.Throw(2);

        m_game.RunUntil(UIManager.Instance.IsOpen<PlayerLevelUpUI>);
        Assert.Equal(2, player.Tile);
    }

    [Fact]
    public void A_bar_that_another_page_hides_while_it_fills_fills_again_afterwards()
    {
        new BoardPlayer(m_game).Throw(2);
        m_game.RunUntil(() => PlayerPanel.Animating);
        ResourcesUI.PushResourcesState(this, new() { m_uiStyle = ResourcesState.Style.FullScreen });
        m_game.App.Run(2);
        Assert.NotEqual(Player.PlayerProgression.XP, Player.DisplayedPlayerProgression.XP);

        ResourcesUI.PopResourcesState(this);
        m_game.App.Run(2);

        Assert.Equal(Player.PlayerProgression.XP, Player.DisplayedPlayerProgression.XP);
    }

    [Fact]
    public void Player_XP_is_not_counted_up_twice_while_the_service_has_not_answered()
    {
        new BoardPlayer(m_game).Throw(2);
        m_game.Web.LoseAnswers(REPORT, 1 + ServiceManager.MAX_REQUEST_RETRIES);
        m_game.RunUntil(() => m_game.Web.Count(REPORT) > 0);
        ResourcesUI.PushResourcesState(this, new() { m_uiStyle = ResourcesState.Style.FullScreen });
        m_game.RunUntil(() => Panel() is null);

        ResourcesUI.PopResourcesState(this);
        m_game.RunUntil(() => Panel() is not null);
        Assert.Equal(Player.PlayerProgression.XP, Panel()!.GetProgressionSaveData()!.XP);

        static PlayerPanel? Panel() => Scene.All<PlayerPanel>().Find(panel => panel.IsLive);
    }

    [Fact]
    public void The_rewards_of_a_level_fly_when_its_screen_has_closed_and_not_across_it()
    {
        m_game.Enter(new HomePhase());
        m_game.Rest();
        PlayerDataManager.Instance.CSRAddPlayerXP(150, new FailingErrorHandler());
        m_game.RunUntil(() => Player.PlayerProgression.Level == 1);
        SKUTravel.Queue(TestSKUs.GOLD, AccountingHelpers.COLLECT_GOAL_REWARD, 5);
        SKUTravel.StartAllTravel(UIManager.Instance.GetUI<HomeUI>()!.Owner);

        m_game.RunUntil(() => UIManager.Instance.IsOpen<PlayerLevelUpUI>());
        Assert.False(SKUTravel.IsTraveling);
        Assert.Equal((0, 20), (SKUTravel.GetTotalAmount(TestSKUs.GOLD), SKUTravel.GetTotalAmount(TestSKUs.AMBER)));
        m_game.RunUntil(() => UiDriver.Look().Control($"{SCREEN}/m_back") is not null);
        UiDriver.Click($"{SCREEN}/m_back");
        m_game.RunUntil(() => SKUTravel.IsTraveling);
        Assert.Equal("0 / 200", TextOf("m_xpBalanceText"));
        m_game.RunUntil(() => SKUTravel.GetTotalAmount(TestSKUs.AMBER) == 0);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_player_who_leaves_the_hub_between_two_levels_is_shown_the_rest_in_order(int toldBefore)
    {
        var board = new BoardPlayer(m_game);
        board.Continue();
        m_game.Enter(new HomePhase());
        m_game.Rest();
        PlayerDataManager.Instance.CSRAddPlayerXP(600, new FailingErrorHandler());
        m_game.RunUntil(() => Player.PlayerProgression.Level == 3);
        for (var level = 0; level < toldBefore; level++)
            Read(level + 2);
        using (BlockHomeUIPopUps.Hold())
        {
            m_game.RunUntil(() => PlayerPanel.Animating);
            m_game.RunUntil(() => !PlayerPanel.Animating);
            board.Enter();
        }

        for (var level = toldBefore; level < 3; level++)
            Read(level + 2);
        m_game.Enter(new HomePhase());
        m_game.App.Run(3);
        Assert.False(UIManager.Instance.IsOpen<PlayerLevelUpUI>() || PlayerPanel.Animating || PlayerPanel.IsLevelDue);
        m_game.AssertInStep();

        void Read(int level)
        {
            board.Await<PlayerLevelUpUI>();
            Assert.Equal($"Keeper level {level}", TextOf($"{SCREEN}/m_levelText"));
            m_game.Click($"{SCREEN}/m_back");
        }
    }

    [Fact]
    public void A_click_on_Play_takes_effect_before_the_next_level_is_shown()
    {
        new BoardPlayer(m_game).Continue();
        m_game.Enter(new HomePhase());
        m_game.Rest();
        var play = UiDriver.Look().First(sight => sight.Path.EndsWith("HomeUI/play")).Middle;
        PlayerDataManager.Instance.CSRAddPlayerXP(110, new FailingErrorHandler());
        m_game.RunUntil(() => PlayerPanel.Animating);

        Input.Feed(new(Key.Mouse0, true, play));
        m_game.App.Run(2);
        Assert.True(PlayerPanel.IsLevelDue && !UIManager.Instance.IsOpen<PlayerLevelUpUI>());
        Input.Feed(new(Key.Mouse0, false, play));

        m_game.RunUntil(() => UIManager.Instance.IsOpen<PlayerLevelUpUI>());
        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
    }

    [Fact]
    public void The_rewards_of_a_level_are_counted_even_if_its_screen_leads_elsewhere()
    {
        m_game.Enter(new HomePhase());
        m_game.Rest();
        PlayerDataManager.Instance.CSRAddPlayerXP(110, new FailingErrorHandler());
        m_game.RunUntil(() => UIManager.Instance.IsOpen<PlayerLevelUpUI>());

        m_game.Click($"{SCREEN}/RewardCard/Button", "CurrencyInspectorUI/m_findButtonsObjects", "FindAnyItemUI/m_goButton");
        m_game.App.Run(5);
        Assert.Equal(0, SKUTravel.GetTotalAmountByReason(AccountingHelpers.PLAYER_LEVEL_PROGRESSION));
    }

    [Fact]
    public void A_level_report_whose_answer_got_lost_is_sent_again()
    {
        Earn(50);
        m_game.Web.LoseAnswers(REPORT, 1 + ServiceManager.MAX_REQUEST_RETRIES);
        m_game.Enter(new HomePhase());
        m_game.RunUntil(() => m_game.Web.Count(REPORT) > ServiceManager.MAX_REQUEST_RETRIES);
        m_game.AssertInStep();
        Assert.Equal(50, Player.DisplayedPlayerProgression.XP);
    }

    [Fact]
    public void Places_unlocked_by_a_level_are_shown_from_the_first_frame()
    {
        Player.DisplayedPlayerProgression.SetLevel(20);
        Runnable.Run(Celebrate(), "celebration");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<PlayerLevelUpUI>());
        m_game.Rest();
        Assert.Single(UiDriver.Find<DisplayInfoListVisual>($"{SCREEN}/m_unlocksList").Entries);

        // On a board, a step opens the screen in the middle of a frame.
        System.Collections.IEnumerator Celebrate()
        {
            yield return null;
            PlayerLevelUpUI.OpenUI(Player, null);
        }
    }

    private void Earn(int renown) =>
        m_game.Arrange(call => call.Changes.Grant([new SKUAmount(AccountingHelpers.PLAYER_XP_SKU, renown)], "test"));
}
