namespace MORV.Tests;

public sealed class CostTableTests
{
    private const string SHARDS = "ZL-MORV2-SHARD-YSK";

    private static readonly BasicProgressionCostTemplate sm_table =
        new() { m_progressionCosts = [Row(0, 7), Row(100, 20), Row(250, 30)] };

    [Theory]
    [InlineData(-1, -1)]
    [InlineData(99, 0)]
    [InlineData(100, 1)]
    [InlineData(9999, 2)]
    public void Experience_reaches_the_highest_row_that_it_covers(int xp, int row) =>
        Assert.Equal(row, sm_table.GetProgressionIndexForXPValue(xp));

    [Theory]
    [InlineData(0, 1, 100, 20)] // the row that is owned isn't paid again
    [InlineData(0, 2, 250, 50)]
    [InlineData(1, 1, 150, 30)]
    public void The_price_of_several_steps_is_their_sum(int from, int steps, int xp, int gold)
    {
        var cost = ProgressionHelpers.AccumulateProgressionCosts(sm_table, from, steps)!;

        Assert.Equal((xp, gold), (cost.m_xpRequired, Assert.Single(cost.AdditionalCosts).Amount));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 3)]
    [InlineData(-1, 1)]
    [InlineData(1, int.MaxValue)]
    public void Steps_outside_the_table_have_no_price(int from, int steps) =>
        Assert.Null(ProgressionHelpers.AccumulateProgressionCosts(sm_table, from, steps));

    [Theory]
    [InlineData(20, 500, null, null)]
    [InlineData(20, 400, null, Roster.GOLD)]
    [InlineData(20, 400, Roster.GOLD, null)]
    [InlineData(19, 500, AccountingHelpers.COMBATANT_SHARD_HOTSWAP_SKU, null)]
    [InlineData(19, 500, SHARDS, SHARDS)] // the ignored currency is named as in the table
    [InlineData(19, 400, null, SHARDS)] // only the first, and under its real name
    public void A_refused_purchase_names_the_first_missing_currency(int shards, int gold, string? ignored, string? lacking)
    {
        var session = TestPlayer.New().Session;
        session.Give(SHARDS, shards);
        session.Give(Roster.GOLD, gold - session.BalanceOf(Roster.GOLD));
        var cost = new BasicProgressionCost(0, [null!, new(AccountingHelpers.COMBATANT_SHARD_HOTSWAP_SKU, 20), new(Roster.GOLD, 500)]);
        List<string> told = [];

        var can = cost.CanPurchase(
            session, ownShards: SHARDS, ignoreCurrency: ignored, insufficentCurrency: (sku, _) => told.Add(sku));

        Assert.Equal((lacking is null, lacking), (can, told.SingleOrDefault()));
    }

    [Theory]
    [InlineData(1, 0, 4f, 4.8f)] // each part is rounded, then the sum
    [InlineData(2, 0, 0f, 0f)] // no row: nothing is filled in
    [InlineData(1, 1, 0f, 0f)]
    [InlineData(1, -1, 0f, 0f)]
    public void Stat_tables_add_up_the_rows_that_match_exactly(int level, int index, float rounded, float raw)
    {
        var byLevel = new SingleTrackStatValuesTemplate
        {
            m_forProgression = ProgressionType.Level,
            m_rows =
                [new() { m_values = [1] }, new() { m_trackValue = 1, m_values = [2.4f] }, new() { m_trackValue = 1, m_values = [9] }],
        };
        var both = new StatEvaluatorCollectionTemplate { m_evaluators = [byLevel, null, byLevel] };
        var progress = new ProgressionSaveData { m_level = level };

        Assert.Equal(rounded, both.GetStatValue(index, progress, new ValueModification(ValueModificationOptions.Round, 0, 1)));
        Assert.Equal(raw, both.GetStatRawValue(index, progress));
    }

    private static BasicProgressionCost Row(int xp, int gold) => new(xp, [new(Roster.GOLD, gold)]);
}
