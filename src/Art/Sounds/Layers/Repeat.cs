namespace MORV.Art.Sounds;

/// <summary>Plays a layer several times: a die that bounces, coins that fall, drops that hit the glass.</summary>
internal sealed record Repeat
{
    public required int Count { get; init; }

    /// <summary>Seconds between the first and the last one.</summary>
    public required double Over { get; init; }

    /// <summary>The length of each pause relative to the one before: 0.7 for something that bounces to a stop.</summary>
    public double Bounce { get; init; } = 1;

    /// <summary>How many decibels softer each repetition is.</summary>
    public double Fade { get; init; }

    /// <summary>How irregular the rhythm is: 0 keeps time, 1 is like rain.</summary>
    public double Loose { get; init; } = 0.1;

    /// <summary>How much the sizes vary: 0.3 is 30%. No two drops or splinters are alike.</summary>
    public double Sizes { get; init; }

    internal IEnumerable<(double Time, double Force)> Moments(SeededRandom chance, double pace)
    {
        var gaps = Enumerable.Range(0, Count - 1).Select(i => Math.Pow(Bounce, i) * chance.Near(Math.Min(0.9, Loose))).ToArray();
        var scale = gaps.Length == 0 ? 0 : pace * Over / gaps.Sum();
        var time = 0.0;
        for (var i = 0; i < Count; i++)
        {
            var force = Math.Pow(10, -Fade * i / 20) * (1 - 0.7 * Loose * chance.Next());
            yield return (Loose < 1 ? time : pace * Over * chance.Next(), force);
            if (i < gaps.Length)
                time += gaps[i] * scale;
        }
    }
}
