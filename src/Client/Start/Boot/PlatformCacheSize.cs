namespace MORV.Client;

/// <summary>The maximum size of the bundle cache on a certain operating system.</summary>
/// <param name="Platform">"Windows", "Linux" or "macOS".</param>
/// <param name="CacheSize">In MB.</param>
public sealed record PlatformCacheSize(string Platform, int CacheSize)
{
    /// <summary>Reads the format of layouts, such as "Windows 512".</summary>
    public static PlatformCacheSize? Parse(string text) =>
        text.Trim().Split(' ') is [var platform, var size] && int.TryParse(size, out var megabytes) ? new(platform, megabytes) : null;
}
