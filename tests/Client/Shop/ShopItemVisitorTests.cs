using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class ShopItemVisitorTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_loot_box_shows_its_possible_contents()
    {
        var box = new LootBoxBase
        {
            m_lootEntries =
            [
                new() { m_table = [new LootEntrySKU { m_sku = AMBER, m_quantity = 0 }, new LootEntrySKU { m_sku = GOLD, m_weight = 0 }] },
                new() { m_pullCount = 3, m_table = [new LootEntryMinMaxSKU { m_sku = TALES, m_minAmount = 2, m_maxAmount = 9 }] },
                new()
                {
                    m_pullCount = 3,
                    m_displayIconDescriptorTID = TestContent.Id("descriptors/rarity/rare"),
                    m_table = [new LootEntryMinMaxSKU { m_sku = BROTH, m_minAmount = 1, m_maxAmount = 5 }, new LootEntrySKU { m_sku = GOLD, m_quantity = 2, m_weight = 0 }],
                },
                new() { m_pullCount = 3, m_displayIconDescriptorTID = TestContent.Id("descriptors/rarity/rare") },
                new() { m_pullCount = 0, m_table = [new LootEntrySKU { m_sku = GOLD }] },
            ],
        };
        List<DisplayInfo> infos = [];
        ShopHelpers.GetProductDisplayInfos(infos, box);
        Assert.Equal([(0, 0), (2, 9), (3, 15)], infos.Cast<MORVDisplayInfo>().Select(info => (info.MinAmount, info.MaxAmount)));

        Assert.Equal((null, "2–9", "1–5", null), (Quantity(AMBER), Quantity(TALES), Quantity(BROTH), Quantity(GOLD)));

        string? Quantity(string sku) => ShopHelpers.GetQuantityTextOfCurrencyInLootBox(box, sku);
    }

    [Fact]
    public void Every_loot_box_on_a_shelf_lists_its_contents()
    {
        var loader = m_game.Session.Loader;
        var boxes = TestContent.Library.All<CatalogDefinitionTemplate>().SelectMany(catalog => catalog.Contents)
            .Select(entry => loader.LoadAsset<MORVItemDefinitionTemplate>(entry.GameItemID)).OfType<LootBoxBase>().Distinct().ToList();

        Assert.NotEmpty(boxes);
        Assert.All(boxes, box =>
        {
            List<DisplayInfo> infos = [];
            ShopHelpers.GetProductDisplayInfos(infos, box);
            Assert.NotEmpty(infos);
            Assert.False(box.Appearance?.Desc.IsNullOrEmpty(), box.name);
        });
    }

    [Fact]
    public void Everything_that_a_loot_box_can_contain_is_listed_on_its_page()
    {
        m_game.MakeFinished();
        var session = m_game.Session;
        foreach (var box in TestContent.Library.All<LootBoxBase>().Where(box => box.Appearance?.Desc.IsNullOrEmpty() == false))
        {
            List<DisplayInfo> infos = [];
            ShopHelpers.GetProductDisplayInfos(infos, box);
            for (var i = 0; i < 300; i++)
            {
                var drawn = LootBoxBase.PreRollLootBoxResults(box, new(session));
                foreach (var result in drawn)
                {
                    var row = infos.Cast<MORVDisplayInfo>().FirstOrDefault(row => Names(row, result.SKU));
                    Assert.True(row is not null, $"{box.name} doesn't name {result.SKU}");
                    Assert.InRange(result.Quantity, row.MinAmount, row.MaxAmount);
                }
            }
        }

        // Blank cards have no descriptor.
        bool Names(MORVDisplayInfo row, string sku) => session.ItemFactory.GetCreator(sku) is var creator
            && (row.OriginalObject == ((MORVDisplayInfo)creator!.CreateDisplayInfo(session, 1).First()).OriginalObject
                || row.OriginalObject is DescriptorTemplate kind
                    && (creator is IHasDescriptors { DescriptorTIDs: { } carried } && carried.Contains(kind.TID)
                        || (kind.name == "blank-cards" && sku.Contains("-BLANK-"))));
    }

    /// <summary>Any of ten makers may have made the gear, but the box holds only one piece.</summary>
    [Fact]
    public void Gear_in_a_loot_box_is_named_once_whoever_made_it()
    {
        m_game.MakeFinished();
        List<DisplayInfo> infos = [];
        ShopHelpers.GetProductDisplayInfos(infos, m_game.Session.Loader.Require<LootBoxBase>(TestContent.Id("boxes/gold-box")));

        Assert.Equal(
            ["blank-cards", "gear", "dice"],
            infos.Cast<MORVDisplayInfo>().Select(info => info.OriginalObject).OfType<DescriptorTemplate>().Select(kind => kind.name));
    }

    [Fact]
    public void A_set_lists_shards_in_place_of_a_hero_whom_the_player_already_has()
    {
        Assert.IsType<CombatantTemplate>(FirstIn("a-toll-deferred"));
        m_game.Arrange(call => call.Changes.Give("ZL-MORV2-HERO-TOLL-KNIGHT"));
        Assert.IsType<CurrencyTemplate>(FirstIn("a-toll-deferred"));

        ICreatesDisplayInfo? FirstIn(string set)
        {
            List<DisplayInfo> infos = [];
            ShopHelpers.GetProductDisplayInfos(infos, m_game.Session.Loader.Require<SKUSetTemplate>(TestContent.Id($"shop/sets/{set}")));
            return infos.Cast<MORVDisplayInfo>().First().OriginalObject;
        }
    }

    [Fact]
    public void A_nested_loot_table_ends_the_search_for_the_amount_of_a_currency()
    {
        WeightedList list = [new LootTableLootEntry { m_lootTableTID = TestContent.Id("boxes/gear/common") }, new LootEntrySKU { m_sku = GOLD }];
        Assert.Null(ShopHelpers.GetQuantityTextOfCurrencyInWeightedList(list, GOLD));
        Assert.Equal("1", ShopHelpers.GetQuantityTextOfCurrencyInWeightedList([list[1]], GOLD));
    }

    [Theory]
    [InlineData("shop/sets/the-full-set", "sister-ombeline")]
    [InlineData("shop/sets/sunday-best", null)]
    public void A_set_may_bring_a_hero(string set, string? hero) =>
        Assert.Equal(hero, ShopHelpers.GetCombatantInShopItem(
            new(null, null, m_game.Session.Loader.Require<MORVItemDefinitionTemplate>(TestContent.Id(set))))?.name);
}
