namespace Platform.Networking;

/// <summary>An amount that must be reached within a number of seconds.</summary>
public readonly record struct Rate(uint Amount, uint Time);

public enum StallDetectionType { Size, Progress }

/// <summary>Replaces the time-out for long downloads. The download is cancelled if it makes too little progress.</summary>
public sealed class StallDetection
{
    public Rate MinimumByteRate { get; set; } = new(30, 5);

    /// <summary>The minimum progress in percent. It is also used if the size isn't known.</summary>
    public Rate MinimumProgressRate { get; set; } = new(1, 5);

    /// <summary>The size in bytes. If 0, the request determines it first.</summary>
    public uint DownloadSize { get; set; }

    public StallDetectionType Type { get; set; }
}
