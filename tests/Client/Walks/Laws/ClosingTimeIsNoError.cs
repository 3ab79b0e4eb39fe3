using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>While the service is healthy, no click causes an error, even on a screen that was open while a day, a week or an event ended.</summary>
internal sealed partial class ClosingTimeIsNoError : Law
{
    private static readonly TimeSpan[] sm_waits = [TimeSpan.Zero, TimeSpan.FromHours(13), TimeSpan.FromDays(1), TimeSpan.FromDays(7), TimeSpan.FromDays(15)];

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        // Messages about responses that were lost earlier are correct.
        var known = Codes();
        var wait = sm_waits[random.Next(sm_waits.Length)];
        game.Advance(wait);
        game.ComesToRest(3);
        var pressed = PressSome(game, random, atMost: 5);
        return Codes().Except(known).Select(code => $"\"{code}\" {wait.TotalHours} hours later{pressed}");
    }

    private static List<string> Codes() => [.. UiDriver.Look().Select(sight => sight.Text).Where(text => Code().IsMatch(text))];

    [GeneratedRegex(@"\((Code )?\d+\)")]
    private static partial Regex Code();
}
