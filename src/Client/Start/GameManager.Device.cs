namespace MORV.Client;

/// <summary>How many frames a second the player wants.</summary>
public enum TargetRefreshRate { MatchDevice, Thirty, Sixty }

// The frame rate.
public sealed partial class GameManager
{
    private const string TARGET_REFRESH_RATE = "TargetRefreshRate";

    /// <summary>Used if the display doesn't report its rate, because 0 would mean no limit.</summary>
    private const int USUAL_RATE = 60;

    private const int LAUNCH_RATE = 240;

    public static TargetRefreshRate GetTargetRefreshRate() => (TargetRefreshRate)Preferences.GetInt(TARGET_REFRESH_RATE);

    /// <summary>Takes effect at the next start.</summary>
    public static void SetTargetRefreshRate(TargetRefreshRate rate)
    {
        Preferences.SetInt(TARGET_REFRESH_RATE, (int)rate);
        Preferences.Flush();
    }

    /// <summary>PERF: the launch has many small steps that take a frame each, and none of them should wait for the display.</summary>
    public static void SetLaunchFrameRate() => Device.TargetFrameRate = LAUNCH_RATE;

    public static void SetTargetFrameRate() => Device.TargetFrameRate = GetTargetRefreshRate() switch
    {
        TargetRefreshRate.Thirty => 30,
        TargetRefreshRate.Sixty => 60,
        _ => Device.RefreshRate > 0 ? Device.RefreshRate : USUAL_RATE,
    };
}
