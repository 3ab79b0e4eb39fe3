namespace MORV.Art.Sounds;

/// <summary>Brings a finished sound to its loudness. A peak that would go over the ceiling is turned down, for its moment alone.</summary>
internal static class Master
{
    /// <summary>The most that a peak is turned down, in decibels; a sound with steeper ones stays softer than wanted.</summary>
    private const double Most = 9;

    /// <param name="wanted">In LUFS: of the whole, or of the loudest moment.</param>
    /// <param name="time">Seconds in which it comes down before a peak, and in which most of it has come back.</param>
    public static float[][] Bring(float[][] channels, double wanted, bool whole, double ceiling, (double Ahead, double Back) time, bool loops)
    {
        var most = ceiling / channels.Max(c => c.Max(Math.Abs)) * Math.Pow(10, Most / 20);
        var (gain, brought) = (1.0, channels);
        // What was turned down is missing in the loudness, so the rest has to be a little louder.
        for (var round = 0; round < 4; round++)
        {
            gain = Math.Min(most, gain * Math.Pow(10, (wanted - (whole ? Loudness.Whole(brought) : Loudness.Peak(brought))) / 20));
            brought = Held(channels, gain, ceiling, time, loops);
        }

        return brought;
    }

    /// <summary>All channels alike, so that nothing moves to a side.</summary>
    private static float[][] Held(float[][] channels, double gain, double ceiling, (double Ahead, double Back) time, bool loops)
    {
        var length = channels[0].Length;
        var gains = new double[length];
        for (var i = 0; i < length; i++)
            gains[i] = Math.Min(gain, ceiling / Math.Max(1e-9, channels.Max(c => Math.Abs(c[i]))));

        // A loop is walked through twice, so that its end knows its start.
        var (walk, down, back) = ((loops ? 2 : 1) * length, gain / (time.Ahead * Clip.Rate), 1 / (time.Back * Clip.Rate));
        var now = gain;
        for (var i = walk - 1; i >= 0; i--)
            gains[i % length] = now = Math.Min(gains[i % length], now + down);
        now = gain;
        for (var i = 0; i < walk; i++)
            gains[i % length] = now = Math.Min(gains[i % length], now + (gain - now) * back);
        return [.. channels.Select(c => c.Select((sample, i) => (float)(gains[i] * sample)).ToArray())];
    }
}
