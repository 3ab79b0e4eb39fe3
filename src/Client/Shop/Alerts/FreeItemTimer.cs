namespace MORV.Client;

/// <summary>Updates an alert every few seconds while the hub is open, because free items may become available with time.</summary>
internal sealed class FreeItemTimer
{
    private const float UPDATE_TIMER_DURATION = 15;

    private readonly Action m_updateState;
    private TimerAbsolute? m_updateStateTimer;

    private FreeItemTimer(Action updateState) => m_updateState = updateState;

    /// <summary>Starts a timer that lasts until the game ends.</summary>
    public static void Start(Action updateState)
    {
        var timer = new FreeItemTimer(updateState);
        HomeUI.OnHomeUIEnabled += timer.OnHomeUIEnabled;
        HomeUI.OnHomeUIDisabled += timer.OnHomeUIDisabled;

        // The hub may already be open, because it can be one of its badges that has created the alert.
        if (UIManager.Instance.IsOpen<HomeUI>())
            timer.OnHomeUIEnabled();
    }

    private void OnHomeUIEnabled()
    {
        if (m_updateStateTimer is not null)
            return;
        m_updateStateTimer = new(recurring: true, _ => m_updateState(), UPDATE_TIMER_DURATION, enabled: true);
        m_updateState();
    }

    private void OnHomeUIDisabled()
    {
        m_updateStateTimer?.RemoveFromProcessing();
        m_updateStateTimer = null;
    }
}
