using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The samples of a clip, read from wherever one likes.</summary>
internal interface ISamples : IDisposable
{
    /// <param name="samples">For whole frames, the channels by turns.</param>
    void Read(long frame, Span<short> samples);
}

/// <summary>As a WAV file has them.</summary>
internal sealed class WavSamples(Stream file, WaveFormat format) : ISamples
{
    public void Read(long frame, Span<short> samples)
    {
        file.Position = format.Start + frame * format.Channels * sizeof(short);
        file.ReadExactly(MemoryMarshal.AsBytes(samples));
    }

    public void Dispose() => file.Dispose();
}
