using Platform.Guilds;

namespace MORV.Client;

/// <summary>Shows when a player was last active.</summary>
internal static class LastSeen
{
    /// <param name="lastActivityTime">The time of the guild service, in milliseconds since 1970.</param>
    public static void Show(Label? label, long lastActivityTime) =>
        Show(label, GuildManager.Instance.GetServerTime() - TimeHelpers.MillisecondOffsetToDateTime(lastActivityTime));

    public static void Show(Label? label, TimeSpan away) =>
        label.SetMadlibWords("LAST_SEEN", () => Session.LocSettings.GenerateAgeText(away.TotalSeconds));
}
