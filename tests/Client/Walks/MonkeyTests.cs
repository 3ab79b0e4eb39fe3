namespace MORV.Tests;

public sealed class MonkeyTests
{
    /// <summary>Repeats faults that <c>./test bench Monkey</c> has found. Each row holds the player, the seed and the number of steps.</summary>
    [Theory]
    [InlineData(MonkeyPlayer.Middling, 1357588476, 300)]
    [InlineData(MonkeyPlayer.New, 1, 750)]
    [InlineData(MonkeyPlayer.Middling, 1, 750)]
    [InlineData(MonkeyPlayer.Finished, 1, 750)]
    [InlineData(MonkeyPlayer.Finished, 307245826, 600)]
    public void Pressing_anything_in_any_order_breaks_nothing(MonkeyPlayer player, int seed, int steps)
    {
        using var monkey = new Monkey(player, seed);
        monkey.Run(steps);
    }
}
