using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class VipTests : IDisposable
{
    private readonly GameRig m_game = new();

    private IProgressionSaveData Shown => m_game.Session.UserSaveData.DisplayedVipProgression;

    private static VipUI? Screen => UIManager.Instance.GetUI<VipUI>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void New_levels_are_opened_one_after_another_and_each_box_can_be_taken_once()
    {
        Grant(patronage: 350);
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => Shown.Level == 2, atMost: 30);
        Assert.Equal((2, 350, false), (Shown.Level, Shown.XP, VipUI.HasPendingVipLevelUp));
        Assert.True(AlertDispatcher.IsAlertActive("AnyUnclaimedVipReward"));

        m_game.Click("VipUI/m_previousButton", "VipUI/m_btnsAnchor", "RewardsUI/m_back");
        Assert.Equal(1, m_game.Session.GetPurchaseCount("morv2.patron.level_1"));
        Assert.Null(UiDriver.Look().Control("VipUI/m_btnsAnchor")); // the first level's box has been taken

        m_game.Click("VipUI/m_back");
        Assert.Null(Screen);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_screen_can_only_be_closed_once_all_new_levels_have_been_shown()
    {
        Grant(patronage: 350);
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => Screen is not null);
        while (Shown.Level < 2)
        {
            Assert.Null(UiDriver.Look().Control("VipUI/m_back"));
            UiDriver.Press(Key.Back);
            m_game.App.Run(0.5f);
            Assert.NotNull(Screen);
        }
        UiDriver.Press(Key.Back);
        m_game.RunUntil(() => Screen is null);
    }

    [Fact]
    public void VIP_XP_that_arrives_while_the_badge_is_visible_fills_its_bar()
    {
        m_game.Enter(new HomePhase());
        foreach (var patronage in (int[])[50, 80])
        {
            PlayerDataManager.Instance.CSRAddVipXP(patronage - Shown.XP, new FailingErrorHandler());
            m_game.RunUntil(() => Shown.XP == patronage);
        }
    }

    [Fact]
    public void At_the_highest_VIP_level_the_bar_of_the_badge_is_full()
    {
        m_game.Enter(new HomePhase());
        ShopUI.OpenUI(0, null);
        m_game.Rest();
        PlayerDataManager.Instance.CSRAddVipXP(50_000, new FailingErrorHandler());
        var badge = Scene.All<VipBadge>().Find(badge => badge.IsLive)!;
        m_game.RunUntil(() => badge.IsMaxLevel, atMost: 40);
        m_game.App.Run(1);
        Assert.Equal(1, UnitTestHelpers.GetVariable<Image>(badge, "m_xpFillImage")!.Fill);
    }

    [Fact]
    public void A_VIP_level_gained_on_a_board_is_shown_as_soon_as_its_reward_is_collected()
    {
        _ = new BoardPlayer(m_game);
        Grant(patronage: 120);
        var hero = m_game.Session.Loader.Require<CombatantTemplate>(TestContent.Id("heroes/lady-hareway"));
        RewardsUI.OpenUI([new AppearanceDisplayInfo(hero, hero.Appearance)]);
        m_game.Rest();
        m_game.Click("RewardsUI/m_back");
        m_game.RunUntil(() => Shown.Level == 1);
        m_game.Click("VipUI/m_back");
        Assert.Null(Screen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_badge_in_the_hub_leads_to_the_shop_only_if_the_hub_does_so_too(bool isOpen)
    {
        if (!isOpen)
            m_game.ArrangeLessons(lessons => lessons.RemoveCompletedTutorial(TestContent.Id("tutorials/whole-hub")));
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/patron");
        Assert.Equal(isOpen, UiDriver.Look().Control("VipUI/m_storeButton") is not null);
    }

    [Fact]
    public void VIP_levels_are_shown_without_their_boxes_when_the_store_cannot_be_reached()
    {
        Grant(patronage: 120);
        m_game.Web.LoseAnswers("OpenShop", 1000);
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => Shown.Level == 1, atMost: 200);
        m_game.App.Errors.Clear();
        m_game.Click("VipUI/m_back");
        Assert.Null(Screen);
    }

    [Fact]
    public void A_player_who_lacks_a_VIP_level_is_led_to_it()
    {
        m_game.Enter(new HomePhase());
        NotEnoughVipUI.OpenUI(3, m_game.Session.LocSettings.IncreaseVipForAdditionalAttempts, showGoToVipButton: true);
        m_game.Click("NotEnoughVipUI/m_goToVipButton");
        Assert.Equal(2, UiDriver.Find<DragSnapScrollRect>("VipUI/m_scrollRect").NearestIndex);
        m_game.Click("VipUI/m_storeButton");
        Assert.True(UIManager.Instance.IsOpen<ShopUI>());
        Assert.Null(Screen);
    }

    private void Grant(int patronage) =>
        m_game.Arrange(call => call.Changes.Grant([new(AccountingHelpers.VIP_XP_SKU, patronage)], AccountingHelpers.CSR_AWARD_SKU));
}
