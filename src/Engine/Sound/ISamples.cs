using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Reads the samples of a clip from any position.</summary>
internal interface ISamples : IDisposable
{
    /// <param name="samples">Receives whole frames, with the samples of the channels interleaved.</param>
    void Read(long frame, Span<short> samples);
}

/// <summary>Uncompressed samples from a WAV file.</summary>
internal sealed class WavSamples(Stream file, WaveFormat format) : ISamples
{
    public void Read(long frame, Span<short> samples)
    {
        file.Position = format.Start + frame * format.Channels * sizeof(short);
        file.ReadExactly(MemoryMarshal.AsBytes(samples));
    }

    public void Dispose() => file.Dispose();
}
