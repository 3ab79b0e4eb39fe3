namespace MORV.Client;

/// <summary>Sends a notification if the guild's ziggurat was started or completed while the player is away from the game.</summary>
[StartsWithGame(StartOrder.Guilds)]
public sealed class ZigguratReminders : MonoSingleton<ZigguratReminders>
{
    /// <summary>How old an event may be, in seconds. Older ones happened before the game was started, and aren't reported.</summary>
    private const int OLD_NEWS = 600;

    private long m_lastStart, m_lastComplete;
    private bool m_isPlayerAway;

    protected override void OnAppFocus(bool focused) => m_isPlayerAway = !focused;

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnZigguratActivityUpdated), OnZigguratUpdated);
    }

    private void OnZigguratUpdated()
    {
        var data = MORVGuildManager.Instance.ZigguratActivityData;
        var settings = Session.ZigguratSettings;
        Remind(ref m_lastStart, data?.StartTime ?? 0, settings.PNStartID, settings.m_startChatMessage);
        Remind(ref m_lastComplete, data?.Stage3CompletedTime ?? 0, settings.PNCompleteID, settings.m_completeChatMessage);
    }

    /// <param name="last">The time of the last event of this kind.</param>
    /// <param name="reminderID">Empty for no notification.</param>
    private void Remind(ref long last, long time, string reminderID, LocalizationText words)
    {
        var isNews = time != last && ServerTimeManager.Instance.CachedTimeUTC.ToUnixSeconds() - time < OLD_NEWS;
        last = time;
        if (!isNews || !m_isPlayerAway || reminderID.Length == 0)
            return;
        var title = FindSettings.Instance.ZigguratFindEntryAppearance?.Name?.Text ?? "";
        MORVPushNotificationManager.Instance?.ScheduleLocalNotification(1, reminderID, title, words.Text, "");
    }
}
