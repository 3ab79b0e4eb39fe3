namespace MORV.Art.Sounds;

/// <summary>Where sounds are laid one over the other. A loop's end runs into its start.</summary>
internal sealed class Tape
{
    private float[] m_samples;
    private int m_end;

    /// <param name="loop">Length in seconds; 0 for a tape that grows.</param>
    public Tape(double loop = 0)
    {
        Loops = loop > 0;
        m_end = (int)Math.Round(loop * Clip.Rate);
        m_samples = new float[Loops ? m_end : Clip.Rate];
    }

    public bool Loops { get; }

    public float[] Samples => m_samples.AsSpan(0, m_end).ToArray();

    public void Add(double at, ReadOnlySpan<float> sound, double gain = 1)
    {
        var start = (int)Math.Round(at * Clip.Rate);
        if (Loops)
        {
            start = (start % m_end + m_end) % m_end;
            for (var i = 0; i < sound.Length; i++)
            {
                m_samples[start] += (float)(gain * sound[i]);
                if (++start == m_end)
                    start = 0;
            }

            return;
        }

        start = Math.Max(0, start);
        m_end = Math.Max(m_end, start + sound.Length);
        if (m_end > m_samples.Length)
            Array.Resize(ref m_samples, Math.Max(m_end, 2 * m_samples.Length));
        for (var i = 0; i < sound.Length; i++)
            m_samples[start + i] += (float)(gain * sound[i]);
    }
}
