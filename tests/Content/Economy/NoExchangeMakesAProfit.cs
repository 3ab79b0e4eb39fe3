namespace MORV.Tests;

/// <summary>
/// Players can't get rich by buying, opening, selling and exchanging alone: however one unit of a currency is converted, it never becomes
/// more.
/// </summary>
public sealed class NoExchangeMakesAProfit : IContentRule
{
    /// <summary>Allows for rounding errors in sums of shares.</summary>
    private const double TOLERANCE = 1.000001;

    /// <summary>More conversions in a row than any cycle has.</summary>
    private const int MAX_STEPS = 20;

    public void Check(ContentLibrary content, ContentReport report)
    {
        // A player who has finished all stories finds the best things in each box.
        var session = TestPlayer.New(content).Session;
        session.FinishBoards();

        var exchanges = FindExchanges(content, new(session)).Where(exchange => exchange.Price.Amount > 0).ToList();
        Assert.True(exchanges.Count > 100, "the shops have moved, and this rule no longer finds their prices");
        foreach (var currency in exchanges.Select(exchange => exchange.Price.ID).Distinct())
            Follow(currency, exchanges, report);
    }

    /// <summary>
    /// Calculates how much of the currency can be gained at best from one unit of each other one. If the currency itself becomes worth more
    /// than 1, a cycle makes a profit.
    /// </summary>
    private static void Follow(string currency, List<Exchange> exchanges, ContentReport report)
    {
        Dictionary<string, double> worth = new() { [currency] = 1 };
        for (var step = 0; step < MAX_STEPS; step++)
        {
            foreach (var exchange in exchanges)
            {
                var gain = exchange.Brings.Sum(amount => amount.Value * worth.GetValueOrDefault(amount.Key)) / exchange.Price.Amount;
                if (gain <= worth.GetValueOrDefault(exchange.Price.ID) * TOLERANCE)
                    continue;
                if (exchange.Price.ID == currency)
                {
                    report.Error(exchange.Where, exchange.Field, $"{exchange.What} for {exchange.Price.Amount} {currency} can be turned back into {gain:0.##} times as many");
                    return;
                }
                worth[exchange.Price.ID] = gain;
            }
        }
    }

    private static IEnumerable<Exchange> FindExchanges(ContentLibrary content, Proceeds proceeds) =>
    [
        .. Shops(content, proceeds), .. Refills(content, proceeds), .. Summonings(content, proceeds), .. Merchants(content, proceeds),
        .. Sweeps(content, proceeds), .. TowerSweeps(content, proceeds), .. Upgrades(content, proceeds), .. SpenderTiers(content, proceeds),
    ];

    private static IEnumerable<Exchange> Shops(ContentLibrary content, Proceeds proceeds) =>
        from catalog in content.All<CatalogDefinitionTemplate>()
        from entry in catalog.Contents
        where !entry.IsPlaceholder && entry.m_costPerPurchase.Count > 0
        let item = content.Find<MORVItemDefinitionTemplate>(entry.GameItemID)
        from price in entry.m_currencyTypes.Index()
        let amount = entry.m_currencyTypes.Count == 1 ? entry.m_costPerPurchase.Min() : entry.m_costPerPurchase[price.Index]
        let brings = item is OfferBundleItemTemplate ? Picks(content, proceeds, catalog) : proceeds.Of([new SKUAmount(item.ProductID, entry.Quantity)])
        select new Exchange(catalog, nameof(catalog.Contents), entry.BundleSKU, new(price.Item, (int)amount), brings);

    /// <summary>Returns an upper limit: for each currency, the pick that gives the most of it.</summary>
    private static Dictionary<string, double> Picks(ContentLibrary content, Proceeds proceeds, CatalogDefinitionTemplate catalog) =>
        content.All<OfferBundleTemplate>().First(bundle => bundle.CatalogDefinitionID == catalog.TID).Slots!
            .SelectMany(slot => content.Find<CatalogDefinitionTemplate>(slot.CatalogDefinitionID)!.Contents
                .SelectMany(pick => proceeds.Of([new SKUAmount(content.Find<MORVItemDefinitionTemplate>(pick.GameItemID)!.ProductID, pick.Quantity)]))
                .GroupBy(amount => amount.Key).Select(same => (same.Key, Most: same.Max(amount => amount.Value))))
            .GroupBy(amount => amount.Key).ToDictionary(same => same.Key, same => same.Sum(amount => amount.Most));

