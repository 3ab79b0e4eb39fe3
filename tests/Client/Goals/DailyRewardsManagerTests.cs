using Platform.DailyRewards;

namespace MORV.Tests;

public sealed class DailyRewardsManagerTests
{
    [Fact]
    public void A_service_without_this_call_is_not_asked_again_for_a_while()
    {
        using var service = new ServiceRig(developer: false);
        using var game = new GameRig(service: service);
        var manager = MORVDailyRewardsManager.Instance!;
        DailyRewardsErrorCode? code = null;
        Assert.True(manager.ResetSchedule(manager.DailyLoginScheduleSetTID, answered => code = answered));
        game.Settle();

        Assert.Equal(DailyRewardsErrorCode.SystemDisabled, code);
        Assert.False(manager.ClaimRewards(manager.DailyLoginScheduleSetTID, null));
        TimeManager.Instance.TimeReal += 301;
        Assert.True(manager.ClaimRewards(manager.DailyLoginScheduleSetTID, (answered, _) => code = answered));
        game.Settle();
        Assert.Equal(DailyRewardsErrorCode.None, code);
    }
}
