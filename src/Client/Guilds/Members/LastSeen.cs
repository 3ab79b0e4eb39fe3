using Platform.Guilds;

namespace MORV.Client;

/// <summary>Shows when a player was last active.</summary>
internal static class LastSeen
{
    /// <summary>
    /// Up to this time, a player counts as active just now. The data about others may be some minutes old, and differs between cards and
    /// lists.
    /// </summary>
    private static readonly TimeSpan sm_now = TimeSpan.FromMinutes(5);

    /// <param name="lastActivityTime">The time of the guild service, in milliseconds since 1970.</param>
    public static void Show(Label? label, long lastActivityTime) =>
        Show(label, GuildManager.Instance.GetServerTime() - TimeHelpers.MillisecondOffsetToDateTime(lastActivityTime));

    public static void Show(Label? label, TimeSpan away) => label.SetMadlibWords(
        "LAST_SEEN", () => Session.LocSettings.GenerateAgeText(away < sm_now ? 0 : away.TotalSeconds));
}
