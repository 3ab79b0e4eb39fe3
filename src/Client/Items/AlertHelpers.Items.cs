namespace MORV.Client;

public static partial class AlertHelpers
{
    /// <summary>During a tutorial nothing counts as seen: the player looks where they are led.</summary>
    public static bool MayMarkItemsSeen =>
        AlertsEnabled() && !ITutorialService.IsTeaching;
}
