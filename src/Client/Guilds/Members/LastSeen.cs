using Platform.Guilds;

namespace MORV.Client;

/// <summary>Says on a row when somebody was last there.</summary>
internal static class LastSeen
{
    private const long NOW_SECONDS = 60;

    /// <param name="lastActivityTime">By the clock of the guild service, in milliseconds since 1970.</param>
    public static void Show(Label? label, long lastActivityTime)
    {
        var away = (long)(GuildManager.Instance.GetServerTime() - TimeHelpers.MillisecondOffsetToDateTime(lastActivityTime)).TotalSeconds;
        label.SetMadlibWords("LAST_SEEN", () => away < NOW_SECONDS
            ? Session.LocSettings.m_now.Text
            : new LocalizationText("PROFILE_AGO").GetStringWithFormat(
                MadlibBlock.With("TIME", Session.LocSettings.GenerateHighestUnitTimeText(away))));
    }
}
