namespace Platform.Patch;

public enum AssetType { AssetBundle, AudioClip, Text, Texture }

/// <summary>One file to be downloaded, and finally the result.</summary>
public sealed class AssetDownloadRequest
{
    /// <summary>The size used for progress bars if the file's size is unknown, or if it's already cached.</summary>
    public const uint MINIMAL_SIZE = 15000;

    private AssetDownloadRequest(AssetType type, string url, string name, BundleVersion? version, uint size, object? userData)
    {
        AssetType = type;
        AssetUrl = url;
        AssetName = name;
        AssetVersion = version;
        AssetSize = size;
        UserData = userData;
        AssetSizeForProgressCalculation = size > 0 ? size : MINIMAL_SIZE;
    }

    public AssetType AssetType { get; }

    /// <summary>Whether the file is shipped with the game.</summary>
    public bool UseStreamingAssets { get; private init; }

    public bool UseCaching { get; private init; }

    /// <summary>The URL of its folder, or the folder's path in the shipped content.</summary>
    public string AssetUrl { get; }

    /// <summary>The file's name, which is also used in the cache.</summary>
    public string AssetName { get; }

    public BundleVersion? AssetVersion { get; }

    /// <summary>In bytes; 0 if unknown.</summary>
    public uint AssetSize { get; }

    /// <summary>0 if unknown.</summary>
    public uint AssetCrc { get; private init; }

    public object? UserData { get; }

    public uint AssetSizeForProgressCalculation { get; private set; }

    public AssetDownloadResult? Result { get; private set; }

    public bool IsDone => Result is not null;

    [PublicAPI] public bool HasResultObject => Result?.Object is not null;

    public bool IsCacheEligible => UseCaching && AssetVersion is { IsValid: true };

    public bool IsCached => AssetVersion is not null && BundleCache.Has(AssetName, AssetVersion.Data);

    public bool IsWebDownload => !UseStreamingAssets && !(IsCacheEligible && IsCached);

    public static AssetDownloadRequest FromPlayer(AssetType type, string name, uint size = 0, object? userData = null) =>
        FromPlayer(type, "", name, size, userData);

    public static AssetDownloadRequest FromPlayer(AssetType type, string path, string name, uint size, object? userData) =>
        new(type, path, name, null, size, userData) { UseStreamingAssets = true };

    public static AssetDownloadRequest FromUrl(
        AssetType type, string url, string name, BundleVersion? version, uint size = 0, uint crc = 0, object? userData = null) =>
        new(type, url, name, version, size, userData) { UseCaching = true, AssetCrc = crc };

    [PublicAPI]
    public static AssetDownloadRequest FromUrl(
        AssetType type, Uri uri, BundleVersion? version, uint size = 0, uint crc = 0, object? userData = null) =>
        FromUrl(type, uri.GetLeftPart(UriPartial.Path), Path.GetFileName(uri.LocalPath), version, size, crc, userData);

    public static AssetDownloadRequest FromUrlNoCaching(
        AssetType type, string url, string name, BundleVersion? version = null, uint size = 0, object? userData = null) =>
        new(type, url, name, version, size, userData);

    public static AssetDownloadRequest FromUrlNoCaching(
        AssetType type, Uri uri, BundleVersion? version = null, uint size = 0, object? userData = null) =>
        FromUrlNoCaching(type, uri.GetLeftPart(UriPartial.Path), Path.GetFileName(uri.LocalPath), version, size, userData);

    public void SetResult(AssetDownloadResult result) =>
        Result = IsDone ? throw new InvalidOperationException("Request result already set.") : result;

    public void Reset() => Result = null;

    /// <returns>Whether the request needs a progress bar, because the file has to be downloaded.</returns>
    public bool SetProgressBarRequirement()
    {
        if (IsCacheEligible && IsCached)
            AssetSizeForProgressCalculation = MINIMAL_SIZE;
        return IsWebDownload;
    }
}
