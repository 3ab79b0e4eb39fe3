namespace MORV.Client;

/// <summary>Shows a count and its maximum, as a bar and as numbers. Both are reset whenever it is hidden.</summary>
public abstract class MeterBase<T> : Component where T : struct, IBinaryInteger<T>
{
    private const string METER_PERCENT_FLOAT = "fPercent";
    private const string METER_FILLING_BOOL = "bFilling";
    private const string METER_FULL_TRIGGER = "tFull";

    /// <summary>How many seconds the bar moves, depending on the fraction of the bar to cover (negative when it shrinks).</summary>
    [FromLayout] private readonly Curve m_meterFillTime = new();

    [FromLayout] private readonly InterpolationMode m_meterFillMode = InterpolationMode.SmoothInOut;
    [FromLayout] private readonly int m_meterMaxDefault = 1;
    [FromLayout] private readonly bool m_capToMax = true;
    [FromLayout] private readonly Animator? m_meterAnimator;
    [FromLayout] private readonly Image? m_meterImage;
    [FromLayout] private readonly Color m_color = new(1, 1, 1);
    [FromLayout] private readonly Slider? m_meterSlider;

    /// <summary>The placeholders are CUR, MAX, and AMT for the difference.</summary>
    [FromLayout] private readonly Label? m_meterText;

    /// <summary>Replaces <see cref="m_meterText"/> when the bar is full. It has the same placeholders.</summary>
    [FromLayout] private readonly Label? m_meterFullText;

    /// <summary>Whether the numbers count up along with the bar.</summary>
    [FromLayout] private readonly bool m_rollUpMeterText;

    [FromLayout] private readonly SpecificSoundGroup? m_meterFillStartSound, m_meterFillStepSound, m_meterFillStopSound;

    private Routine? m_meterFill;
    private float m_fillAmount;
    private T m_meterCount, m_meterMax;

    public enum InterpolationMode { Linear, SmoothInOut, Accelerate, Decelerate }

    [PublicAPI] public event Action? OnFillStart, OnFillStep, OnFillStop;
    public event Action? OnFull;

    /// <summary>A routine that runs when the bar becomes full. The fill animation only ends after it.</summary>
    public Func<IEnumerator>? RunWhenMeterFull { get; set; }

    public bool IsAnimating => m_meterFill is { IsDone: false };

    /// <summary>The count. Setting it, or the maximum, doesn't change the display.</summary>
    public T MeterCount
    {
        get => m_meterCount;
        set => m_meterCount = m_capToMax ? T.Min(value, MeterMax) : value;
    }

    /// <summary>The maximum. Values below 1 stand for the layout's default.</summary>
    public T MeterMax
    {
        get => m_meterMax >= T.One ? m_meterMax : T.CreateSaturating(Math.Max(1, m_meterMaxDefault));
        set => m_meterMax = value;
    }

    /// <summary>The fraction of the bar that is currently filled.</summary>
    public float FillAmount
    {
        get => m_fillAmount;
        set
        {
            m_fillAmount = value;
            m_meterImage?.Fill = Math.Clamp(value, 0, 1);
            m_meterSlider?.Value = value;
        }
    }

    /// <summary>Shows a count at once, without animation or sound. An animation that is already running continues to its own target.</summary>
    public void SetMeter(T fillCount, T fillMax)
    {
        MeterMax = fillMax;
        MeterCount = fillCount;
        InitMeter(fillNow: true);
        UIUtils.UpdateAnimator(m_meterAnimator);
    }

    /// <summary>Adds to the count, and moves the bar there.</summary>
    public void Increment(T amount)
    {
        var before = m_meterCount;
        MeterCount += amount;
        if (m_meterCount != before)
            RestartMeterFill();
    }

    /// <summary>Stops the animation. The bar stays where it is.</summary>
    public virtual void Abort()
    {
        m_meterFill?.Cancel();
        m_meterFill = null;
    }

    public virtual void InitMeter(bool fillNow)
    {
        var fraction = float.CreateTruncating(m_meterCount) / float.CreateTruncating(MeterMax);
        if (fillNow)
        {
            FillAmount = fraction;
            RefreshMeterText(m_meterCount);
        }
        UIUtils.SetFloat(m_meterAnimator, METER_PERCENT_FLOAT, fraction);
    }

    /// <summary>Moves the bar from its current position to the count. If the meter isn't visible, it shows the count at once.</summary>
    public virtual void RestartMeterFill()
    {
        Abort();
        InitMeter(fillNow: !IsLive);
        if (!IsLive)
            return;
        if (!m_rollUpMeterText)
            RefreshMeterText(m_meterCount);

        // Null means that the animation has ended at once. By then a listener may have started the next one.
        m_meterFill = StartRoutine(WaitForMeterFill()) ?? m_meterFill;
    }

    public void RefreshMeterText(T current)
    {
        var isFull = UIUtils.SetActive(m_meterFullText, current >= MeterMax);
        m_meterText?.Owner.IsActive = !isFull;
        var text = isFull ? m_meterFullText : m_meterText;
        text.SetMadlibArgs("AMT", MeterMax - current, refresh: false);
        text.SetMadlibArgs("CUR", current, refresh: false);
        text.SetMadlibArgs("MAX", MeterMax);
    }

    /// <summary>Raises one of the meter's events.</summary>
    public void Notify(Action? fillEvent) => fillEvent?.Invoke();

    public void PlaySound(SpecificSoundGroup? sound) => sound.Play(Owner);

    public IEnumerator WaitForMeterFill()
    {
        var max = float.CreateTruncating(MeterMax);
        var start = m_fillAmount * max;
        var target = float.CreateTruncating(m_meterCount);
        PlaySound(m_meterFillStartSound);
        UIUtils.SetBool(m_meterAnimator, METER_FILLING_BOOL, true);
        Notify(OnFillStart);

        var duration = m_meterFillTime.At((target - start) / max);
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += TimeManager.Instance.DeltaTimePause;
            var value = start + (target - start) * Eased(elapsed / duration);
            FillAmount = value / max;
            if (m_rollUpMeterText)
                RefreshMeterText(T.CreateSaturating(MathF.Floor(value)));
            PlaySound(m_meterFillStepSound);
            Notify(OnFillStep);
            yield return Wait.Frame;
        }

        FillAmount = target / max;
        if (m_rollUpMeterText)
            RefreshMeterText(m_meterCount);
        PlaySound(m_meterFillStopSound);
        UIUtils.SetBool(m_meterAnimator, METER_FILLING_BOOL, false);
        Notify(OnFillStop);
        if (m_fillAmount < 1)
            yield break;

        UIUtils.SetTrigger(m_meterAnimator, METER_FULL_TRIGGER);
        Notify(OnFull);
        // This runs as a routine of its own, because it may start the next animation, which cancels this one.
        if (RunWhenMeterFull is not null && IsLive && StartRoutine(RunWhenMeterFull()) is { } celebration)
            yield return celebration;
    }

    protected override void OnCreated() => m_meterImage?.Color = m_color;

    protected override void OnActivated() => InitMeter(fillNow: !IsAnimating);

    protected override void OnDeactivated()
    {
        Abort();
        m_meterCount = T.Zero;
        m_meterMax = T.Zero;
    }

    private float Eased(float t) => m_meterFillMode switch
    {
        InterpolationMode.Linear => Math.Min(t, 1),
        InterpolationMode.Accelerate => Smooth.Step(0, 2, t / 2), // the last step may pass the target
        InterpolationMode.Decelerate => Smooth.Step(-1, 1, 0.5f + t / 2),
        _ => Smooth.Step(0, 1, t),
    };
}
