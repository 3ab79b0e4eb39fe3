namespace MORV.Tests;

public class GrammarTests
{
    [Theory]
    [InlineData("You found $A$ {coin|coins[!1]}.", 1, null, "You found 1 coin.")]
    [InlineData("You found $A$ {coin|coins[!1]}.", 0, null, "You found 0 coins.")]
    [InlineData("You found $A$ {coin|coins[!1]}.", -1, null, "You found -1 coin.")]
    [InlineData("{coin|coins[!1]}: $A$", 1, null, "coin: 1")] // the value comes after the choice
    [InlineData("$A$ {x|y[!1]} and $B$ {u|v[!1]}", 5, 1, "5 x and 1 u")] // both choices share one slot, in which the last value counts
    [InlineData("$A$ {x|y[!1]} and #2:$B$ #2:{u|v[!1]}", 5, 1, "5 y and 1 u")]
    [InlineData("{$A$ item|$A$ items[!1]} and {$B$}", 1, "more", "1 item and more")]
    [InlineData("$A$: {He|She[f]} won", "Maud[f]", null, "Maud: She won")]
    [InlineData("Take { |the[p]} sword", null, null, "Take sword")]
    [InlineData("Take { |the[p]}$A$ sword", "", null, "Take sword")] // even if an empty value follows
    [InlineData("{a[f]|b[m]}", null, null, "")]
    [InlineData("$A$", "$A$", null, "$A$")] // a value that contains its own placeholder causes no endless loop
    [InlineData("Hello $NAME$", null, null, "Hello NAME")]
    [InlineData(@"50\%t, Q&A, #1, {} and $ 5", null, null, "50%t, Q&A, #1, {} and $ 5")]
    public void Placeholders_are_filled_and_variants_chosen(string text, object? a, object? b, string shown) =>
        Assert.Equal(shown, StringTable.FormatString(text, MadlibBlock.With("A", a).AddArg("B", b)));

    [Theory]
    [InlineData("$A$", 1234567, "1234567")]
    [InlineData("%t.3$A$", 1234567, "1,234,567")]
    [InlineData("%+$A$", 0, "+0")]
    [InlineData("%a$A$", long.MinValue, "9223372036854775808")]
    [InlineData("%05$A$", -42, "-0042")]
    [InlineData("$A$", 3.14159, "3.14")]
    [InlineData("%t$A$", 1234.5, "1,234.50")]
    [InlineData("%z$A$", 2.5f, "2.5")]
    [InlineData("%z$A$", 100.0, "100")]
    [InlineData("%z.0$A$", 100.0, "100")]
    [InlineData("%+.1$A$%", 2.26, "+2.3%")]
    [InlineData("%+.1$A$%", 0.15, "+0.2%")] // rounded as the number reads, not as it is stored
    public void Numbers_follow_their_format(string text, object number, string shown) =>
        Assert.Equal(shown, StringTable.FormatString(text, MadlibBlock.With("A", number)));

    [Theory]
    [InlineData(@"Before\x after", "Before", "x", " Expected TAGS")]
    [InlineData("Go #3:on", "Go", "o", "")]
    [InlineData("{a|b", "b", "EOF", " Expected OPTION_BLOCK_END")]
    [InlineData("{a|b[x]}", "b[x]}", "[", " Expected OPTION_BLOCK_END")]
    [InlineData("{a|}", "", "}", " Expected OPTION_SET")]
    [InlineData("5%t more", "5 more", " ", " Expected PARAMETER")]
    [InlineData("", "", "EOF", "")]
    public void A_malformed_text_is_reported_and_still_displayed(string text, string shown, string found, string expected)
    {
        Assert.Equal($"Unexpected token '{found}' found.{expected}", Assert.Single(new Parser(new Scanner()).Parse(text).Errors).Message);
        Assert.Equal(shown, new Grammar().Parse(text));
    }

    [Fact]
    public void Any_token_can_come_next_if_none_is_expected()
    {
        var scanner = new Scanner();
        scanner.Init("#2:{a}");

        Assert.Equal("INDEX '#2:'", scanner.LookAhead().ToString()); // an option of the same length comes later in the list
    }

    [Fact]
    public void A_text_shows_how_it_was_parsed()
    {
        const string TREE = """
            ParseTree
              Start
                Top
                  BasicText
                    NOT_TAGS 'Hi '
                Top
                  ParamBlock
                    PARAMETER '$N$'
                EOF ''

            """;

        Assert.Equal(TREE, new Parser(new Scanner()).Parse("Hi $N$").PrintTree());
    }

    [Fact]
    public void A_block_token_stands_before_its_names_and_later_blocks_win()
    {
        MadlibBlockList blocks = [MadlibBlock.With("AMT", 1), new MadlibBlock("REWARD").AddArg("AMT", 2), MadlibBlock.With("AMT", 3)];

        Assert.Equal("3 2", StringTable.FormatString("$AMT$ $REWARD_AMT$", blocks));
    }

    [Theory]
    [InlineData("$A$", "0.00")]
    [InlineData("%+z$A$", "+0")]
    public void A_number_that_is_rounded_to_zero_has_no_minus_sign(string text, string shown) =>
        Assert.Equal(shown, StringTable.FormatString(text, MadlibBlock.With("A", -0.001)));

    [Fact]
    public void No_text_or_value_causes_an_exception_and_a_verbatim_value_stays_unchanged()
    {
        string[] pieces = ["$A$", "$B$", "$V$", "#2:", "#99999999999:", "%z.", "%t0", "%+-a", "999999999999", "[!", "[!1]", "[f]", @"\n", "\ud83c", " "];
        pieces = [.. pieces, .. @"#$&{}%\[]|<.".Select(letter => $"{letter}")];
        object?[] numbers = [null, double.NaN, double.MaxValue, float.NegativeInfinity, long.MinValue, ulong.MaxValue];
        var random = new Random(1);
        string Nonsense() => string.Concat(random.GetItems(pieces, random.Next(12)));

        for (var i = 0; i < 20_000; i++)
        {
            var written = $"x{Nonsense()}x";
            var values = MadlibBlock.With("A", Nonsense()).AddArg("B", numbers[i % numbers.Length]).AddVerbatim("V", written);

            Assert.StartsWith(written, Verbatim.WithoutGuards(StringTable.FormatString("$V$" + Nonsense(), values)), StringComparison.Ordinal);
        }
    }
}
