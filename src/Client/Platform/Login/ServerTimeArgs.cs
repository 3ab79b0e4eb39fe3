namespace Platform.Login;

/// <summary>What the service's clock showed, and when the device heard of it.</summary>
public readonly struct ServerTimeArgs(long epochMilliseconds)
{
    public DateTime UTC { get; } = DateTime.UnixEpoch.AddMilliseconds(epochMilliseconds);

    /// <summary>By the device's clock.</summary>
    public DateTime CreationTimeUTC { get; } = Clock.UtcNow;

    public TimeSpan RequestAge => Clock.UtcNow - CreationTimeUTC;
}
