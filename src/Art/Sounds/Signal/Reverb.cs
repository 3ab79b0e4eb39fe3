namespace MORV.Art.Sounds;

/// <summary>The echo of a small furnished room: eight paths between its walls, each of which absorbs high tones.</summary>
internal sealed class Reverb
{
    /// <summary>The lengths of the paths in metres. They have no common factor, so that no tone stands out.</summary>
    private static readonly double[] sm_paths = [1.93, 2.41, 2.83, 3.37, 3.89, 4.43, 5.03, 5.69];

    private readonly float[][] m_lines = new float[8][];
    private readonly int[] m_at = new int[8];
    private readonly double[] m_keep = new double[8];
    private readonly LowPassFilter[] m_walls = new LowPassFilter[8];
    private readonly double m_gain;

    /// <param name="size">1 is a living room, 3 a hall.</param>
    /// <param name="seconds">How long it takes an echo to fall by 60 dB.</param>
    public Reverb(double size, double seconds, double wallHertz = 3500)
    {
        for (var i = 0; i < 8; i++)
        {
            var delay = sm_paths[i] * size / 343;
            m_lines[i] = new float[(int)(delay * Clip.Rate) | 1];
            m_keep[i] = Math.Pow(10, -3 * delay / seconds);
            m_walls[i] = new(wallHertz);
        }

        // The echo is as loud as the sound, whatever the size of the room.
        var kept = m_keep.Average(k => k * k);
        m_gain = Math.Sqrt((1 - kept) / (1.25 * kept));
    }

    /// <summary>Returns the echo of a sound. A loop is processed twice, so that the echo of its end is heard at its start.</summary>
    public (float[] Left, float[] Right) Process(ReadOnlySpan<float> sound, bool loops)
    {
        var left = new float[sound.Length];
        var right = new float[sound.Length];
        for (var pass = loops ? 0 : 1; pass < 2; pass++)
        {
            for (var i = 0; i < sound.Length; i++)
                (left[i], right[i]) = Feed(sound[i]);
        }

        return (left, right);
    }

    private (float Left, float Right) Feed(float sample)
    {
        Span<double> back = stackalloc double[8];
        double sum = 0, left = 0, right = 0;
        for (var i = 0; i < 8; i++)
        {
            back[i] = m_walls[i].Feed(m_lines[i][m_at[i]]) * m_keep[i];
            sum += back[i];
            // Each ear hears the walls with different signs, which sounds wide in stereo but loses nothing in mono.
            left += i % 2 == 0 ? back[i] : -0.5 * back[i];
            right += i % 2 == 1 ? back[i] : -0.5 * back[i];
        }

        for (var i = 0; i < 8; i++)
        {
            m_lines[i][m_at[i]] = (float)(sample + back[i] - sum / 4);
            if (++m_at[i] == m_lines[i].Length)
                m_at[i] = 0;
        }

        return ((float)(left / 2 * m_gain), (float)(right / 2 * m_gain));
    }
}
