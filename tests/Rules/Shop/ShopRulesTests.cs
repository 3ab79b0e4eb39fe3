using static MORV.Shared.CanPurchaseResult;
using static MORV.Shared.PurchasesByTimePeriod.TimePeriod;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class ShopRulesTests
{
    private const int ITEM = 7;

    private readonly TestPlayer m_player = TestPlayer.New();
    private readonly Shop m_shop;

    public ShopRulesTests() => m_shop = new(m_player.Session);

    private GameSession Session => m_player.Session;
    private DateTime Now => m_player.Clock.Now;

    [Theory]
    [InlineData(new[] { 100f, 150f }, 1f, 0, 0, "100")]
    [InlineData(new[] { 100f, 150f }, 1f, 0, 5, "150")]
    [InlineData(new[] { 100f }, 2f, 0, 3, "800")]
    [InlineData(new[] { 100f }, 1.1f, 0, 1, "110")] // exactly 110: with a rounding error it would cost more
    [InlineData(new[] { 100f }, 1e9f, 0, 9, "79228162514264337593543950335")] // larger than any number
    [InlineData(new[] { 100f }, 1f, 2, 2, "79228162514264337593543950335")] // sold out
    public void The_price_follows_the_purchases_so_far(float[] costs, float scale, int limit, int count, string price)
    {
        var entry = new CatalogEntry { m_currencyTypes = [AMBER], m_costPerPurchase = [.. costs], m_priceScale = scale, m_purchaseLimit = limit };
        Assert.True(entry.GetCost(count, out PricingInfo cost));
        Assert.Equal((price, AMBER), ($"{cost.m_currentPrice}", cost.m_currencyID));
        Assert.True(cost.For(2) >= cost.m_currentPrice);

        entry.m_currencyTypes = [AMBER, "FREE", GOLD];
        Assert.False(entry.GetCost(0, out cost));
        Assert.True(entry.GetCost(0, out IReadOnlyList<PricingInfo>? costs2));
        Assert.Equal([(decimal)costs[0], 0, (decimal)costs[^1]], costs2!.Select(each => each.m_currentPrice));
    }

    [Theory]
    [InlineData("daily", new[] { 21600, 64800 }, "2030-01-07T05:59", "2030-01-07T06:00")]
    [InlineData("daily", new[] { 21600, 64800 }, "2030-01-07T06:00", "2030-01-07T18:00")]
    [InlineData("daily", new[] { 21600, 64800 }, "2030-01-07T18:30", "2030-01-08T06:00")]
    [InlineData("weekly", new[] { 1 }, "2030-01-07T10:00", "2030-01-14T00:00")] // a Monday
    [InlineData("weekly", new[] { 1 }, "2030-01-06T23:00", "2030-01-07T00:00")]
    [InlineData("monthly", new[] { 1, 15 }, "2030-01-15T10:00", "2030-02-01T00:00")]
    [InlineData("monthly", new[] { 31 }, "2030-01-31T10:00", "2030-03-03T00:00")] // February has no 31st
    public void A_store_refreshes_at_its_next_scheduled_time(string kind, int[] times, string from, string next)
    {
        var settings = new RefreshSettings
        {
            m_autoRefreshDailyIntervals = kind == "daily" ? [.. times] : [],
            m_autoRefreshWeeklyIntervals = kind == "weekly" ? [.. times.Select(day => (DayOfWeek)day)] : [],
            m_autoRefreshMonthlyIntervals = kind == "monthly" ? [.. times] : [],
        };
        Assert.Equal(DateTime.Parse(next), settings.GetNextAutoRefreshInterval(DateTime.Parse(from)));
    }

    [Theory]
    [InlineData("1-daily;4-daily", "4-daily")]
    [InlineData("3-daily-extra;7;x-weekly; 2 - Lifetime ", "2-lifetime")]
    [InlineData("5-2;6-7;7-daily,weekly", "5-monthly")] // a period can be given as a number, but only if it exists
    [InlineData(";;", "")]
    public void Limits_are_parsed_from_a_text_and_invalid_ones_are_left_out(string text, string read) =>
        Assert.Equal(read, new PurchaseLimits(text).ToString());

    [Theory]
    [InlineData("com.fendrolan.morv2.gems_pack_10x", "VidaDadov MORV2 Gems Pack 10 X")]
    [InlineData("morv2..today.2nd_chance", "VidaDadov MORV2 Today 2 Nd Chance")]
    public void A_bundle_has_a_readable_name(string bundleSKU, string name) =>
        Assert.Equal(name, new CatalogEntry { m_bundleSKU = bundleSKU }.GenerateBundleName("morv2"));

    [Fact]
    public void The_first_reason_against_a_purchase_is_reported()
    {
        var entry = new CatalogEntry
        {
            m_bundleSKU = "bundle",
            m_gameItemID = ITEM,
            m_purchaseLimit = 3,
            m_cooldownTime = 60,
            m_periodicityTags = "5-daily",
            m_duration = new() { m_length = 1, m_units = OfferDuration.Span.Hours },
            m_vipLevel = 1,
            m_guildLevel = 0,
            m_requirementsTemplateID = 12345,
        };
        Assert.Equal((InvalidCatalogEntry, InvalidQuantity), (m_shop.CanPurchase(null, 1), m_shop.CanPurchase(entry, 0)));

        Expect(InsufficientVIPLevel, () => entry.m_vipLevel = -1);
        Expect(InsufficientGuildLevel, () => entry.m_guildLevel = -1);
        Session.TrackPurchase("bundle", ITEM, Now, 4);
        Expect(CooldownIsActive, () => m_player.Clock.Advance(TimeSpan.FromSeconds(60)));
        Assert.Equal(BulkPurchaseDeniedWithCooldown, m_shop.CanPurchase(entry, 2));
        Session.SetOfferStartTimes([new("bundle", Now.AddHours(-1.1))]);
        Expect(Expired, () => Session.SetOfferStartTimes([new("bundle", Now.AddHours(-1))]));
        entry.m_cooldownTime = 0;
        Assert.Equal((BundlePurchaseLimitReached, ItemPurchaseLimitReached), (m_shop.CanPurchase(entry, 3), m_shop.CanPurchase(entry, 2)));
        Expect(FailedRequirements, () => entry.m_requirementsTemplateID = 0); // a list that can't be loaded
        Assert.Equal(PurchaseAllowed, m_shop.CanPurchase(entry, 1));

        void Expect(CanPurchaseResult reason, Action overcome)
        {
            Assert.Equal(reason, m_shop.CanPurchase(entry, 1));
            overcome();
        }
    }

    [Theory]
    [InlineData("2-daily", true)]
    [InlineData("2-lifetime", false)]
    [InlineData("3-lifetime", true)]
    public void A_product_that_has_reached_its_lifetime_limit_is_not_offered_again(string limits, bool isOffered)
    {
        Session.TrackPurchase("bundle", ITEM, Now, 2);

        Assert.Equal(isOffered, m_shop.CanEverPurchase(new() { m_bundleSKU = "bundle", m_gameItemID = ITEM, m_periodicityTags = limits }));
    }

    [Theory]
    [InlineData("2030-01-05T23:00", "2030-01-06T00:30", "0-0-5-5")] // from Saturday to Sunday
    [InlineData("2030-01-06T10:00", "2030-01-12T10:00", "0-5-5-5")]
    [InlineData("2030-01-31T10:00", "2030-02-01T10:00", "0-5-0-5")]
    public void Only_expired_periods_start_over(string last, string now, string left)
    {
        Session.TrackPurchase("", ITEM, DateTime.Parse(last), 5);
        m_player.Clock.Now = DateTime.SpecifyKind(DateTime.Parse(now), DateTimeKind.Utc);

        // Yesterday's purchases don't count, even if nobody has reset them.
        Assert.False(m_shop.ItemPurchaseLimitReached(new() { m_gameItemID = ITEM, m_periodicityTags = "5-daily" }));
        var stats = m_shop.CheckResetItemPurchaseCounts(ITEM)!;

        Assert.Equal(left, string.Join('-', new[] { Daily, Weekly, Monthly, Lifetime }.Select(stats.GetCount)));
    }

    [Fact]
    public void A_store_configuration_is_chosen_by_its_segment_and_time_and_weight()
    {
        var store = new MORVStoreTemplate
        {
            m_configurations =
            [
                new() { m_weight = 1, m_segments = [""] },
                new() { m_weight = 1 },
                new() { m_weight = 2, m_segments = ["VIP"] },
                new() { m_weight = 3, m_timeRestrictions = new() { m_startDate = DateTimeConstraints.FromDateTime(Now.AddSeconds(1)) } },
                new() { m_weight = 4, m_timeRestrictions = new() { m_weekdaysAvailable = [DayOfWeek.Sunday] } },
                new() { m_weight = 5, m_requirementsTemplateID = 12345 },
            ],
        };
        Assert.Equal(0, Active());
        Session.Identity.Segments = ["vip"];
        Assert.Equal(2, Active());
        m_player.Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(3, Active());
        m_player.Clock.Advance(TimeSpan.FromDays(6));
        Assert.Equal(4, Active());

        int Active() => store.m_configurations.IndexOf(store.GetActiveConfiguration(m_shop.ReqsProcessor)!);
    }

    [Fact]
    public void Stores_and_catalogues_without_a_list_are_empty()
    {
        Assert.Null(new MORVStoreTemplate { m_configurations = null! }.GetActiveConfiguration(m_shop.ReqsProcessor));
        Assert.Null(new MORVCatalogDefinitionTemplate { m_contents = null! }.GetCatalogEntry("bundle"));
    }

    private sealed class Shop(GameSession session) : ShopFramework(session);
}
