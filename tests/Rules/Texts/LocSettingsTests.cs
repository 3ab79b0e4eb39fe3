namespace MORV.Tests;

public class LocSettingsTests
{
    private readonly LocSettings m_texts = TestContent.Library.Get<LocSettings>("settings/texts");

    [Theory]
    [InlineData(99_999, "99,999")]
    [InlineData(100_000, "100 K")]
    [InlineData(-99_999_999, "-99,999 K")]
    [InlineData(int.MinValue, "-2,147 M")]
    public void A_number_never_has_more_than_five_digits(int number, string text) => Assert.Equal(text, m_texts.GetTextForNumber(number));

    [Theory]
    [InlineData(245, "4:05")]
    [InlineData(3600, "1 h 0 min")]
    [InlineData(187_200, "2 d 4 h")]
    public void A_time_is_told_in_its_two_largest_units(int seconds, string text) =>
        Assert.Equal(text, m_texts.GetTextForTime(TimeSpan.FromSeconds(seconds)));
}
