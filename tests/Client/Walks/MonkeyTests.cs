namespace MORV.Tests;

public sealed class MonkeyTests
{
    /// <summary>A fault that <c>./test bench Monkey</c> has found is played again by a row with its player, its seed and its steps.</summary>
    [Theory]
    [InlineData(MonkeyPlayer.New, 1, 750)]
    [InlineData(MonkeyPlayer.Middling, 1, 750)]
    [InlineData(MonkeyPlayer.Finished, 1, 750)]
    public void Whatever_is_pressed_in_whatever_order_breaks_nothing(MonkeyPlayer player, int seed, int steps)
    {
        using var monkey = new Monkey(player, seed);
        monkey.Run(steps);
    }
}
