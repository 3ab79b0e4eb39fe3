/// <summary>Measures a duration with one of the game's clocks. Until it is first reset, it counts from the clock's start.</summary>
public abstract class Timer(float duration, bool enabled)
{
    /// <summary>Also registers the timer. It fires once, or, if recurring, whenever the duration has passed, until it is removed.</summary>
    protected Timer(bool recurring, Action<Timer>? callback, float duration, bool enabled) : this(duration, enabled)
    {
        Delegate = callback;
        AddToProcessing(recurring);
    }

    public float Duration { get; set; } = duration;

    public double StartTime { get; private set; }

    public bool IsEnabled { get; private set; } = enabled;

    /// <summary>Called when the timer is due, if it has been added to processing.</summary>
    public Action<Timer>? Delegate { get; set; }

    public abstract double CurrentTime { get; }

    public float ElapsedTime => (float)(CurrentTime - StartTime);

    /// <summary>Negative once the timer is overdue.</summary>
    public float RemainingTime => Duration - ElapsedTime;

    /// <summary>Above 1 once the timer is overdue.</summary>
    public float NormalizedTime => Duration > 0 ? ElapsedTime / Duration : 1;

    public bool ShouldFire => IsEnabled && ElapsedTime >= Duration;

    /// <summary>Whether the timer is still running. Disables it if it is due.</summary>
    public bool CheckRunning() => IsEnabled &= !ShouldFire;

    public void Reset()
    {
        IsEnabled = true;
        if (TimeManager.HasInstance)
            StartTime = CurrentTime;
    }

    public void Reset(float newDuration)
    {
        Duration = newDuration;
        Reset();
    }

    /// <summary>Makes the timer due at once.</summary>
    public void Invalidate()
    {
        IsEnabled = true;
        StartTime = CurrentTime - Duration - 0.01;
    }

    [PublicAPI]
    public void Delay(float seconds) => StartTime += seconds;

    [PublicAPI]
    public void ModifyDuration(float seconds) => Duration += seconds;

    public void Disable() => IsEnabled = false;

    [PublicAPI]
    public void CopyFrom(Timer otherTimer)
    {
        IsEnabled = otherTimer.IsEnabled;
        StartTime = otherTimer.StartTime;
        Duration = otherTimer.Duration;
    }

    public void Fire() => Delegate?.Invoke(this);

    public void AddToProcessing(bool recurring) => TimeManager.Instance.AddTimedEvent(this, recurring);

    public void RemoveFromProcessing()
    {
        if (TimeManager.HasInstance)
            TimeManager.Instance.RemoveTimedEvent(this);
    }
}

public sealed class TimerAbsolute : Timer
{
    public TimerAbsolute(float duration, bool enabled = true) : base(duration, enabled) { }

    public TimerAbsolute(bool recurring, Action<Timer>? callback, float duration, bool enabled = true)
        : base(recurring, callback, duration, enabled) { }

    public override double CurrentTime => TimeManager.Instance.TimeReal;
}

public sealed class TimerPausable : Timer
{
    public TimerPausable(float duration, bool enabled = true) : base(duration, enabled) { }

    public TimerPausable(bool recurring, Action<Timer>? callback, float duration, bool enabled = true)
        : base(recurring, callback, duration, enabled) { }

    public override double CurrentTime => TimeManager.Instance.TimePause;
}

public sealed class ScaledTimerAbsolute : Timer
{
    public ScaledTimerAbsolute(float duration, bool enabled = true) : base(duration, enabled) { }

    public ScaledTimerAbsolute(bool recurring, Action<Timer>? callback, float duration, bool enabled = true)
        : base(recurring, callback, duration, enabled) { }

    public override double CurrentTime => TimeManager.Instance.TimeRealScaled;
}

public sealed class ScaledTimerPausable : Timer
{
    public ScaledTimerPausable(float duration, bool enabled = true) : base(duration, enabled) { }

    public ScaledTimerPausable(bool recurring, Action<Timer>? callback, float duration, bool enabled = true)
        : base(recurring, callback, duration, enabled) { }

    public override double CurrentTime => TimeManager.Instance.TimePauseScaled;
}
