using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>While the service is healthy, no press is answered by an error, also on a screen that was open while a day, a week or an event ended.</summary>
internal sealed partial class ClosingTimeIsNoError : Law
{
    private static readonly TimeSpan[] sm_waits = [TimeSpan.Zero, TimeSpan.FromHours(13), TimeSpan.FromDays(1), TimeSpan.FromDays(7), TimeSpan.FromDays(15)];

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        var wait = sm_waits[random.Next(sm_waits.Length)];
        game.Advance(wait);
        game.ComesToRest(3);
        var pressed = PressSome(game, random, atMost: 5);
        return Hand.Look().Where(sight => Code().IsMatch(sight.Text)).Select(sight => $"\"{sight.Text}\" {wait.TotalHours} hours later{pressed}");
    }

    [GeneratedRegex(@"\((Code )?\d+\)")]
    private static partial Regex Code();
}
