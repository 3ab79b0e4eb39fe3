namespace Platform.Marketing;

/// <summary>A place in the game where advertisements are shown.</summary>
public sealed class VideoAdsZoneInfo(AdTracking.AdType format)
{
    public AdTracking.AdType Format => format;

    /// <summary>The loaded advertisement, or null if there is none.</summary>
    public Ad? Ad { get; set; }
}
