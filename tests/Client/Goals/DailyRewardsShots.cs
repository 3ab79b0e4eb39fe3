namespace MORV.Tests;

/// <summary>The rewards of the first week, on the third evening.</summary>
internal class FirstWeekShot : IShot
{
    protected virtual (int Schedule, int Day) Place => (0, 2);

    protected virtual string[] Clicks => [];

    public virtual void Show(GameRig game)
    {
        DailyRewardsUITests.Arrive(game, Place.Schedule, Place.Day);
        DailyRewardsUI.OpenUI();
        game.App.Run(1.6f);
        foreach (var path in Clicks)
        {
            UiDriver.Click(path);
            game.App.Run(1.6f);
        }
    }
}

/// <summary>The player already has the hero of the last drawer, so it holds clippings instead.</summary>
internal sealed class FirstWeekMetShot : FirstWeekShot
{
    public override void Show(GameRig game)
    {
        game.Arrange(call => call.Changes.Give("ZL-MORV2-HERO-BUTTON"));
        base.Show(game);
    }
}

internal sealed class ThirtyEveningsShot : FirstWeekShot
{
    protected override (int, int) Place => (1, 11);
}

internal sealed class ClaimedEveningShot : FirstWeekShot
{
    protected override (int, int) Place => (1, 11);

    protected override string[] Clicks => ["DailyRewardsUI/m_claimButton", "RewardsUI/m_back"];
}
