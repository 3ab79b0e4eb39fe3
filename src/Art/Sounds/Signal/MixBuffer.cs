namespace MORV.Art.Sounds;

/// <summary>Mixes sounds on top of each other. In a loop, what goes beyond the end continues at the start.</summary>
internal sealed class MixBuffer
{
    private float[] m_samples;
    private int m_end;

    /// <param name="loop">Length in seconds; 0 for a buffer that grows as needed.</param>
    public MixBuffer(double loop = 0)
    {
        Loops = loop > 0;
        m_end = (int)Math.Round(loop * Clip.Rate);
        m_samples = new float[Loops ? m_end : Clip.Rate];
    }

    public bool Loops { get; }

    /// <summary>The mix so far. Sounds that are added later may still change this array.</summary>
    public float[] Samples => m_end == m_samples.Length ? m_samples : m_samples[..m_end];

    public void Add(double at, ReadOnlySpan<float> sound, double gain = 1)
    {
        var start = (int)Math.Round(at * Clip.Rate);
        if (Loops)
        {
            start = (start % m_end + m_end) % m_end;
            while (!sound.IsEmpty)
            {
                var part = sound[..Math.Min(sound.Length, m_end - start)];
                Lay(part, gain, m_samples.AsSpan(start));
                sound = sound[part.Length..];
                start = 0;
            }

            return;
        }

        start = Math.Max(0, start);
        m_end = Math.Max(m_end, start + sound.Length);
        if (m_end > m_samples.Length)
            Array.Resize(ref m_samples, Math.Max(m_end, 2 * m_samples.Length));
        Lay(sound, gain, m_samples.AsSpan(start));
    }

    /// <summary>PERF: adds several samples at once, because a piece of music adds hundreds of millions.</summary>
    private static void Lay(ReadOnlySpan<float> sound, double gain, Span<float> onto)
    {
        var at = 0;
        for (; at <= sound.Length - Vector<float>.Count; at += Vector<float>.Count)
        {
            Vector.Widen(new Vector<float>(sound[at..]), out var first, out var second);
            (new Vector<float>(onto[at..]) + Vector.Narrow(gain * first, gain * second)).CopyTo(onto[at..]);
        }

        for (; at < sound.Length; at++)
            onto[at] += (float)(gain * sound[at]);
    }
}
