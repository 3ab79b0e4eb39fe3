namespace Platform.Patch;

public enum AssetDownloadResultCode
{
    None,
    Unknown,
    CancelRequest,
    NullAssetObject,
    CrcMismatch,

    /// <summary>The download has stalled.</summary>
    TimedOut,

    /// <summary>The download took longer than the caller's time-out.</summary>
    LowPriorityTimeOut,

    WWWError,
    DataError,
    FileNotFound,
    UnableToCacheBundle,
    NotEnoughDiskSpace,
    LimitedConnection,
}

/// <summary>How a download ended.</summary>
public sealed record AssetDownloadResult(AssetDownloadResultCode ErrorCode, string ErrorMessage)
{
    /// <summary>The downloaded <see cref="Bundle"/>, <see cref="SoundClip"/>, text or <see cref="Texture"/>.</summary>
    public object? Object { get; private init; }

    public bool Error => ErrorMessage.Length > 0;

    public static AssetDownloadResult Of(AssetType type, object? asset) => asset is null
        ? new(AssetDownloadResultCode.NullAssetObject, $"The platform returned a null object for the asset type {type}")
        : new(AssetDownloadResultCode.None, "") { Object = asset };
}
