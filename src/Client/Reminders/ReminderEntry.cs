using Platform.PushNotifications;

namespace MORV.Client;

/// <summary>One note. A click opens it.</summary>
public sealed class ReminderEntry : Component
{
    [FromLayout] private readonly Label m_title = null!, m_message = null!;

    private Reminder? m_reminder;
    private Action<Reminder>? m_onOpened;

    /// <param name="reminder">Null hides the entry.</param>
    public void Initialize(Reminder? reminder, Action<Reminder> onOpened)
    {
        m_reminder = reminder;
        m_onOpened = onOpened;
        Owner.IsActive = reminder is not null;
        m_title.SetVerbatim(reminder?.Title);
        m_message.SetVerbatim(reminder?.Message);
    }

    [FromLayout]
    private void OnClicked()
    {
        if (m_reminder is not null)
            m_onOpened?.Invoke(m_reminder);
    }
}
