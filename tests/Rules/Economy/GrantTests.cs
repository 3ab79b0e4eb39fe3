using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class GrantTests
{
    private readonly TestTemplates m_templates = new(TestContent.Library);

    [Fact]
    public void Changes_of_one_currency_follow_on_from_each_other_and_stop_at_the_largest_number()
    {
        var player = TestPlayer.New().Give(AMBER, 50).Give(AMBER, 50).Give(AMBER, int.MaxValue);

        Assert.Equal([(0, 50), (50, 100), (100, int.MaxValue)],
            player.Changes.Answer.CurrencyMods!.Mods!.Select(mod => (mod.PreModBalance, mod.Balance)));
    }

    [Theory]
    [InlineData(new[] { 60, 40 }, 1, 0)]
    [InlineData(new[] { 60, 60 }, 1, 100)] // each alone would do
    [InlineData(new[] { 25 }, 5, 100)]
    [InlineData(new[] { int.MaxValue, int.MaxValue, 3 }, 1, 100)] // in 32 bits this adds up to 1
    [InlineData(new[] { 1 << 30 }, 4, 100)]
    [InlineData(new[] { 60, -50 }, 1, 100)]
    public void Several_costs_are_charged_together_or_not_at_all(int[] costs, int times, int left)
    {
        var player = TestPlayer.New().Give(AMBER, 100).Give(TALES, 10);

        var status = player.Changes.Charge([new(TALES, 1), .. costs.Select(cost => new SKUAmount(AMBER, cost))], "test", times);

        Assert.Equal(left == 0 ? PlayerDataResponseStatus.None : PlayerDataResponseStatus.CantAfford, status);
        Assert.Equal((left, left == 0 ? 9 : 10), (player.Session.GetBalance(AMBER), player.Session.GetBalance(TALES)));
    }

    [Fact]
    public void An_amount_above_the_limit_is_converted_at_once_and_one_above_a_lowered_limit_later()
    {
        var limit = new Limit { m_limit = 100 };
        var shards = m_templates.Add(
            new CurrencyTemplate { m_productID = "shards" }.With("m_convertLogic", limit).With("m_convertToCurrency", new CurrencyAmount(TALES, 10)));
        var player = TestPlayer.New(m_templates.WithSKUs(
            new MORVCurrencyCreator { m_productID = "shards", m_currencyTemplateTID = shards.TID })).Give("shards", 90);
        var session = player.Session;
        List<DisplayInfo> shown = [];
        List<int> reported = [];
        player.NextCall().Events.RegisterEvent(typeof(CurrencyChangedEventData), change =>
            reported.Add(((CurrencyChangedEventData)change).Delta));

        player.Give("shards", 25).Changes.Answer.GetDisplayInfos(session, shown);

        Assert.Equal((100, 150), (session.GetBalance("shards"), session.GetBalance(TALES)));
        Assert.Equal([(25, BalanceDisplayType.Maxed), (150, BalanceDisplayType.On)],
            shown.Cast<MORVDisplayInfo>().Select(info => (info.MinAmount, info.BalanceDisplay)));
        Assert.Equal([10, 150], reported);
        Assert.False(session.CurrencySaveData.CheckForPendingCurrencyConvert());

        limit.m_limit = 0;
        Assert.True(session.CurrencySaveData.CheckForPendingCurrencyConvert());
        player.Changes.ConvertCurrencies();
        Assert.Equal((0, 1150), (session.GetBalance("shards"), session.GetBalance(TALES)));
    }

    [Fact]
    public void An_amount_above_a_hard_capacity_is_lost_and_above_a_soft_one_it_is_not()
    {
        var keys = m_templates.Add(new RegeneratingCurrencyTemplate
        {
            m_productID = "keys",
            m_capacityLogic = new ValueCapacityLogic { m_capacity = 5 },
            m_clampingStyle = CurrencyTemplate.CurrencyClampingStyle.Hard,
        });
        var player = TestPlayer.New(m_templates.WithSKUs(
            new MORVCurrencyCreator { m_productID = "keys", m_currencyTemplateTID = keys.TID })).Give("keys", 3);

        player.Give("keys", 6).Give(THROWS, 6);

        var lost = Assert.Single(player.Changes.Answer.CurrencyMods!.Mods!.OfType<CurrencyModification_LostRewad>());
        Assert.Equal((5, 4, 66), (player.Session.GetBalance("keys"), lost.Balance - lost.PreModBalance,
            player.Session.GetBalance(THROWS)));
    }

    [Fact]
    public void A_refill_raises_to_the_capacity_and_never_lowers()
    {
        var player = TestPlayer.New().Give("ZL-MORV2-REFILL-THROWS");
        Assert.Equal(60, player.Session.GetBalance(THROWS));

        player.Changes.Charge([new(THROWS, 55)], "test");
        Assert.Equal(50, player.Give("ZL-MORV2-REFILL-THROWS").Session.GetBalance(THROWS));
    }

    [Fact]
    public void Experience_stops_at_the_last_level_and_every_level_on_the_way_pays()
    {
        var levels = m_templates.Add(new PlayerProgressionCostTemplate
        {
            m_progressionCosts =
            [
                new(),
                new() { m_xpRequired = 100, m_rewardPlayer = [new(AMBER, 1), new(AccountingHelpers.PLAYER_XP_SKU, 500)] },
                new() { m_xpRequired = 250, m_rewardPlayer = [new(AMBER, 10)] },
            ],
        });
        var player = TestPlayer.New(m_templates);
        player.Session.UseSettings(new GameSettings().With("m_playerProgressionCostTID", levels.TID));
        var progress = player.Give(AccountingHelpers.PLAYER_XP_SKU, 90).Session.UserSaveData.PlayerProgression;
        Assert.Equal((0, 90), (progress.Level, progress.XP));

        player.NextCall();
        player.Give(AccountingHelpers.PLAYER_XP_SKU, 200);

        Assert.Equal((2, 250, 11), (progress.Level, progress.XP, player.Session.GetBalance(AMBER)));
        Assert.Single(player.Changes.Answer.UserDataMods!.Mods);
    }

    [Fact]
    public void Items_without_room_are_stacked_in_storage()
    {
        var player = TestPlayer.New().Give(PLAIN_KNIFE, MORVConsts.MAX_GEAR_LIMIT - 1);
        List<DisplayInfo> shown = [];

        player.NextCall();
        player.Give(PLAIN_MACE, 2).Give(PLAIN_MACE).Changes.Answer.GetDisplayInfos(player.Session, shown);

        Assert.Equal([(1, EntryOverlay.None), (2, EntryOverlay.Storage)],
            shown.Cast<MORVDisplayInfo>().Select(info => (info.MinAmount, info.Overlay)));
        Assert.Equal(2, player.Session.StorageSaveData.GetItemCount(typeof(GearTypeComponent)));
        Assert.Equal(MORVConsts.MAX_GEAR_LIMIT, player.Changes.Answer.AlertMods!.UnseenItemInvIDs!.Count);
    }

    [Fact]
    public void A_group_grants_its_contents_as_often_as_requested_and_one_that_contains_itself_is_an_error()
    {
        var pair = m_templates.Add(new GroupPurchaseTemplate { m_contents = [new(AMBER, 3), new(TALES, 0), new("nothing", 1)] });
        var loop = m_templates.Add(new GroupPurchaseTemplate { m_contents = [new("loop", 1)] });
        var player = TestPlayer.New(m_templates.WithSKUs(
            new MORVGroupPurchaseCreator { m_productID = "pair", m_groupPurchaseTID = pair.TID },
            new MORVGroupPurchaseCreator { m_productID = "loop", m_groupPurchaseTID = loop.TID }));

        Assert.Equal(6, player.Give("pair", 2).Session.GetBalance(AMBER));
        var mod = Assert.Single(player.Changes.Answer.CurrencyMods!.Mods!);
        Assert.Equal(((uint)pair.TID, "pair"), (mod.TemplateID, mod.ItemType!.Category)); // the ledger names the group, not the currency
        Assert.Single(AccountingHelpers.GetDisplayInfos(player.Session, new SKUAmount("pair", 1)));
        Assert.Throws<ContentException>(() => player.Give("loop"));
    }

    [Fact]
    public void A_set_grants_its_contents_and_is_shown_as_itself()
    {
        var set = m_templates.Add(new SKUSetTemplate { m_skus = [new(AMBER, 3), new(TALES, 2)] });
        var player = TestPlayer.New(m_templates.WithSKUs(new SKUSetCreator { m_productID = "set", m_skuSetTemplateTID = set.TID }));

        player.Give("set", 2);

        Assert.Equal((6, 4), (player.Session.GetBalance(AMBER), player.Session.GetBalance(TALES)));
        var shown = Assert.Single(AccountingHelpers.GetDisplayInfos(player.Session, new SKUAmount("set", 1)));
        Assert.Same(set, ((MORVDisplayInfo)shown).OriginalObject);
    }

    [Theory]
    [InlineData(false, new[] { 1000, 60 })]
    [InlineData(true, new[] { 1000, 60, 50, 30 })]
    public void Rewards_for_the_guild_require_a_guild_and_fill_its_bank_only_up_to_the_limit_of_its_level(bool isMember, int[] amounts)
    {
        var levels = m_templates.Add(new GuildProgressionCostTemplate
        {
            m_progressionCosts =
            [
                new GuildProgressionCost().With("m_activityPointBankSize", 10),
                new GuildProgressionCost { m_xpRequired = 50 }.With("m_activityPointBankSize", 30),
            ],
        });
        var xp = m_templates.Add(new DescriptorTemplate());
        var points = m_templates.Add(new DescriptorTemplate());
        var player = TestPlayer.New(m_templates);
        player.Session.UseSettings(new GuildSettings().With("m_guildProgressionCostTID", levels.TID)
            .With("m_guildXPDescriptorTID", xp.TID).With("m_activityPointDescriptorTID", points.TID));
        player.Session.Identity.PrivateGuildData = isMember ? new() : null;
        List<DisplayInfo> shown = [];

        player.Give(AccountingHelpers.GUILD_GIFT_SKU).Give(AccountingHelpers.GUILD_ACTIVITY_POINTS_SKU, 99);
        SerializerBridge.Copy(player.Changes.Answer).GetDisplayInfos(player.Session, shown, null, AccountingHelpers.GUILD_GIFT);

        Assert.Equal(amounts, shown.Cast<MORVDisplayInfo>().Select(info => info.MinAmount));
        Assert.Equal(isMember ? [xp, points] : [], shown.Cast<MORVDisplayInfo>().Skip(2).Select(info => info.OriginalObject));
    }

    [Fact]
    public void Every_SKU_that_code_names_has_a_creator()
    {
        var factory = TestPlayer.New().Session.ItemFactory;
        var named = typeof(AccountingHelpers).GetFields().Select(field => $"{field.GetValue(null)}").Where(it => it.StartsWith("ZL-"));

        Assert.DoesNotContain(named, sku => factory.GetCreator(sku) is null);
    }

    [Fact]
    public void The_first_creator_of_a_SKU_counts_and_a_faulty_one_is_left_out()
    {
        ItemCreator first = new NullCreator { m_productID = "abc" }, nameless = new NullCreator(),
            second = new NullCreator { m_productID = "abc" };
        var factory = new ItemFactory(first, nameless, second, new NullCreator { m_productID = "bad", m_itemType = new() })
            .Indexed(m_templates);

        Assert.Equal([first, nameless, second], factory.AllCreators);
        Assert.Equal([first, null, null, null], new[] { "abc", "", null, "bad" }.Select(factory.GetCreator));
        Assert.Equal(193485963u, first.ID);
    }

    [Fact]
    public void A_gift_is_granted_unless_the_game_does_not_know_it()
    {
        var player = TestPlayer.New();
        List<DisplayInfo> shown = [];

        new Parcel(AMBER, 3).Collect(player.Changes, "MailboxGift", new() { ["from"] = "the ferry" }, shown);
        new Parcel("nothing", 3).Collect(player.Changes, "MailboxGift", null, shown);

        var gain = Assert.Single(player.Changes.Answer.CurrencyMods!.Mods!);
        Assert.Equal((3, "the ferry"), (gain.Balance, (string?)gain.GameDetails?["from"]));
        Assert.Equal(player.Session.ItemFactory.GetCreator(AMBER)!.ID, gain.TemplateID);
        Assert.Single(shown);
    }

    [Fact]
    public void The_context_of_a_grant_is_read_in_any_letter_case_and_copied_completely()
    {
        var why = new ItemCreateParams { GameDetails = new() { ["floor"] = 1 } };
        why.SetParam("quantity", 4);

        var copy = new ItemCreateParams(why);
        why.GameDetails["floor"] = 2;
        why.SetParam("Quantity", "many");

        Assert.Equal((4, 1), (copy.Quantity, (int)copy.GameDetails!["floor"]!));
        Assert.Throws<InvalidCastException>(() => why.Quantity);
    }

    [Theory]
    [InlineData(false, CurrencyTemplate.UNLIMITED_ADS, 60, false)]
    [InlineData(true, CurrencyTemplate.UNLIMITED_ADS, 60, true)]
    [InlineData(true, 3, 60, true)]
    [InlineData(true, 2, 60, false)]
    [InlineData(true, 2, -60, true)] // the count has been reset
    [InlineData(true, 0, -60, false)]
    public void Videos_are_offered_up_to_their_limit(bool enabled, int limit, int secondsToReset, bool offered)
    {
        var session = new GameSession(m_templates.Loader, new TestClock());
        session.UseSettings(new GameSettings().With("m_enableAds", enabled));
        var reset = session.UtcNow.ToUnixSeconds() + secondsToReset;
        session.AdsSaveData.m_restoreStats.Add(new() { m_playCount = 2, m_resetTimeSeconds = reset });

        Assert.Equal(offered, new CurrencyTemplate().With("m_adPlayLimit", limit).CanWatchAd(session));
    }

    [Theory]
    [InlineData(40, true)]
    [InlineData(60, false)] // each alone could be paid
    public void A_price_counts_entries_of_one_currency_together_and_passes_over_gaps(int each, bool canBePaid)
    {
        const string gold = AccountingHelpers.GOLD_CURRENCY;
        var player = TestPlayer.New();
        player.Changes.Charge([new SKUAmount(gold, player.Session.GetBalance(gold))], AccountingHelpers.BUY_CARD);
        CurrencyAmountList price = [new(gold, each), null!, new(gold, each)];

        Assert.Equal((2 * each, canBePaid), (price.GetAmount(gold), price.CanSpendAmount(player.Give(gold, 100).Session)));
        Assert.False(price.IsValid(player.Session));
    }

    private sealed record Parcel(string Product, int Count) : Gift(Product, Count);

    private sealed class Limit : ConvertLogic
    {
        public int m_limit;

        public override int GetConversionLimit(GameSession session, CurrencyTemplate currencyTemplate) => m_limit;
    }
}
