namespace MORV.Client;

/// <summary>Tells whether this version of the game has run on this device before.</summary>
public static class FirstRun
{
    private const string FIRST_RUN = "FirstRun";

    private static string? sm_previousVersion;

    static FirstRun() => AppStatics.OnReset(() => sm_previousVersion = null);

    public enum FirstRunType { FirstLaunchAfterInstall, FirstLaunchAfterUpdate, NotFirstLaunch }

    /// <summary>Also saves the version for the next launch. Until then, the result stays the same.</summary>
    public static FirstRunType GetLaunchType(string appVersion)
    {
        sm_previousVersion ??= Preferences.GetText(FIRST_RUN);
        Preferences.SetText(FIRST_RUN, appVersion);
        return sm_previousVersion == "" ? FirstRunType.FirstLaunchAfterInstall
            : sm_previousVersion == appVersion ? FirstRunType.NotFirstLaunch
            : FirstRunType.FirstLaunchAfterUpdate;
    }
}
