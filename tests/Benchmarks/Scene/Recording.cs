using System.Runtime.InteropServices;
using SDL;

namespace MORV.Tests;

/// <summary>Writes what would go to the sound device to a file instead. It must be created before the window.</summary>
internal sealed class Recording
{
    public const int RATE = 44100;

    private const int FRAME_BYTES = 2 * sizeof(float);

    public Recording(string file)
    {
        File = file;
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_FORMAT, "F32");
    }

    public string File { get; }

    /// <summary>How many seconds have been recorded so far. The recording runs at a slightly different speed from the clock.</summary>
    public double Now => new FileInfo(File).Length / FRAME_BYTES / (double)RATE;

    public static double Decibels(double level) => 20 * Math.Log10(Math.Max(level, 1e-6));

    /// <summary>Returns the mean level of each twentieth of a second, in decibels relative to the loudest possible sound.</summary>
    public List<double> Levels(double from, double to) =>
        [.. Samples(from, to).Chunk(2 * RATE / 20).Select(piece => Decibels(Math.Sqrt(piece.Average(sample => sample * sample))))];

    /// <summary>Returns the samples of the left and the right channel in turn.</summary>
    public float[] Samples(double from, double to)
    {
        using var file = new FileStream(File, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var samples = new float[2 * (int)((Math.Min(to, Now) - from) * RATE)];
        file.Position = (long)(from * RATE) * FRAME_BYTES;
        file.ReadAtLeast(MemoryMarshal.AsBytes(samples.AsSpan()), samples.Length * sizeof(float), throwOnEndOfStream: false);
        return samples;
    }
}