    private static IEnumerable<Exchange> Refills(ContentLibrary content, Proceeds proceeds) =>
        from currency in content.All<CurrencyTemplate>()
        where currency.BuyCost is not null
        select new Exchange(currency, "m_buyCost", "a refill", currency.BuyCost!,
            proceeds.Of([new SKUAmount(currency.ProductID, currency.BuyRewardAmount)]));

    private static IEnumerable<Exchange> Summonings(ContentLibrary content, Proceeds proceeds) =>
        from portal in content.All<SummoningTemplate>()
        from offer in portal.CostRewardsSet
        from way in offer.CostTypes
        select new Exchange(portal, "m_costRewardsSet", "a letter", way.m_costs[0], proceeds.Of(offer.m_rewards));

    private static IEnumerable<Exchange> Merchants(ContentLibrary content, Proceeds proceeds) =>
        from stall in content.All<MerchantCardTemplate>()
        from ware in stall.Wares
        let price = (ware.CostCalculator as MerchantWareCostCalculatorFixed)?.m_cost
        where price is not null
        select new Exchange(stall, "m_merchantWares", $"{ware.SKU!.ID}", price, proceeds.Of([ware.SKU]));

    private static IEnumerable<Exchange> Sweeps(ContentLibrary content, Proceeds proceeds) =>
        from board in content.All<BoardTemplate>()
        where board.SweepCost is not null
        select new Exchange(board, "m_sweepCost", "a sweep", board.SweepCost!, proceeds.Of(board.SweepRewards));

    /// <summary>Sections of the tower that are swept.</summary>
    private static IEnumerable<Exchange> TowerSweeps(ContentLibrary content, Proceeds proceeds) =>
        from tower in content.All<TowerSettings>()
        from floor in tower.GetRewardSet(TowerSettings.TOWER_ENCOUNTER_REWARD_SET_NAME)!.FloorRewards
        let fights = Enumerable.Repeat(floor.SKUs, tower.AutoWinEncounterNumber).SelectMany(pay => pay)
        select new Exchange(tower, "m_rewardSets", "a section won at once", tower.SectionEntranceCost!, proceeds.Of(fights));

    /// <summary>Upgrading an item before it is sold.</summary>
    private static IEnumerable<Exchange> Upgrades(ContentLibrary content, Proceeds proceeds) =>
        from table in content.All<UpgradeProgressionCostTemplate>()
        from level in table.m_progressionCosts.Index().Skip(1)
        let before = table.m_progressionCosts[level.Index - 1]
        let more = level.Item.SellRewards.Sum(pay => pay.Amount) - before.SellRewards.Sum(pay => pay.Amount)
        select new Exchange(table, nameof(table.m_progressionCosts), $"level {level.Index + 1}", level.Item.AdditionalCosts.Single(), new() { [TestSKUs.GOLD] = more });

    /// <summary>The tiers of the crumbs, for a player who pays for all of them with a single currency.</summary>
    private static IEnumerable<Exchange> SpenderTiers(ContentLibrary content, Proceeds proceeds) =>
        from crumbs in content.All<TieredSpenderActivityBase>()
        let levels = crumbs.Tiers.SelectMany(tier => tier.Levels).ToList()
        from rate in crumbs.m_spendPointConversionRates
        let price = new SKUAmount(rate.Currency, (int)(levels.Sum(level => level.ProgressDelta) / rate.Ratio))
        select new Exchange(crumbs, nameof(crumbs.m_tiers), "all plates", price,
            proceeds.Of(levels.SelectMany(level => level.Rewards)));

    /// <param name="Brings">What it gives, by currency.</param>
    private sealed record Exchange(TemplateObject Where, string Field, string What, SKUAmount Price, Dictionary<string, double> Brings);
}
