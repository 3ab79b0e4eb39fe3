namespace MORV.Client;

public static partial class AlertHelpers
{
    /// <summary>Whether items that were shown may be marked as seen. Not during a tutorial, which directs where the player looks.</summary>
    public static bool MayMarkItemsSeen =>
        AlertsEnabled() && !ITutorialService.IsTeaching;
}
