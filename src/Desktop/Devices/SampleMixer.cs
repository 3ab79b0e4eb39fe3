using System.Collections.Concurrent;
using Engine;

namespace Desktop.Devices;

/// <summary>Adds up all that sounds. <see cref="Start"/> belongs to the game's thread, <see cref="Fill"/> to the device's.</summary>
internal sealed class SampleMixer : ISoundOutput, IDisposable
{
    public const int Rate = 44100;

    /// <summary>No sample gets louder than this. Between two of them the speaker swings a little further.</summary>
    private const float Ceiling = 0.84f;

    /// <summary>The part of its way back that a lowered sum takes with each frame: most of it in a fifth of a second.</summary>
    private const float Release = 10f / Rate;

    private readonly ConcurrentQueue<StreamedSound> m_started = new();
    private readonly List<StreamedSound> m_tapes = [];
    private float m_gain = 1;

    public IPlayingSound? Start(SoundClip clip, bool loops)
    {
        if (StreamedSound.Open(clip, loops) is not { } tape) return null;
        m_started.Enqueue(tape);
        return tape;
    }

    /// <param name="samples">Left and right by turns.</param>
    public void Fill(Span<float> samples)
    {
        while (m_started.TryDequeue(out var tape)) m_tapes.Add(tape);
        samples.Clear();
        for (var i = m_tapes.Count - 1; i >= 0; i--)
        {
            if (m_tapes[i].AddTo(samples)) continue;
            m_tapes[i].Dispose();
            m_tapes.RemoveAt(i);
        }
        Limit(samples);
    }

    public void Dispose()
    {
        foreach (var tape in m_tapes.Concat(m_started)) tape.Dispose();
    }

    /// <summary>Five blows at once add up to more than a speaker can give: the sum is turned down for a moment, not cut off.</summary>
    private void Limit(Span<float> samples)
    {
        for (var i = 0; i < samples.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(samples[i]), MathF.Abs(samples[i + 1]));
            m_gain += (1 - m_gain) * Release;
            if (peak * m_gain > Ceiling) m_gain = Ceiling / peak;
            samples[i] *= m_gain;
            samples[i + 1] *= m_gain;
        }
    }
}
