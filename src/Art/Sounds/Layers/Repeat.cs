namespace MORV.Art.Sounds;

/// <summary>The same thing again: a die that bounces, coins that fall, drops that hit the glass.</summary>
internal sealed record Repeat
{
    public required int Count { get; init; }

    /// <summary>Seconds from the first to the last.</summary>
    public required double Over { get; init; }

    /// <summary>Each pause against the one before: 0.7 for something that bounces out.</summary>
    public double Bounce { get; init; } = 1;

    /// <summary>Decibels lost each time.</summary>
    public double Fade { get; init; }

    /// <summary>0 keeps time, 1 is rain.</summary>
    public double Loose { get; init; } = 0.1;

    /// <summary>How far their sizes differ: 0.3 is 30%. Drops and splinters are no two alike.</summary>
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
