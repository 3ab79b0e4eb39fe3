namespace MORV.Art.Sounds;

/// <summary>Brings a finished sound to its loudness. A peak that would go over the ceiling is turned down, for its moment alone.</summary>
internal static class LoudnessNormalizer
{
    /// <summary>The most that a peak is turned down, in decibels; a sound with steeper ones stays softer than wanted.</summary>
    private const double Most = 9;

    /// <param name="wanted">In LUFS: of the whole, or of the loudest moment.</param>
    /// <param name="time">Seconds in which it comes down before a peak, and in which most of it has come back.</param>
    public static float[][] Normalize(float[][] channels, double wanted, bool whole, double ceiling, (double Ahead, double Back) time, bool loops)
    {
        var peaks = Peaks(channels);
        var most = ceiling / peaks.Max() * Math.Pow(10, Most / 20);
        var gain = 1.0;
        // PERF: written anew in each round, as a piece of music takes hundreds of megabytes.
        var (gains, brought) = (new double[peaks.Length], Array.ConvertAll(channels, channel => channel.ToArray()));
        // What was turned down is missing in the loudness, so the rest has to be a little louder.
        for (var round = 0; round < 4; round++)
        {
            gain = Math.Min(most, gain * Math.Pow(10, (wanted - (whole ? Loudness.Whole(brought) : Loudness.Peak(brought))) / 20));
            Hold(gains, peaks, gain, ceiling, time, loops);
            for (var c = 0; c < channels.Length; c++)
                Turn(channels[c], gains, brought[c]);
        }

        return brought;
    }

    /// <summary>How loud the loudest channel is, sample by sample.</summary>
    private static float[] Peaks(float[][] channels)
    {
        var peaks = new float[channels[0].Length];
        foreach (var channel in channels)
        {
            for (var i = 0; i < peaks.Length; i++)
                peaks[i] = Math.Max(peaks[i], Math.Abs(channel[i]));
        }
        return peaks;
    }

    /// <summary>The gains are for all channels alike, so that nothing moves to a side.</summary>
    private static void Hold(double[] gains, float[] peaks, double gain, double ceiling, (double Ahead, double Back) time, bool loops)
    {
        // PERF: plain loops, as a piece of music has millions of samples.
        for (var i = 0; i < gains.Length; i++)
            gains[i] = Math.Min(gain, ceiling / Math.Max(1e-9, peaks[i]));

        // A loop is walked through twice, so that its end knows its start.
        var walks = loops ? 2 : 1;
        var down = gain / (time.Ahead * Clip.Rate);
        var now = gain;
        for (var walk = 0; walk < walks; walk++)
        {
            for (var i = gains.Length - 1; i >= 0; i--)
                gains[i] = now = Math.Min(gains[i], now + down);
        }
        var back = 1 / (time.Back * Clip.Rate);
        now = gain;
        for (var walk = 0; walk < walks; walk++)
        {
            for (var i = 0; i < gains.Length; i++)
                gains[i] = now = Math.Min(gains[i], now + (gain - now) * back);
        }
    }

    private static void Turn(float[] channel, double[] gains, float[] turned)
    {
        for (var i = 0; i < turned.Length; i++)
            turned[i] = (float)(gains[i] * channel[i]);
    }
}
