namespace MORV.Tests;

public class StringTableTests
{
    [Theory]
    [InlineData("SHOP_TITLE_MAIN", "The stall")]
    [InlineData("SHOP_NOTE", "Two\nlines")]
    [InlineData("SHOP_GONE", "*SHOP_GONE")]
    [InlineData("MAIL_TITLE", "**MAIL_TITLE")]
    [InlineData("../SHOP_NOTE", "**../SHOP_NOTE")]
    public void A_key_gives_its_words_or_says_what_is_missing(string key, string text)
    {
        var table = new StringTable(path => path.EndsWith("/SHOP.txt") ? "TITLE_MAIN\r\nThe stall\r\nNOTE\r\nTwo\\nlines\r\n" : null);

        Assert.Equal(text, table.GetString(new STKey(key), out var found));
        Assert.Equal(!text.StartsWith('*'), found);
    }

    [Fact]
    public void A_missing_section_is_looked_for_again_only_after_a_clear()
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
}
