namespace Platform.Marketing;

/// <summary>One place for advertisements.</summary>
public sealed class VideoAdsZoneInfo(AdTracking.AdType format)
{
    public AdTracking.AdType Format => format;

    /// <summary>Ready to be shown; null: none is.</summary>
    public Ad? Ad { get; set; }
}
