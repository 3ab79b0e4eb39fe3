namespace MORV.Tests;

public sealed class CombatActionRecordTests
{
    [Theory]
    [InlineData("0,1,0,1,2,2,0,0;1,2,1,0,1,0,2,2;", null)]
    [InlineData("0,1,0,1,2,2,0,0;1;", null)]
    [InlineData(";;BeforeSkill", "1;")]
    [InlineData("0,1,0,1,2,2,0;", "0,0,0,0,0,0,0,0;")] // one value short
    [InlineData(" 3,1,x,-1,2,99999999999,0,0,7", "3,1,0,-1,2,0,0,0;")]
    [InlineData("nonsense;", "0,0,0,0,0,0,0,0;")]
    [InlineData(null, "")]
    public void Any_text_can_be_read_as_action_records_and_valid_ones_are_written_unchanged(string? text, string? written) =>
        Assert.Equal(written ?? text, CombatActionRecord.Minify(CombatActionRecord.Expand(text)));
}
