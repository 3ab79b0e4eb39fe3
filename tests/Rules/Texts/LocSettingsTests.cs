using System.Reflection;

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
    [InlineData(259_200, "3 d 0 h")]
    [InlineData(59.2, "1:00")]
    [InlineData(-5, "0:00")]
    public void A_time_is_shown_in_its_two_largest_units(double seconds, string text) =>
        Assert.Equal(text, m_texts.GenerateTimeTextForSeconds(seconds));

    [Theory]
    [InlineData(0, "0 seconds")]
    [InlineData(59.2, "1 minute")]
    [InlineData(90, "2 minutes")]
    [InlineData(3600, "1 hour")]
    [InlineData(86_401, "2 days")]
    public void A_time_in_one_unit_is_rounded_up(double seconds, string text) =>
        Assert.Equal(text, m_texts.GenerateHighestUnitTimeText(seconds));

    [Theory]
    [InlineData(59, "just now")]
    [InlineData(60, "1 minute ago")]
    [InlineData(7_200, "2 hours ago")]
    [InlineData(86_400, "1 day ago")]
    public void An_age_says_ago_unless_it_is_just_now(double seconds, string text) => Assert.Equal(text, m_texts.GenerateAgeText(seconds));

    [Theory]
    [InlineData(999, "999 B")]
    [InlineData(1_000, "1 kB")]
    [InlineData(1_572_864, "1.6 MB")]
    [InlineData(1_000_000_000, "1 GB")]
    [InlineData(int.MinValue, "-2.15 GB")]
    public void A_size_is_shown_in_the_largest_unit_that_it_fills(int bytes, string text) => Assert.Equal(text, m_texts.GetFileSizeText(bytes));

    [Fact]
    public void Every_shared_text_exists()
    {
        var unwritten = typeof(LocSettings).GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
            .Where(field => field.GetValue(m_texts) is LocalizationText text && (text.IsNullOrEmpty() || text.Text.StartsWith('*')));

        Assert.Empty(unwritten.Select(field => field.Name));
    }

    [Fact]
    public void Only_player_data_has_a_text_for_errors_without_one()
    {
        Assert.Equal("ERROR_CANT_AFFORD", m_texts.GetServiceErrorText(PlayerDataResponseStatus.CantAfford)?.SectionKey);
        Assert.Equal("ERROR_OTHER", m_texts.GetServiceErrorText(PlayerDataResponseStatus.NoBoard)?.SectionKey);
        Assert.Equal("ERROR_NAME_TAKEN", m_texts.GetServiceErrorText(PlayerHandleResult.PlayerHandleTaken)?.SectionKey);
        Assert.Null(m_texts.GetServiceErrorText(GoalServiceErrorCode.None));
        Assert.Null(m_texts.GetPvPErrorText(PvPErrorCode.None));
        Assert.Null(m_texts.GetSelectionFlagText(CombatTargetSelectionFlags.Caster | CombatTargetSelectionFlags.DiceTargets));
    }

    [Fact]
    public void Every_error_of_the_leagues_has_a_text() =>
        Assert.DoesNotContain(
            Enum.GetValues<PvPErrorCode>(),
            code => code != PvPErrorCode.None && !$"{code}".EndsWith("_DEPRECATED") && m_texts.GetPvPErrorText(code) is null);
}
