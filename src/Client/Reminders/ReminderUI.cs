using Platform.PushNotifications;

namespace MORV.Client;

/// <summary>Small notes in the game's window about what has happened while the player was away. They stay until the player is back.</summary>
public sealed class ReminderUI : Component
{
    /// <summary>How long the notes stay once the player is back.</summary>
    [FromLayout] private readonly float m_seconds = 8;

    /// <summary>The newest comes first. Reminders that no longer fit are dropped.</summary>
    [FromLayout] private readonly List<ReminderEntry> m_entries = [];

    private readonly List<Reminder> m_reminders = [];
    private bool m_isPlayerAway;
    private float m_secondsLeft;

    public static void Show(Reminder reminder, bool isPlayerAway) =>
        UIManager.OpenTracked<ReminderUI>(MORVUISettings.Instance.ReminderUITID)?.Add(reminder, isPlayerAway);

    protected override void OnAppFocus(bool focused) => m_isPlayerAway = !focused;

    protected override void OnUpdate()
    {
        if (!m_isPlayerAway && (m_secondsLeft -= Clock.RealDelta) < 0)
            UIManager.CloseUI(this);
    }

    protected override void OnDeactivated() => m_reminders.Clear();

    private void Add(Reminder reminder, bool isPlayerAway)
    {
        m_reminders.Insert(0, reminder);
        m_isPlayerAway = isPlayerAway;
        m_secondsLeft = m_seconds;
        for (var place = 0; place < m_entries.Count; place++)
            m_entries[place].Initialize(m_reminders.ElementAtOrDefault(place), OnOpened);
        AudioManager.PlaySound("goal");
    }

    private void OnOpened(Reminder reminder)
    {
        UIManager.CloseUI(this);
        reminder.Open();
    }
}
