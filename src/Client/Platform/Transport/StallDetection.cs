namespace Platform.Networking;

/// <summary>So much in so many seconds.</summary>
public readonly record struct Rate(uint Amount, uint Time);

public enum StallDetectionType { Size, Progress }

/// <summary>In place of a time-out, for a long download: it is given up when it no longer gets on.</summary>
public sealed class StallDetection
{
    public Rate MinimumByteRate { get; set; } = new(30, 5);

    /// <summary>In percent. It also counts while the size is unknown.</summary>
    public Rate MinimumProgressRate { get; set; } = new(1, 5);

    /// <summary>In bytes; 0: the request finds it out first.</summary>
    public uint DownloadSize { get; set; }

    public StallDetectionType Type { get; set; }
}
