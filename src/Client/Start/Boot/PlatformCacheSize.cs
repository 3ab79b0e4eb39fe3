namespace MORV.Client;

/// <summary>How large the cache of bundles may grow on one kind of system.</summary>
/// <param name="Platform">"Windows", "Linux" or "macOS".</param>
/// <param name="CacheSize">In MB.</param>
public sealed record PlatformCacheSize(string Platform, int CacheSize)
{
    /// <summary>In a layout: "Windows 512".</summary>
    public static PlatformCacheSize? Parse(string text) =>
        text.Trim().Split(' ') is [var platform, var size] && int.TryParse(size, out var megabytes) ? new(platform, megabytes) : null;
}
