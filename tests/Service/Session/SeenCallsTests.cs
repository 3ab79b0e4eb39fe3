namespace MORV.Tests;

public sealed class SeenCallsTests : Wire
{
    [Theory]
    [InlineData(1, 20, 1, 20)]
    [InlineData(-1, 20, 0, 20)] // a negative level changes nothing
    [InlineData(99, 9999, 2, 50)] // nobody has seen more than they have
    public void The_VIP_level_that_was_shown_is_remembered(int level, int xp, int keptLevel, int keptXP)
    {
        Rig.Arrange(Player, call => call.Changes.Apply(new UserSaveModification_VipProgress { NewLevel = 2, NewXP = 50 }));

        Ask(new SetDisplayedVipProgressRequestMessage(level, xp));

        var shown = Session.UserSaveData.DisplayedVipProgression;
        Assert.Equal((keptLevel, keptXP), (shown.Level, shown.XP));
    }
}
