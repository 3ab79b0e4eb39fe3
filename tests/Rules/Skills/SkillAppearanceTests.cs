namespace MORV.Tests;

public sealed class SkillAppearanceTests
{
    [Theory]
    [InlineData("'A_FIRST', '', 'A_THIRD'", 0, "A_FIRST")]
    [InlineData("'A_FIRST', '', 'A_THIRD'", 1, "A_GENERAL")]
    [InlineData("'A_FIRST', '', 'A_THIRD'", 9, "A_THIRD")]
    [InlineData("'A_FIRST', ''", -1, "A_FIRST")]
    [InlineData("", 0, "A_GENERAL")]
    public void A_level_without_a_description_uses_the_general_one(string texts, int level, string expected)
    {
        var skill = new SkillBench().Read<SkillTemplate>($"{{ m_appearance: {{ m_desc: 'A_GENERAL', m_perLevelDesc: [{texts}] }} }}");

        Assert.Equal(expected, skill.Appearance!.GetDescForLevel(level)!.SectionKey);
    }
}
