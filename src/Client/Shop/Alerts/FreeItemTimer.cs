namespace MORV.Client;

/// <summary>Something for nothing may come by itself, with the time: while the hub is open, its alerts look every few seconds.</summary>
internal sealed class FreeItemTimer
{
    private const float UPDATE_TIMER_DURATION = 15;

    private readonly Action m_updateState;
    private TimerAbsolute? m_updateStateTimer;

    private FreeItemTimer(Action updateState) => m_updateState = updateState;

    /// <summary>For the whole run.</summary>
    public static void Start(Action updateState)
    {
        var timer = new FreeItemTimer(updateState);
        HomeUI.OnHomeUIEnabled += timer.OnHomeUIEnabled;
        HomeUI.OnHomeUIDisabled += timer.OnHomeUIDisabled;

        // It may be a badge of the hub that has woken the alert.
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
