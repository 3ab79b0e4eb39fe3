using System.Collections.Concurrent;
using Engine;

namespace Desktop.Devices;

/// <summary>Mixes all sounds. <see cref="Start"/> is called on the game's thread, <see cref="Fill"/> on that of the sound device.</summary>
internal sealed class SampleMixer : ISoundOutput, IDisposable
{
    public const int Rate = 44100;

    /// <summary>The maximum level of a sample. Between two samples the actual signal may be slightly higher.</summary>
    private const float Ceiling = 0.84f;

    /// <summary>How much of a volume reduction is undone with each frame of samples. Most of it is gone after a fifth of a second.</summary>
    private const float Release = 10f / Rate;

    private readonly ConcurrentQueue<StreamedSound> m_started = new();
    private readonly List<StreamedSound> m_playing = [];
    private float m_gain = 1;

    public IPlayingSound? Start(SoundClip clip, bool loops)
    {
        if (StreamedSound.Open(clip, loops) is not { } sound) return null;
        m_started.Enqueue(sound);
        return sound;
    }

    /// <param name="samples">The left and right samples, alternating.</param>
    public void Fill(Span<float> samples)
    {
        while (m_started.TryDequeue(out var sound)) m_playing.Add(sound);
        samples.Clear();
        for (var i = m_playing.Count - 1; i >= 0; i--)
        {
            if (m_playing[i].AddTo(samples)) continue;
            m_playing[i].Dispose();
            m_playing.RemoveAt(i);
        }
        Limit(samples);
    }

    public void Dispose()
    {
        foreach (var sound in m_playing.Concat(m_started)) sound.Dispose();
    }

    /// <summary>Lowers the volume for a moment if several loud sounds coincide. Cutting off the peaks would distort them.</summary>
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
