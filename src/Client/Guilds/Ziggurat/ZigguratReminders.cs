namespace MORV.Client;

/// <summary>Reminds a player who is away that the guild's ziggurat was opened, or that the guild has reached its top.</summary>
[StartsWithGame(StartOrder.Guilds)]
public sealed class ZigguratReminders : MonoSingleton<ZigguratReminders>
{
    /// <summary>In seconds. What is older was news before the game began.</summary>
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
        var (data, settings) = (MORVGuildManager.Instance.ZigguratActivityData, Session.ZigguratSettings);
        Remind(ref m_lastStart, data?.StartTime ?? 0, settings.PNStartID, settings.m_startChatMessage);
        Remind(ref m_lastComplete, data?.Stage3CompletedTime ?? 0, settings.PNCompleteID, settings.m_completeChatMessage);
    }

    /// <param name="last">The time of the last news of this kind.</param>
    /// <param name="reminderID">Empty: nobody is reminded.</param>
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
