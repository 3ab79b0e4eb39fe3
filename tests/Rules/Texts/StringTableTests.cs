namespace MORV.Tests;

public class StringTableTests
{
    [Theory]
    [InlineData("SHOP_TITLE_MAIN", "The stall")]
    [InlineData("SHOP_NOTE", "Two\nlines")]
    [InlineData("SHOP_GONE", "*SHOP_GONE")]
    [InlineData("MAIL_TITLE", "**MAIL_TITLE")]
    [InlineData("../SHOP_NOTE", "**../SHOP_NOTE")]
    public void A_key_gives_its_text_or_says_what_is_missing(string key, string text)
    {
        var table = new StringTable(path => path.EndsWith("/SHOP.txt") ? "TITLE_MAIN\r\nThe stall\r\nNOTE\r\nTwo\\nlines\r\n" : null);

        Assert.Equal(text, table.GetString(new STKey(key), out var found));
        Assert.Equal(!text.StartsWith('*'), found);
    }

    [Fact]
    public void A_missing_section_is_searched_again_only_after_the_table_was_cleared()
    {
        string? file = null;
        var table = new StringTable(_ => file);
        var key = new STKey("MAIL_TITLE");
        table.GetString(key);

        file = "TITLE\nLetters";
        Assert.Equal("**MAIL_TITLE", table.GetString(key));
        table.Clear();
        Assert.Equal("Letters", table.GetString(key));
    }

    [Fact]
    public void A_key_missing_from_a_translation_keeps_its_English_text()
    {
        var table = new StringTable(path => path == "Strings/MAIL.zh-HK.txt" ? "TITLE\n信" : "TITLE\nLetters\nNOTE\nNone", path => path + ".zh-HK");

        Assert.Equal(("信", "None"), (table.GetString(new("MAIL_TITLE")), table.GetString(new("MAIL_NOTE"))));
    }

    [Theory]
    [InlineData("TITLE\nLetters", true)]
    [InlineData(null, false)]
    public void Two_requests_share_one_load_and_are_each_answered_once_in_order(string? file, bool isLoaded)
    {
        var loads = new List<Action>();
        var answers = new List<(int, bool)>();
        var table = new StringTable(_ => file) { StartLoad = loads.Add };
        table.LoadStringSection("MAIL", (_, loaded) => answers.Add((1, loaded)));
        table.LoadStringSection("MAIL", (_, loaded) => answers.Add((2, loaded)));
        table.Clear();

        Assert.Single(loads)();

        Assert.Equal([(1, isLoaded), (2, isLoaded)], answers);
        Assert.Equal(isLoaded, table.ReleaseStringSection("MAIL"));
        Assert.Equal(isLoaded, table.GetSection("MAIL") is not null);
        table.ReleaseStringSection("MAIL");
        Assert.Empty(table.GetLoadedStrings());
    }
}
