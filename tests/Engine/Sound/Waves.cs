namespace Engine.Tests.Sound;

internal static class Waves
{
    /// <summary>A clip of one channel.</summary>
    public static SoundClip Of(short[] samples, int rate)
    {
        using var file = new BinaryWriter(new MemoryStream());
        file.Write("RIFF    WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1); // plain samples
        file.Write((short)1); // channels
        file.Write(rate);
        file.Write(rate * 2);
        file.Write((short)2); // bytes a frame
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(samples.Length * 2);
        Array.ForEach(samples, file.Write);
        file.BaseStream.Position = 0;
        return SoundClip.Read(file.BaseStream)!;
    }
}
