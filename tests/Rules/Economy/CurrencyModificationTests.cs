using Platform.Accounting;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class CurrencyModificationTests
{
    private readonly GameSession m_session = TestPlayer.New().Session;

    /// <summary>Each modification changes the balance of tales from 10 to <paramref name="to"/>. A conversion also adds 6 amber.</summary>
    [Theory]
    [InlineData("Add", 25, true, "found", 15, 0, "15")]
    [InlineData("Add", 4, true, "found", -6, 0, "")] // the sign counts
    [InlineData("Add", 25, false, "found", 0, 0, "15")]
    [InlineData("Add", 25, false, "tiered_spender", 15, 0, "15")]
    [InlineData("Add", 25, false, "", 0, 0, "")] // without a reason nothing can fly
    [InlineData("Add", 25, true, "", 15, 0, "15")] // the call's name becomes the reason
    [InlineData("Subtract", 4, true, "spent", -6, 0, "")]
    [InlineData("Subtract", 25, true, "spent", 15, 0, "")]
    [InlineData("Subtract", 4, false, "spent", 0, 0, "")]
    [InlineData("AddConverted", 12, true, "found", 2, 6, "2 6")]
    [InlineData("AddConverted", 10, true, "found", 0, 6, "")]
    [InlineData("AddConverted", 12, false, "store_purchase", 0, 6, "2 6")]
    [InlineData("SubtractConverted", 7, true, "turned", -3, 6, "")]
    [InlineData("SubtractConverted", 7, false, "turned", 0, 0, "")]
    [InlineData("CSRSet", 4, true, "", -6, 0, "")]
    [InlineData("LostRewad", 25, true, "found", 0, 0, "")]
    [InlineData("LoadFromStorage", 25, false, "", 0, 0, "")]
    public void Each_kind_of_modification_changes_the_balances_by_its_difference(string kind, int to, bool updateExchange, string source, int tales,
        int amber, string flying)
    {
        List<int> flights = [];
        m_session.OnAmountTravels += (_, _, amount) => flights.Add(amount);
        m_session.Exchange.GetCurrency(TALES)!.Add(100, new(LedgerReason.CSR));
        var mod = SerializerBridge.FromJson<CurrencyModification>($$"""
            { "$type": "MORV.Shared.CurrencyModification_{{kind}}, MORV", "ID": "{{TALES}}", "PreModBalance": 10, "Balance": {{to}},
              "Source": "{{source}}", "ConvertToID": "{{AMBER}}", "ConvertToPrevBalance": 1, "ConvertToNewBalance": 7 }
            """);

        m_session.UpdateCurrencies([mod], queueCurrencyTravel: true, updateExchange, "Call");

        Assert.Equal((100 + tales, amber, flying),
            (m_session.GetBalance(TALES), m_session.GetBalance(AMBER), string.Join(' ', flights)));
    }

    [Fact]
    public void Unknown_and_interim_currencies_are_skipped_and_an_excluded_one_does_not_fly()
    {
        List<string> heard = [], flying = [];
        m_session.OnCurrencyUpdated += heard.Add;
        m_session.OnAmountTravels += (sku, _, _) => flying.Add(sku);

        m_session.UpdateCurrencies([Add("nothing", 1), Add(AccountingHelpers.STASH_XP_CURRENCY, 1), null, Add(GOLD, 1),
            Add(AMBER, 1)], true, true, "Call", [GOLD]);

        Assert.Equal([GOLD, AMBER], heard);
        Assert.Equal([AMBER], flying);
    }

    [Theory]
    [InlineData(3_000_000_000, int.MaxValue)]
    [InlineData(-3_000_000_000, int.MinValue)]
    [InlineData(12.9, 12)]
    public void The_stored_balance_is_the_actual_one_clamped_to_its_range(decimal live, int stored)
    {
        m_session.Exchange.GetCurrency(AMBER)!.Adjust(live, new(LedgerReason.CSR));

        Assert.Equal(stored, m_session.GetBalance(AMBER));
    }

    [Fact]
    public void A_currency_ignores_the_sign_of_what_is_added_and_real_money_ignores_everything()
    {
        var amber = m_session.Exchange.GetCurrency(AMBER)!;
        var money = m_session.Exchange.GetCurrency("usd")!;

        amber.Add(-5, new(LedgerReason.CSR));
        amber.Subtract(-7, new(LedgerReason.CSR));
        money.Add(5, new(LedgerReason.CSR));

        Assert.Equal((-2, 0), (amber.Balance, money.Balance));
        Assert.Null(AccountingHelpers.GetCurrency(m_session, "usd"));
    }

    [Fact]
    public void Rolled_up_gains_become_one_entry_at_the_end_and_are_not_mixed_with_losses()
    {
        var mods = new CurrencyModifications
        {
            Mods = [new CurrencyModification_LostRewad { ID = GOLD, Balance = 9 }, Add(GOLD, 5), Add(AMBER, 1), Add(AMBER, 2),
                Add(GOLD, 7)],
        };
        List<DisplayInfo> shown = [];

        mods.GetDisplayInfos(m_session, shown, new() { RollUpSKUs = { GOLD } });

        Assert.Equal([(9, EntryOverlay.Lost), (1, 0), (2, 0), (12, 0)],
            shown.Cast<MORVDisplayInfo>().Select(info => (info.MinAmount, info.Overlay)));
    }

    private static CurrencyModification_Add Add(string id, int amount) => new() { ID = id, Balance = amount, Source = "found" };
}
