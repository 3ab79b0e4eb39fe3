/// <summary>The game's four clocks: real and pausable time, each also at the speed of combat.</summary>
public sealed class TimeManager : MonoSingleton<TimeManager>
{
    private readonly List<TimedEvent> m_timedEvents = [], m_timerUpdateWork = [];
    private int m_pauseCount;

    /// <summary>Reference-counted: everyone who sets it must clear it again.</summary>
    public bool IsPaused
    {
        get => m_pauseCount > 0;
        set => m_pauseCount += value ? 1 : -1;
    }

    /// <summary>The speed of combat that the player has chosen: 1, 2 or 4.</summary>
    public float TimeScale { get; set; } = 1;

    public float DeltaTimeReal { get; private set; }

    public float DeltaTimePause => IsPaused ? 0 : DeltaTimeReal;

    public float DeltaTimeScaledReal => TimeScale * DeltaTimeReal;

    public float DeltaTimeScaledPause => TimeScale * DeltaTimePause;

    public double TimeReal { get; set; }

    public double TimePause { get; set; }

    public double TimeRealScaled { get; set; }

    public double TimePauseScaled { get; set; }

    /// <summary>Does nothing if the timer is already registered.</summary>
    public void AddTimedEvent(Timer? timer, bool recurring)
    {
        if (timer is not null && !m_timedEvents.Exists(timed => timed.Timer == timer))
            m_timedEvents.Add(new(timer, recurring));
    }

    public void RemoveTimedEvent(Timer? timer) => m_timedEvents.RemoveAll(timed => timed.Timer == timer);

    protected override void OnCreateInstance() => App.Current.Ticked += Tick;

    protected override void OnDestroyed() => App.Current.Ticked -= Tick;

    private void Tick()
    {
        DeltaTimeReal = Clock.Delta;
        TimeReal += DeltaTimeReal;
        TimePause += DeltaTimePause;
        TimeRealScaled += DeltaTimeScaledReal;
        TimePauseScaled += DeltaTimeScaledPause;

        // Work on a copy, because a timer that fires may register or remove others.
        m_timerUpdateWork.Clear();
        m_timerUpdateWork.AddRange(m_timedEvents);
        for (var i = m_timerUpdateWork.Count - 1; i >= 0; i--)
        {
            if (m_timerUpdateWork[i].Timer.ShouldFire)
                Fire(m_timerUpdateWork[i]);
        }
    }

    private void Fire(TimedEvent timed)
    {
        try
        {
            timed.Timer.Fire();
        }
        finally
        {
            // This must happen even if the handler throws, otherwise it would throw again in every frame.
            if (timed.Recurring)
                timed.Timer.Reset();
            else
                m_timedEvents.Remove(timed);
        }
    }

    private sealed class TimedEvent(Timer timer, bool recurring)
    {
        public Timer Timer => timer;

        public bool Recurring => recurring;
    }
}
