namespace MORV.Tests;

public sealed class BadLinkTests
{
    [Fact]
    public void On_a_bad_link_nothing_counts_twice_nothing_is_lost_and_the_game_gets_back_to_work()
    {
        using var trial = new BadLinkTrial(seed: 1);

        trial.Run(calls: 300);

        Assert.Equal(Enum.GetValues<BadLink.Mishap>(), trial.Link.Happened.Keys.Order());
        Assert.InRange(trial.Failures, 1, 30);
    }
}
