using Platform.Guilds;

namespace MORV.Client;

/// <summary>Says when somebody was last there.</summary>
internal static class LastSeen
{
    /// <summary>Up to here it was just now: what is known of others may be some minutes old, and not as old on a card as in a list.</summary>
    private static readonly TimeSpan sm_now = TimeSpan.FromMinutes(5);

    /// <param name="lastActivityTime">By the clock of the guild service, in milliseconds since 1970.</param>
    public static void Show(Label? label, long lastActivityTime) =>
        Show(label, GuildManager.Instance.GetServerTime() - TimeHelpers.MillisecondOffsetToDateTime(lastActivityTime));

    public static void Show(Label? label, TimeSpan away) => label.SetMadlibWords(
        "LAST_SEEN", () => Session.LocSettings.GenerateAgeText(away < sm_now ? 0 : away.TotalSeconds));
}
