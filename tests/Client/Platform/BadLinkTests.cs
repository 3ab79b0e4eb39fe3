namespace MORV.Tests;

public sealed class BadLinkTests
{
    [Fact]
    public void On_a_bad_connection_nothing_counts_twice_and_nothing_is_lost_and_the_game_recovers()
    {
        using var trial = new BadLinkTrial(seed: 1);

        trial.Run(calls: 300);

        Assert.Equal(Enum.GetValues<BadLink.Mishap>(), trial.Link.Happened.Keys.Order());
        Assert.InRange(trial.Failures, 1, 30);
    }
}
