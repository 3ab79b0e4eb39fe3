namespace MORV.Client;

/// <summary>How many frames a second the player wants.</summary>
public enum TargetRefreshRate { MatchDevice, Thirty, Sixty }

// The frame rate.
public sealed partial class GameManager
{
    private const string TARGET_REFRESH_RATE = "TargetRefreshRate";

    /// <summary>For a display that doesn't tell its rate: 0 would let the frames run as fast as they can.</summary>
    private const int USUAL_RATE = 60;

    private const int LAUNCH_RATE = 240;

    public static TargetRefreshRate GetTargetRefreshRate() => (TargetRefreshRate)Preferences.GetInt(TARGET_REFRESH_RATE);

    /// <summary>Counts from the next start on.</summary>
    public static void SetTargetRefreshRate(TargetRefreshRate rate)
    {
        Preferences.SetInt(TARGET_REFRESH_RATE, (int)rate);
        Preferences.Flush();
    }

    /// <summary>PERF: the launch takes a frame for each of its many small steps, and none of them should wait for the screen.</summary>
    public static void SetLaunchFrameRate() => Device.TargetFrameRate = LAUNCH_RATE;

    public static void SetTargetFrameRate() => Device.TargetFrameRate = GetTargetRefreshRate() switch
    {
        TargetRefreshRate.Thirty => 30,
        TargetRefreshRate.Sixty => 60,
        _ => Device.RefreshRate > 0 ? Device.RefreshRate : USUAL_RATE,
    };
}
