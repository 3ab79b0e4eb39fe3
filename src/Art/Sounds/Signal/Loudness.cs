namespace MORV.Art.Sounds;

/// <summary>Measures how loud a sound is to the ear, in LUFS, weighted as in ITU-R BS.1770.</summary>
internal static class Loudness
{
    /// <summary>How many seconds of a short sound the ear adds up.</summary>
    private const double Span = 0.2;

    /// <summary>Returns the loudness of the loudest moment. A sound shorter than the ear's span counts as softer.</summary>
    public static double Peak(params float[][] channels)
    {
        var length = channels[0].Length;
        var window = (int)(Span * Clip.Rate);
        var heard = new double[length + 1];
        foreach (var channel in channels)
            Hear(channel, heard);

        var most = length > window ? 0 : heard[length];
        for (var i = window; i <= length; i++)
            most = Math.Max(most, heard[i] - heard[i - window]);
        return InLufs(most / window);
    }

    /// <summary>Returns the overall loudness, for music and loops.</summary>
    public static double Whole(params float[][] channels) =>
        InLufs(channels.Sum(channel => Hear(channel)) / Math.Max(1, channels[0].Length));

    /// <summary>Returns the total energy that the ear hears in a channel.</summary>
    /// <param name="byThen">If given, the energy heard up to each sample is added to it. Music leaves it out to save memory.</param>
    private static double Hear(float[] channel, double[]? byThen = null)
    {
        var shelf = Biquad.Shelf();
        var floor = Biquad.Floor();
        var sum = 0.0;
        for (var i = 0; i < channel.Length; i++)
        {
            var heard = floor.Feed(shelf.Feed(channel[i]));
            sum += heard * heard;
            if (byThen != null)
                byThen[i + 1] += sum;
        }
        return sum;
    }

    private static double InLufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    private struct Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        private double m_first, m_second;

        /// <summary>The effect of the head: frequencies above 1.7 kHz are a little louder.</summary>
        public static Biquad Shelf()
        {
            var k = Math.Tan(Math.PI * 1681.974450955533 / Clip.Rate);
            const double q = 0.7071752369554196;
            var top = Math.Pow(10, 3.999843853973347 / 20);
            var middle = Math.Pow(top, 0.4996667741545416);
            var a0 = 1 + k / q + k * k;
            return new((top + middle * k / q + k * k) / a0, 2 * (k * k - top) / a0, (top - middle * k / q + k * k) / a0,
                2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
        }

        /// <summary>The effect of the ear, which hardly hears the lowest tones.</summary>
        public static Biquad Floor()
        {
            var k = Math.Tan(Math.PI * 38.13547087602444 / Clip.Rate);
            const double q = 0.5003270373238773;
            var a0 = 1 + k / q + k * k;
            return new(1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
        }

        public double Feed(double x)
        {
            var y = b0 * x + m_first;
            m_first = b1 * x - a1 * y + m_second;
            m_second = b2 * x - a2 * y;
            return y;
        }
    }
}
