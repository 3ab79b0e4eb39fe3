using System.Buffers.Binary;

namespace MORV.Art.Sounds;

/// <summary>A finished sound: one channel for effects, two for music.</summary>
internal sealed record Clip(float[][] Channels)
{
    public const int Rate = 44100;

    /// <summary>Writes a FLAC file. Music uses it because long files should be small.</summary>
    public void SavePacked(string path) => File.WriteAllBytes(path, Flac.Pack([.. Channels.Select(c => c.Select(Round).ToArray())], Rate));

    /// <summary>Writes a 16-bit WAV file.</summary>
    public void Save(string path)
    {
        var frame = 2 * Channels.Length;
        var size = Channels[0].Length * frame;
        var file = new byte[44 + size];
        "RIFF"u8.CopyTo(file);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), 36 + size);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), (short)Channels.Length);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), Rate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), Rate * frame);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), (short)frame);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), size);

        for (var i = 0; i < Channels[0].Length; i++)
        {
            for (var c = 0; c < Channels.Length; c++)
                BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(44 + i * frame + 2 * c), Round(Channels[c][i]));
        }

        File.WriteAllBytes(path, file);
    }

    private static short Round(float sample) => (short)Math.Round(sample * 32767);
}
