namespace MORV.Client;

/// <summary>Shows the time left until a moment of the service's clock, in its label's placeholder TIME.</summary>
public sealed class CountdownTimer : Component
{
    [FromLayout] private readonly SceneObject? m_inProgressRoot, m_doneRoot;
    [FromLayout] private readonly Label m_timeRemainingText = null!;

    /// <summary>The text, for layouts that use the common chip. If null, the label keeps its own.</summary>
    [FromLayout] private readonly LocalizationText? m_caption;

    private DateTime m_endTime;
    private Routine? m_refreshRoutine;

    /// <summary>Called once, when the countdown reaches zero. Not called if that happened while it wasn't visible.</summary>
    public Action? OnCountdownComplete { get; set; }

    public Label TimeRemainingText => m_timeRemainingText;

    public void SetEndTime(DateTime endTimeUTC)
    {
        m_endTime = endTimeUTC;
        Refresh();
    }

    public void Refresh()
    {
        var seconds = Math.Max(0, (m_endTime - Session.UtcNow).TotalSeconds);
        m_inProgressRoot?.IsActive = seconds > 0;
        m_doneRoot?.IsActive = seconds == 0;
        m_timeRemainingText.SetMadlibArgs("TIME", () => Session.LocSettings.GenerateTimeTextForSeconds(seconds));
        if (seconds > 0)
        {
            StartRefreshRoutine();
        }
        else if (m_refreshRoutine is not null)
        {
            StopRefreshRoutine();
            OnCountdownComplete?.Invoke();
        }
    }

    public void StartRefreshRoutine()
    {
        if (IsLive)
            m_refreshRoutine ??= StartRoutine(RefreshEachSecond());
    }

    /// <summary>Stops the countdown without calling <see cref="OnCountdownComplete"/>.</summary>
    public void StopRefreshRoutine()
    {
        m_refreshRoutine?.Cancel();
        m_refreshRoutine = null;
    }

    protected override void OnCreated()
    {
        if (m_caption is not null)
            m_timeRemainingText.SetText(m_caption);
    }

    protected override void OnActivated() => Refresh();

    protected override void OnDeactivated() => StopRefreshRoutine();

    private IEnumerator RefreshEachSecond()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            Refresh();
        }
    }
}
