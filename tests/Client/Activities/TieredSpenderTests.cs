using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class TieredSpenderTests : IDisposable
{
    private static readonly int sm_bread = TestContent.Id("activities/bread-crumbs");

    private readonly GameRig m_game = new();

    private static MORVActivityManager Manager => MORVActivityManager.Instance;

    private MORVActivityInstance Bread => Manager.GetActiveMORVActivity(sm_bread)!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Spending_fills_tiers_and_each_full_tier_is_shown_and_paid_once()
    {
        Start();
        var gold = m_game.Session.GetBalance(GOLD);
        Spend(100);
        Assert.Equal(100, Bread.Progress);

        // Each tier has a screen for its rewards. The hub shows all this by itself.
        m_game.Click("RewardsUI/m_back", "RewardsUI/m_back");
        m_game.App.Run(3);
        Assert.Equal("Full plates: 2 of 10", Labels.TextOf("m_giftProgressText"));
        m_game.Click("ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        Assert.Equal((gold + 300, 1, 100), (m_game.Session.GetBalance(GOLD), Bread.LastRewardIndex, Bread.LastSeenProgress));
        Assert.False(Manager.HasQueuedUI);
        m_game.AssertInStep();

        // The marks of the reached tiers are still there at the next visit.
        Bread.HandleHUDIconClicked();
        m_game.Rest();
        Assert.Equal([1, 1, 0], Scene.All<TieredSpenderUIEntry>().Take(3).Select(plate => plate.Owner.Find("m_checkmarkAnimator")!.Box!.Alpha));
    }

    [Fact]
    public void A_tier_filled_at_the_last_moment_is_paid_when_the_event_is_over()
    {
        Start();
        m_game.Arrange(call =>
        {
            call.Changes.Apply(new ActivityModification_UpdateProgress(sm_bread, false, 50));
            call.Changes.Apply(new ActivityModification_EndActivity(sm_bread));
            call.Changes.Apply(new ActivityModification_SetCSROverrideState(sm_bread, CSRActivityOverrideState.None));
        });
        Assert.Null(Manager.GetActiveMORVActivity(sm_bread));
        var gold = m_game.Session.GetBalance(GOLD);
        m_game.Enter(new HomePhase());
        m_game.Click("RewardsUI/m_back");
        Assert.Equal((gold + 300, false), (m_game.Session.GetBalance(GOLD), ((MORVActivityInstance)Manager.GetActivity(sm_bread)!).HasUnclaimedRewards()));
    }

    [Fact]
    public void A_full_tier_waits_until_the_player_is_back_from_another_page()
    {
        Start();
        m_game.Click("HomeUI/shop");
        Manager.CSRSetActivityProgress(sm_bread, 50, new CSRActivityNetworkErrorHandler(null));
        m_game.RunUntil(() => Manager.HasQueuedUI);
        Manager.ProcessQueuedUI();
        m_game.App.Run(2);
        Assert.False(UIManager.Instance.IsOpen<TieredSpenderUI>());

        m_game.Press(Key.Back);
        m_game.Click("RewardsUI/m_back");
        Assert.True(UIManager.Instance.IsOpen<TieredSpenderUI>());
    }

    [Fact]
    public void Full_tiers_are_shown_as_soon_as_the_player_is_back_from_another_page()
    {
        Start();
        m_game.Click("HomeUI/shop");
        Manager.CSRSetActivityProgress(sm_bread, 50, new CSRActivityNetworkErrorHandler(null));
        m_game.RunUntil(() => Manager.HasQueuedUI);
        m_game.Rest();
        UiDriver.Press(Key.Back);
        m_game.RunUntil(UIManager.Instance.IsOpen<TieredSpenderUI>, 0.7f);
    }

    [Fact]
    public void A_tier_filled_at_a_merchant_is_shown_when_the_merchant_leaves_and_then_the_board_goes_on()
    {
        var player = BoardPlayer.Before<MerchantCardUI>(m_game, "low-tide", "stall", gold: 5000);
        Manager.CSRStartActivity(sm_bread, new CSRActivityNetworkErrorHandler(null));
        Manager.CSRSetActivityProgress(sm_bread, 39, new CSRActivityNetworkErrorHandler(null));
        m_game.Click("MerchantCardUI/m_costButton");
        UiDriver.Click("MerchantCardUI/m_back");
        m_game.RunUntil(UIManager.Instance.IsOpen<TieredSpenderUI>);

        m_game.Click("TieredSpenderInfoUI/m_back", "RewardsUI/m_back");
        player.Continue();
        Assert.False(Manager.HasQueuedUI);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_tier_filled_before_a_fight_is_shown_once_after_all_rewards_of_the_fight()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        Manager.CSRStartActivity(sm_bread, new CSRActivityNetworkErrorHandler(null));
        Manager.CSRSetActivityProgress(sm_bread, 50, new CSRActivityNetworkErrorHandler(null));
        m_game.Settle();
        UiDriver.Click("CharacterSelectionUI/m_fight");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: CombatPhase, PhaseIsUpdating: true });
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.CSRWinCombat();
        m_game.RunUntil(() => UiDriver.Look().Control("CombatSummaryUI/m_back") is not null, 30);
        UiDriver.Click("CombatSummaryUI/m_back");

        AwaitPlates();
        Assert.Equal((1, null), (player.Game.SaveData.StoryStepIndex, player.Game.CompletedStoryGoal));
        m_game.Click("TieredSpenderInfoUI/m_back", "RewardsUI/m_back");
        player.Continue();
        Assert.Equal((1, false), (m_game.Web.Count("ClaimActivityRewards"), Manager.HasQueuedUI));
    }

    [Fact]
    public void A_tier_filled_on_the_map_is_shown_before_the_first_throw_on_the_board()
    {
        Start();
        m_game.Click("HomeUI/m_map");
        Manager.CSRSetActivityProgress(sm_bread, 50, new CSRActivityNetworkErrorHandler(null));
        m_game.RunUntil(() => Manager.HasQueuedUI);
        m_game.Click("place5/m_tag");
        UiDriver.Click("m_startBtnGroup");
        AwaitPlates();
        Assert.False(BoardHUDUI.Current!.CanRoll);
    }

    [Fact]
    public void A_player_who_collects_a_tier_before_it_is_announced_is_not_led_there_again()
    {
        Start();
        using (BlockActivityManagerPopUps.Hold())
        {
            Manager.CSRSetActivityProgress(sm_bread, 50, new CSRActivityNetworkErrorHandler(null));
            m_game.RunUntil(() => Manager.HasQueuedUI);
            Bread.HandleHUDIconClicked();
        }
        m_game.Click("RewardsUI/m_back");
        m_game.App.Run(2);
        m_game.Click("ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        m_game.App.Run(2);
        Assert.False(UIManager.Instance.IsOpen<TieredSpenderUI>());
    }

    [Fact]
    public void Two_events_that_introduce_themselves_at_the_same_time_are_shown_one_after_the_other()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        int[] events = [sm_bread, TestContent.Id("activities/cake-crumbs")];
        using (BlockActivityManagerPopUps.Hold())
        {
            foreach (var activity in events)
                Manager.CSRStartActivity(activity, new CSRActivityNetworkErrorHandler(null));
            m_game.Settle();
        }
        foreach (var _ in events)
            m_game.Click("TieredSpenderInfoUI/m_back", "ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        Assert.All(events, activity => Assert.True(Manager.GetActiveMORVActivity(activity)!.IntroSeen));
        Assert.False(Manager.HasQueuedUI);
    }

    [Fact]
    public void The_awarded_points_appear_at_the_purchase_and_only_while_a_spender_event_runs()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        var notifier = new TieredSpenderVFXNotifier();
        var other = new TieredSpenderVFXNotifier();
        var home = UIManager.Instance.GetUI<HomeUI>()!.Owner;
        notifier.OnValidate(home);
        other.OnValidate(home.Children[0]);
        notifier.InitializeForPurchase();
        Assert.Null(Manager.TieredSpenderVFXAnchor);

        Manager.CSRStartActivity(sm_bread, new CSRActivityNetworkErrorHandler(null));
        m_game.Settle();
        Spend(25);
        notifier.InitializeForPurchase();
        other.Deinitialize();
        Assert.Equal(home, Manager.TieredSpenderVFXAnchor);
        Manager.CSRAddActivityProgress(sm_bread, 5, new CSRActivityNetworkErrorHandler(null));
        m_game.Settle();
        Assert.Single(Scene.All<EffectHelper>(), effect => effect.Name.StartsWith("CrumbsAward", StringComparison.Ordinal));
        Assert.Null(Manager.TieredSpenderVFXAnchor);
    }

    [Theory]
    [InlineData(20, 0.25f)] // the way to the first tier is half as long as that between two tiers
    [InlineData(40, 0.5f)]
    [InlineData(70, 1)]
    [InlineData(1700, 9.5f)]
    public void The_bar_shows_the_progress_along_the_tiers(int progress, float way)
    {
        Start();
        Manager.GetActiveMORVActivity(sm_bread)!.HandleHUDIconClicked();
        Assert.Equal(way / 9.5f, UIManager.Instance.GetUI<TieredSpenderUI>()!.GetFill(progress), 0.001f);
    }

    [Theory]
    [InlineData("silver_box", 10)]
    [InlineData("hat_box", 0)]
    public void A_shelf_says_how_many_points_a_box_contains_while_a_spender_event_runs(string name, int crumbs)
    {
        var entry = TestContent.Library.Get<MORVCatalogDefinitionTemplate>("shop/catalogs/today").GetCatalogEntry($"morv2.today.{name}")!;
        var box = new MORVShopItem(null, entry, m_game.Session.Loader.Require<MORVItemDefinitionTemplate>(entry.GameItemID));
        Assert.Null(new TieredSpenderBadge().GetDisplayInfo(box));
        Start();
        Assert.Equal(crumbs, new TieredSpenderBadge().GetDisplayInfo(box)?.MinAmount ?? 0);
    }

    /// <summary>Closes everything that is shown before the tiers.</summary>
    private void AwaitPlates() => m_game.RunUntil(() =>
    {
        if (DialogueManager.Instance.StepIndex >= 0)
            DialogueManager.Instance.OnDialogueWindowSkipButton();
        else if (UIManager.Instance is { IsTableCovered: true, IsInTransition: false } && !UIManager.Instance.IsOpen<TieredSpenderUI>())
            BoardPlayer.PressToContinue();
        return UIManager.Instance.IsOpen<TieredSpenderUI>();
    }, 30);

    [Theory]
    [InlineData("bread-crumbs")]
    [InlineData("cake-crumbs")]
    [InlineData("biscuit-crumbs")]
    public void A_player_who_looks_for_letters_is_led_to_the_spender_event_that_is_running(string crumbs)
    {
        SpenderShot.Start(m_game, crumbs);
        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate("ZL-MORV2-BASIC-36"));
        m_game.Rest();
        Assert.True(UiDriver.Find<SceneObject>("FindAnyItemUI/TieredSpender/m_goButton").IsActive);
    }

    private void Start()
    {
        SpenderShot.Start(m_game, "bread-crumbs");
        m_game.Click("TieredSpenderInfoUI/m_back", "ResourcesUI/m_fullScreenPanel/m_closeAnchor");
    }

    /// <summary>Spends amber on throws, which can be bought without opening a shop.</summary>
    internal static void Spend(GameRig game, int amber)
    {
        var throws = game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY)!;
        game.Arrange(call => call.Changes.Give(AMBER, amber));
        game.RunUntil(() => Manager.IsReady);
        PlayerDataManager.Instance.BuyCurrency(throws.TID, amber / throws.BuyCost!.Amount, null, new FailingErrorHandler());
        game.Settle();
    }

    private void Spend(int amber) => Spend(m_game, amber);
}
