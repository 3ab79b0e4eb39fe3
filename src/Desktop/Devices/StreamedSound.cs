using Engine;

namespace Desktop.Devices;

/// <summary>
/// A sound clip that is being played, read from its file in pieces. The game's thread only sets the requested values; everything else
/// happens on the device's thread.
/// </summary>
internal sealed class StreamedSound : IPlayingSound, IDisposable
{
    private const int PieceFrames = 4096;

    /// <summary>The maximum change of volume per frame of samples, 5 ms for the full range. A jump would be heard as a click.</summary>
    private const float Glide = 200f / SampleMixer.Rate;

    private readonly ISamples m_samples;
    private readonly WaveFormat m_format;
    private readonly bool m_loops;
    private readonly short[] m_piece;
    private long m_pieceStart = -PieceFrames - 1;
    private double m_position;
    private float m_loudness = -1;
    private volatile float m_wishedLoudness = -1, m_pitch = 1;
    private volatile bool m_isPaused, m_isStopped;

    private StreamedSound(ISamples samples, WaveFormat format, bool loops)
    {
        m_samples = samples;
        m_format = format;
        m_loops = loops;
        m_piece = new short[(PieceFrames + 1) * format.Channels];
    }

    /// <returns>Null if the clip is empty, its samples don't have 16 bits, or its file can't be opened.</returns>
    public static StreamedSound? Open(SoundClip clip, bool loops)
    {
        if (clip.Format is not { Bits: 16, Frames: > 0 }) return null;
        try
        {
            return new(clip.Open(), clip.Format, loops);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public void Set(float loudness, float pitch)
    {
        m_pitch = pitch;
        m_wishedLoudness = loudness;
    }

    public void Pause(bool paused) => m_isPaused = paused;

    public void Stop() => m_isStopped = true;

    /// <param name="samples">The left and right samples, alternating.</param>
    /// <returns>False if the clip has ended.</returns>
    public bool AddTo(Span<float> samples)
    {
        var isStopped = m_isStopped;
        var isPaused = m_isPaused;
        var wished = m_wishedLoudness;
        // The clip waits until its volume is set for the first time. It then starts at that volume, without fading in.
        if (wished < 0) return !isStopped;
        var goal = isStopped || isPaused ? 0 : wished;
        if (m_loudness < 0) m_loudness = goal;

        var step = (double)m_pitch * m_format.Rate / SampleMixer.Rate;
        for (var i = 0; i < samples.Length; i += 2, m_position += step)
        {
            m_loudness += Math.Clamp(goal - m_loudness, -Glide, Glide);
            if (m_loudness == 0 && (isStopped || isPaused)) return !isStopped;
            if (m_loops && m_position >= m_format.Frames) m_position %= m_format.Frames;
            if (m_position >= m_format.Frames || !Reach((long)m_position)) return false;
            samples[i] += Sample(0) * m_loudness;
            samples[i + 1] += Sample(m_format.Channels > 1 ? 1 : 0) * m_loudness;
        }
        return true;
    }

    public void Dispose() => m_samples.Dispose();

    /// <summary>Returns the sample at the current position, interpolated between two frames.</summary>
    private float Sample(int channel)
    {
        var frame = (long)m_position;
        var at = (int)(frame - m_pieceStart) * m_format.Channels + channel;
        return float.Lerp(m_piece[at], m_piece[at + m_format.Channels], (float)(m_position - frame)) / 32768;
    }

    /// <summary>Ensures that this frame and the next one are loaded. After the last frame of a loop, the next one is the first.</summary>
    /// <returns>False if the file can no longer be read.</returns>
    private bool Reach(long frame)
    {
        if (frame >= m_pieceStart && frame < m_pieceStart + PieceFrames) return true;
        m_pieceStart = frame;
        var frames = (int)Math.Min(PieceFrames + 1, m_format.Frames - frame);
        try
        {
            Array.Clear(m_piece);
            m_samples.Read(frame, m_piece.AsSpan(0, frames * m_format.Channels));
            if (m_loops && frames <= PieceFrames) m_samples.Read(0, m_piece.AsSpan(frames * m_format.Channels, m_format.Channels));
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }
}
