using Platform.Login;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class BuildAnOfferTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_bundle_can_be_put_together_and_bought_and_starts_over_and_picks_survive_closing_the_screen()
    {
        SpenderShot.Start(m_game, "pick-three");
        m_game.Arrange(call => call.Changes.Give(AMBER, 200));
        m_game.Click("BuildAnOfferInfoUI/m_back", "bundle1/m_disabledPurchaseButtonObject", "MessageBox/confirm");
        m_game.Click("bundle1/slot0/pick", "morv2.pick.throws", "morv2.pick.broth", "bundle1/slot1/pick", "morv2.pick.broth");
        m_game.Click("ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        OpenAgain();

        int broth = m_game.Session.GetBalance(BROTH), amber = m_game.Session.GetBalance(AMBER);
        m_game.Click("bundle1/slot2/pick", "morv2.pick.tales", "bundle1/m_purchaseButtonObject");
        m_game.Click("RewardsUI/m_back");

        Assert.Equal((broth + 10, amber - 80), (m_game.Session.GetBalance(BROTH), m_game.Session.GetBalance(AMBER)));
        Assert.Equal("", BuildAnOfferSaveDataHelper.GetSkuForBundleOfferSlot(1, 0));
        var bundle = Scene.All<BuildAnOfferBundleEntry>().Single(entry => entry.BundleIndex == 1);
        Assert.All(bundle.Slots, slot => Assert.False(slot.IsFilledIn));
        m_game.Click("ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        Assert.True(UIManager.Instance.IsOpen<HomeUI>());

        // On the next day, game and service both start counting from zero.
        m_game.Advance(TimeSpan.FromDays(1));
        OpenAgain();
        m_game.AssertInStep();
    }

    [Fact]
    public void Sold_goods_are_available_again_on_Sunday_even_if_the_screen_is_still_open()
    {
        const string FIRST = "bundle0/slot0/pick";
        SpenderShot.Start(m_game, "pick-three");
        m_game.Arrange(call => call.Changes.Give(AMBER, 300));
        m_game.Click("BuildAnOfferInfoUI/m_back", FIRST, "morv2.pick.throws", "bundle0/slot1/pick", "morv2.pick.hat_box",
            "bundle0/slot2/pick", "morv2.pick.rare_die", "bundle0/m_purchaseButtonObject", "RewardsUI/m_back");
        Assert.Null(UiDriver.Look().Control(FIRST));

        m_game.Advance(TimeSpan.FromDays(7 - (int)m_game.Session.UtcNow.DayOfWeek));
        m_game.RunUntil(() => UiDriver.Look().Control(FIRST) is not null);
    }

    [Fact]
    public void A_player_with_too_few_gems_is_told_so_and_nothing_else()
    {
        SpenderShot.Start(m_game, "pick-three");
        m_game.Arrange(call => call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, Balance = 1 }));
        m_game.Click("BuildAnOfferInfoUI/m_back", "bundle1/slot0/pick", "morv2.pick.broth", "bundle1/slot1/pick", "morv2.pick.broth",
            "bundle1/slot2/pick", "morv2.pick.tales", "bundle1/m_purchaseButtonObject");

        Assert.Equal("Not enough amber", TextOf("NotEnoughCurrencyUI/m_titleText"));
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void After_a_rejected_purchase_the_price_has_its_icon_and_is_not_red_if_it_is_affordable()
    {
        SpenderShot.Start(m_game, "pick-three");
        m_game.Arrange(call => call.Changes.Give(AMBER, 200));
        m_game.Click("BuildAnOfferInfoUI/m_back", "bundle1/slot0/pick", "morv2.pick.broth", "bundle1/slot1/pick", "morv2.pick.broth",
            "bundle1/slot2/pick", "morv2.pick.tales");

        // Only the service knows that the amber has been spent elsewhere.
        m_game.Service.Arrange(LoginIDs.CID, call => call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, PreModBalance = 200 }));
        m_game.Click("bundle1/m_purchaseButtonObject", "MessageBox/confirm");
        m_game.App.Errors.Clear();
        m_game.Arrange(call => call.Changes.Give(AMBER, 200));

        Assert.NotNull(UiDriver.Find<Image>("bundle1/m_purchaseButtonObject/m_currencyIcon").Sprite);
        Assert.Equal(Theme.Color("white"), UiDriver.Find<Label>("bundle1/m_purchaseButtonObject/m_normalPriceText").Color);
    }

    [Fact]
    public void A_bundle_that_is_bought_after_the_event_has_ended_costs_nothing()
    {
        var started = SpenderShot.Start(m_game, "pick-three");
        m_game.Arrange(call =>
        {
            call.Changes.Give(AMBER, 200);
            call.Changes.Apply(new ActivityModification_SetCSROverrideState(started, CSRActivityOverrideState.None));
            call.Session.ActivitySaveData.StartActivity(started, (long)call.UtcNow.AddHours(1).ToUnixSeconds());
        });
        var amber = m_game.Session.GetBalance(AMBER);
        m_game.Click("BuildAnOfferInfoUI/m_back", "bundle1/slot0/pick", "morv2.pick.broth", "bundle1/slot1/pick", "morv2.pick.broth",
            "bundle1/slot2/pick", "morv2.pick.tales");
        m_game.Advance(TimeSpan.FromHours(2));

        m_game.Click("bundle1/m_purchaseButtonObject");
        Assert.Equal("The till stuck", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm");
        Assert.Equal(amber, m_game.Session.GetBalance(AMBER));
        Assert.True(UIManager.Instance.IsOpen<BuildAnOfferUI>());
    }

    private void OpenAgain()
    {
        MORVActivityManager.Instance.GetActiveMORVActivity(TestContent.Id("activities/pick-three"))!.HandleHUDIconClicked();
        m_game.Settle();
    }
}
