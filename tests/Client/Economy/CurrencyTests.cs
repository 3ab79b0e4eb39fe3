using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class CurrencyTests : IDisposable
{
    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(TALES, 50, 30, 20)]
    [InlineData(TALES, 50, 60, 0)]
    [InlineData(AccountingHelpers.STASH_XP_CURRENCY, 10, 5, 5)]
    [InlineData(AccountingHelpers.STASH_XP_CURRENCY, 10, 40, 70)] // the stash has overflowed meanwhile
    public void A_counter_leaves_out_what_is_still_flying(string sku, int held, int flying, int shown)
    {
        m_game.Arrange(call => call.Changes.Grant([new(TALES, held)], "test"));
        Session.UseSettings(new BoardSettings().With("m_maxStashXP", 100));
        Session.BoardSaveData.SetStashXP(held);

        SKUTravel.Queue(sku, "test", flying);

        var template = Session.GetCurrencyTemplate(sku);
        var isEnough = new CurrencyRequirement { m_sku = sku, m_numericValue = shown, m_operatorType = OPERATOR_TYPE.OPERATOR_EQUALS };
        Assert.True(isEnough.TestRequirement(new(Session)));
        Assert.Equal((shown, held),
            (CurrencyHelpers.GetCurrencyBalance(template), CurrencyHelpers.GetCurrencyBalanceSansTraveling(template)));
    }

    [Fact]
    public void A_refill_is_requested_when_it_is_due_and_not_earlier()
    {
        m_game.Arrange(call => call.Changes.Charge([new(THROWS, 20)], "test"));
        m_game.App.Run(3);
        var heard = 0;
        Session.OnCurrencyCacheUpdated += () => heard++;

        m_game.Advance(TimeSpan.FromSeconds(340));
        m_game.App.Run(8);
        Assert.Equal(0, heard);

        m_game.RunUntil(() => Session.GetBalance(THROWS) == 41, atMost: 15);
        m_game.AssertInStep();
    }

    [Fact]
    public void Refills_whose_answer_is_lost_arrive_with_the_next_poll()
    {
        m_game.Arrange(call => call.Changes.Charge([new(THROWS, 60)], "test"));
        m_game.App.Run(3);
        m_game.Web.LoseAnswers("ProcessPollRequests", 1 + ServiceManager.MAX_REQUEST_RETRIES);

        m_game.Advance(TimeSpan.FromHours(6));

        m_game.RunUntil(() => Session.GetBalance(THROWS) == 50, atMost: 20);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(AMBER, 7, VadivEdaServiceErrorCode.None, 1)]
    [InlineData(PENNANTS, 7, VadivEdaServiceErrorCode.None, 1)] // there is no room for them: they are shown as lost
    [InlineData(MAUDS_CLIPPINGS, 1000, VadivEdaServiceErrorCode.None, 2)] // some of them are converted
    [InlineData("ZL-MORV2-REFILL-THROWS", 1, VadivEdaServiceErrorCode.None, 1)]
    [InlineData(PLAIN_MACE, 3, VadivEdaServiceErrorCode.None, 3)]
    [InlineData(AMBER, 0, VadivEdaServiceErrorCode.InvalidRequest, 0)]
    public void Items_created_by_the_item_service_arrive_once(string sku, int quantity, VadivEdaServiceErrorCode result, int tiles)
    {
        m_game.Arrange(call => call.Changes.Charge([new(THROWS, 60)], "test"));
        m_game.App.Run(3);
        m_game.Service.Clock.Advance(TimeSpan.FromMinutes(7));
        m_game.Web.LoseAnswers("CreateItem", 1);
        List<VadivEdaServiceErrorCode> told = [];
        List<DisplayInfo> shown = [];

        Session.ItemFactory.GetCreator(sku)!.CreateItemViaService((_, code, _) => told.Add(code), new() { Quantity = quantity }, shown);
        m_game.Settle();

        Assert.Equal((result, tiles), (Assert.Single(told), shown.Count));
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(false, "RewardsUI/m_back")]
    [InlineData(true, "MessageBox/confirm")]
    public void Returning_to_the_hub_converts_the_shards_that_their_hero_cannot_use(bool isAnswerLost, string tells)
    {
        m_game.Arrange(call => call.Changes.Apply(new CurrencyModification_CSRSet { ID = MAUDS_CLIPPINGS, Balance = 9999 }));
        m_game.Web.LoseAnswers("DoCurrencyConversion", isAnswerLost ? 1 + ServiceManager.MAX_REQUEST_RETRIES : 0);

        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => UiDriver.Look().Control(tells) is not null);
        m_game.Click(tells);
        m_game.RunUntil(() => Session.GetBalance(MAUDS_CLIPPINGS) < 9999);
        m_game.AssertInStep();

        Assert.False(Session.CurrencySaveData.CheckForPendingCurrencyConvert());
        Assert.InRange(Session.GetBalance(MAUDS_CLIPPINGS), 1, 999);
    }

    [Fact]
    public void A_missing_currency_is_named_without_asking_the_service()
    {
        CurrencyHelpers.TryConsume(Session.GetCurrencyTemplate(BROTH)!, 0, null);
        m_game.App.Run(0.5f);

        Assert.Equal(0, m_game.Web.Count("ConsumeCurrency"));
        Assert.Contains(Scene.All<Label>(), label => label.Text == "Not enough warm broth");
        Assert.Contains(Scene.All<Label>(), label => label.Text.Contains("gets 30% of their health back"));
    }

    [Fact]
    public void Enter_does_not_waste_a_health_flask_on_an_unhurt_team()
    {
        var isUsed = false;
        Session.GetCurrencyTemplate(BROTH)!.ShowConsumePrompt(() => isUsed = true);
        m_game.App.Run(0.5f);
        UiDriver.Press(Key.Enter);
        m_game.App.Run(0.5f);

        Assert.Equal((false, false), (isUsed, UIManager.Instance.IsOpen<MessageBox>()));
    }

    [Fact]
    public void A_health_flask_heals_the_living_until_it_is_used_up()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Grant([new(BROTH, 5)], "test");
            call.Session.GetCombatantSaveData(call.Session.BoardTeam[0])!.m_remainingHealthPerc = 0.05f;
            call.Session.GetCombatantSaveData(call.Session.BoardTeam[1])!.m_remainingHealthPerc = 0;
        });
        var served = 0;

        for (var i = 0; i < 4; i++)
        {
            CurrencyHelpers.TryConsume(Session.GetCurrencyTemplate(BROTH)!, 0, () => served++);
            m_game.AssertInStep();
        }

        Assert.Equal((3, 2), (served, Session.GetBalance(BROTH)));

        // The player can't use a fourth one.
        m_game.Arrange(call => call.Changes.Charge([new(BROTH, 2)], "test"));
        Assert.False(CurrencyHelpers.TestCanConsume(Session.GetCurrencyTemplate(BROTH)!, 0));
        Assert.False(UIManager.Instance.IsOpen<NotEnoughCurrencyUI>());
        Assert.Equal([95, 0], Session.BoardTeam.Take(2)
            .Select(id => (int)MathF.Round(100 * Session.GetCombatantSaveData(id)!.m_remainingHealthPerc)));
    }
}
