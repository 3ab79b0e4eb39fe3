using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class LootTests
{
    private readonly TestTemplates m_templates = new(TestContent.Library);
    private readonly GameSession m_session;

    public LootTests() => m_session = new(m_templates.Loader, new TestClock()) { RNG = new(1) };

    [Fact]
    public void Nested_entries_share_the_weight_of_their_holder()
    {
        List<WeightedList.ScaledEntry> flat = [];

        WeightedList.FlattenList([Row("a"), Row("never", 0), null, new Nest([Row("b"), Row("c", 3)]) { m_weight = 2 },
            new Nest([Row("never", 0)])], flat, new());

        Assert.Equal([1, 0.5f, 1.5f], flat.Select(entry => entry.Weight));
    }

    [Fact]
    public void A_draw_without_a_choice_needs_no_random_number()
    {
        Assert.Null(m_session.RNG.Roll<LootEntrySKU>([Row("a", 0), Row("b", 0)], new()));
        Assert.Equal("b", m_session.RNG.Roll<LootEntrySKU>([Row("a", 0), Row("b")], new())!.Key);
        Assert.Equal(0u, m_session.RNG.UseCount);
    }

    [Fact]
    public void Rows_and_shared_tables_are_drawn_according_to_their_weights()
    {
        var shared = m_templates.Add(new LootTable { m_table = [Row("x"), Row("y")] });

        var counts = Open(Box(4000, Row("gold"), new LootTableLootEntry { m_lootTableTID = shared.TID, m_weight = 3 }))
            .CountBy(sku => sku).ToDictionary();

        Assert.InRange(counts["gold"], 900, 1100);
        Assert.InRange(counts["x"], 1400, 1600);
    }

    [Fact]
    public void Without_duplicates_a_table_runs_out_even_within_a_shared_table()
    {
        var box = Box(5, Row("a"),
            new LootTableLootEntry { m_lootTableTID = m_templates.Add(new LootTable { m_table = [Row("a"), Row("b")] }).TID });
        box.LootEntries[0].m_allowDuplicates = false;

        Assert.Equal(["a", "b"], Open(box).Order());
    }

    [Fact]
    public void Without_duplicates_a_row_with_no_mercenaries_left_makes_way_for_other_rows()
    {
        var mercenaries = MercenaryLootEntry.MercenaryCreators(m_session).Count();
        var box = Box(mercenaries + 1, Row("a", 0.0001f), new MercenaryLootEntry());
        box.LootEntries[0].m_allowDuplicates = false;

        Assert.Equal("a", Open(box)[^1]);
    }

    [Fact]
    public void A_table_that_contains_itself_gives_nothing_and_is_named_in_the_log()
    {
        var table = m_templates.Add(new LootTable());
        table.m_table.Add(new LootTableLootEntry { m_lootTableTID = table.TID });
        List<string> lines = [];
        using var sink = new LogTests.Sink("Loot", nameof(LootBoxEntryBase), lines.Add);

        Assert.Empty(Open(Box(1, table.m_table[0])));
        Assert.Contains(table.ContentPath, Assert.Single(lines));
    }

    [Fact]
    public void Descriptors_select_the_products_and_can_be_set_by_the_code_that_opens_the_box()
    {
        var box = TestContent.Library.Get<LootBoxBase>("boxes/somebodys-box");
        var choice = new DynamicLootEventData(
            [.. new[] { "rarity/rare", "slot/weapon", "weight/heavy", "makers/candlemakers" }
                .Select(kind => TestContent.Id($"descriptors/{kind}"))]);

        Assert.Equal([RARE_MACE], Open(box, choice));
        Assert.StartsWith("ZL-MORV2-GEAR", Assert.Single(Open(box)));
        Assert.InRange(Open(Box(400, new DescriptorLootEntry { m_descriptorTIDs = choice.DescriptorTIDs, m_successRate = 0.25f }))
            .Count, 70, 130);
    }

    [Theory]
    [InlineData(0, "CANDLE")]
    [InlineData(3, "CANDLE POST REED TOLL")]
    [InlineData(9, "CANDLE CLOCK DROVE HEDGE KILN NOON ODD POST REED TOLL")]
    public void Each_board_unlocks_the_gear_of_one_more_maker(int boardsDone, string makers)
    {
        var player = TestPlayer.New();
        foreach (var board in player.Session.BoardSettings.CampaignBoardTIDs.Take(boardsDone))
            player.Session.BoardSaveData.AddBoardState(new GameBoardStateSaveData { m_boardTID = board, m_storyStepIndex = 99 });
        List<SKUAmount> found = [];

        AccountingHelpers.DecomposeSKUWithCombine(new("ZL-MORV2-FIND-RARE-GEAR", 100), player.Session, found);

        Assert.Equal(makers, string.Join(' ', found.Select(piece => piece.ID.Split('-')[3]).Distinct().Order()));
    }

    [Fact]
    public void A_forced_slot_does_not_use_up_the_turn_of_a_loot_box()
    {
        var table = new RollOutcomeTable { m_forcedSKUs = [new RollOutcomeTable.ForcedSKU().With("m_index", 1).With("m_sku", "forced")] };

        var outcomes = table.RollOutcomes([Box(1, Row("A")), Box(1, Row("B"))], new(m_session));

        Assert.Equal(["A", "forced", "B", "A", "B", "A"], outcomes.Select(outcome => outcome!.ID));
    }

    [Fact]
    public void A_stash_gives_the_same_rewards_for_the_same_seed()
    {
        var stash = new StashInfo { m_lootBoxTIDs = [TestContent.Id("boxes/wooden-box")] };
        var seed = 0;

        var first = string.Join(' ', stash.RollStashRewardOutcomes(m_session, ref seed)!);

        Assert.NotEqual(0, seed);
        Assert.Equal(first, string.Join(' ', stash.RollStashRewardOutcomes(m_session, ref seed)!));
    }

    [Fact]
    public void A_queued_replacement_is_opened_once()
    {
        var player = TestPlayer.New();
        player.Session.GetSaveDataByType<LootBoxSaveData>()!.QueueReplacement(WOODEN_BOX, GOLD_BOX);

        player.Give(WOODEN_BOX, 3);

        Assert.Equal(1, player.Session.GetBalance(AccountingHelpers.PREMIUMSUMMONING_CURRENCY));
    }

    [Fact]
    public void Amounts_add_up_by_SKU()
    {
        List<SKUAmount> list = [new(GOLD, 2), new(AMBER, 1)];
        AccountingHelpers.DecomposeSKUWithCombine(new(GOLD, 3), m_session, list);
        var sums = new SKUAmountAccumulator(m_session, [.. list, new(AMBER, -1), new("nothing", 4), null]);

        Assert.Equal([(AMBER, 1), (GOLD, 5)], list.Select(amount => (amount.ID, amount.Amount)));
        Assert.Equal([(GOLD, 5)],
            sums.GetTotalsAsSKUAmount(excludeZeroAmountSKUs: true).Select(amount => (amount.ID, amount.Amount)));
    }

    [Fact]
    public void Empty_entries_of_a_box_are_skipped()
    {
        var box = Box(1, null!, Row("a"));
        box.m_lootEntries.Insert(0, null!);

        Assert.Equal(["a"], Open(box));
        Assert.Equal((1, box.m_lootEntries[1]), (box.LootEntryCount(), box.GetFirstLootBoxEntry()));
    }

    private static LootEntrySKU Row(string sku, float weight = 1) => new() { m_sku = sku, m_weight = weight };

    private static LootBoxBase Box(int pulls, params WeightedList.Entry[] rows) =>
        new() { m_lootEntries = [new() { m_pullCount = pulls, m_table = [.. rows] }] };

    private List<string> Open(LootBoxBase box, params EventData[] context) =>
        LootBoxBase.PreRollLootBoxResults(box, new([m_session, .. context])).ConvertAll(result => result.SKU);

    private sealed class Nest(WeightedList entries) : WeightedList.Entry, IWeightedDataNested
    {
        public IReadOnlyList<WeightedList.Entry?> NestedEntries => entries;
    }
}
