namespace MORV.Art.Sounds;

/// <summary>Brings a finished sound to the wanted loudness. Peaks that would exceed the ceiling are turned down for a moment.</summary>
internal static class LoudnessNormalizer
{
    /// <summary>How far a peak is turned down at most, in decibels. A sound with higher peaks stays softer than wanted.</summary>
    private const double Most = 9;

    /// <param name="wanted">The loudness in LUFS, either of the whole sound or of its loudest moment.</param>
    /// <param name="time">How many seconds before a peak the volume starts to fall, and how many it takes to recover for the most part.</param>
    public static float[][] Normalize(float[][] channels, double wanted, bool whole, double ceiling, (double Ahead, double Back) time, bool loops)
    {
        var peaks = Peaks(channels);
        var most = ceiling / peaks.Max() * Math.Pow(10, Most / 20);
        var gain = 1.0;
        // PERF: these arrays are reused in each round, because a piece of music takes hundreds of megabytes.
        var gains = new double[peaks.Length];
        var brought = Array.ConvertAll(channels, channel => channel.ToArray());
        // Turning down peaks makes the sound softer, so the rest has to become a little louder.
        for (var round = 0; round < 4; round++)
        {
            gain = Math.Min(most, gain * Math.Pow(10, (wanted - (whole ? Loudness.Whole(brought) : Loudness.Peak(brought))) / 20));
            Hold(gains, peaks, gain, ceiling, time, loops);
            for (var c = 0; c < channels.Length; c++)
                Turn(channels[c], gains, brought[c]);
        }

        return brought;
    }

    /// <summary>Returns the level of the loudest channel for each sample.</summary>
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

    /// <summary>Calculates the gain for each sample. It is the same for all channels, so that nothing moves to one side.</summary>
    private static void Hold(double[] gains, float[] peaks, double gain, double ceiling, (double Ahead, double Back) time, bool loops)
    {
        // PERF: plain loops, because a piece of music has millions of samples.
        for (var i = 0; i < gains.Length; i++)
            gains[i] = Math.Min(gain, ceiling / Math.Max(1e-9, peaks[i]));

        // A loop is processed twice, so that its end takes its start into account.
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
