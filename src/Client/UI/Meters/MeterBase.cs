namespace MORV.Client;

/// <summary>
/// A count against a maximum, as a bar and as numbers. It forgets both when it is hidden: its owner sets them whenever it is shown.
/// </summary>
public abstract class MeterBase<T> : Component where T : struct, IBinaryInteger<T>
{
    private const string METER_PERCENT_FLOAT = "fPercent";
    private const string METER_FILLING_BOOL = "bFilling";
    private const string METER_FULL_TRIGGER = "tFull";

    /// <summary>From the part of the whole bar that a fill covers, negative when it sinks, to its seconds.</summary>
    private readonly Curve m_meterFillTime = new();

    private readonly InterpolationMode m_meterFillMode = InterpolationMode.SmoothInOut;
    private readonly int m_meterMaxDefault = 1;
    private readonly bool m_capToMax = true;
    private readonly Animator? m_meterAnimator;
    private readonly Image? m_meterImage;
    private readonly Color m_color = new(1, 1, 1);
    private readonly Slider? m_meterSlider;

    /// <summary>Their gaps are CUR, MAX, and AMT for what is missing. The second stands in for the first when it is full.</summary>
    private readonly Label? m_meterText, m_meterFullText;

    /// <summary>The numbers count along with the bar.</summary>
    private readonly bool m_rollUpMeterText;

    private readonly SpecificSoundGroup? m_meterFillStartSound, m_meterFillStepSound, m_meterFillStopSound;

    private Routine? m_meterFill;
    private float m_fillAmount;
    private T m_meterCount, m_meterMax;

    public enum InterpolationMode { Linear, SmoothInOut, Accelerate, Decelerate }

    public event Action? OnFillStart, OnFillStep, OnFillStop, OnFull;

    /// <summary>A fill that ends full starts this routine, and isn't over until that is.</summary>
    public Func<IEnumerator>? RunWhenMeterFull { get; set; }

    public bool IsAnimating => m_meterFill is { IsDone: false };

    /// <summary>Setting it, or the maximum, changes nothing that is seen.</summary>
    public T MeterCount
    {
        get => m_meterCount;
        set => m_meterCount = m_capToMax ? T.Min(value, MeterMax) : value;
    }

    /// <summary>Below 1 stands for the layout's default.</summary>
    public T MeterMax
    {
        get => m_meterMax >= T.One ? m_meterMax : T.CreateSaturating(Math.Max(1, m_meterMaxDefault));
        set => m_meterMax = value;
    }

    /// <summary>The part of the bar that is filled just now.</summary>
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

    /// <summary>Shows it at once, in silence. A fill that is under way goes on to its own end.</summary>
    public void SetMeter(T fillCount, T fillMax)
    {
        MeterMax = fillMax;
        MeterCount = fillCount;
        InitMeter(fillNow: true);
        UIUtils.UpdateAnimator(m_meterAnimator);
    }

    /// <summary>The bar moves to the new count.</summary>
    public void Increment(T amount)
    {
        var before = m_meterCount;
        MeterCount += amount;
        if (m_meterCount != before)
            RestartMeterFill();
    }

    /// <summary>The bar stays where it is.</summary>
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

    /// <summary>Moves the bar from where it stands to the count. One that can't be seen is there at once.</summary>
    public virtual void RestartMeterFill()
    {
        Abort();
        InitMeter(fillNow: !IsLive);
        if (!IsLive)
            return;
        if (!m_rollUpMeterText)
            RefreshMeterText(m_meterCount);

        // Null: it was over at once, and a listener may have begun the next.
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

    public IEnumerator WaitForMeterFill()
    {
        var max = float.CreateTruncating(MeterMax);
        var (start, target) = (m_fillAmount * max, float.CreateTruncating(m_meterCount));
        m_meterFillStartSound.Play(Owner);
        UIUtils.SetBool(m_meterAnimator, METER_FILLING_BOOL, true);
        OnFillStart?.Invoke();

        var duration = m_meterFillTime.At((target - start) / max);
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += TimeManager.Instance.DeltaTimePause;
            var value = start + (target - start) * Eased(elapsed / duration);
            FillAmount = value / max;
            if (m_rollUpMeterText)
                RefreshMeterText(T.CreateSaturating(MathF.Floor(value)));
            m_meterFillStepSound.Play(Owner);
            OnFillStep?.Invoke();
            yield return Wait.Frame;
        }

        FillAmount = target / max;
        if (m_rollUpMeterText)
            RefreshMeterText(m_meterCount);
        m_meterFillStopSound.Play(Owner);
        UIUtils.SetBool(m_meterAnimator, METER_FILLING_BOOL, false);
        OnFillStop?.Invoke();
        if (m_fillAmount < 1)
            yield break;

        UIUtils.SetTrigger(m_meterAnimator, METER_FULL_TRIGGER);
        OnFull?.Invoke();
        // A routine of its own: it may well begin the next fill, which ends this one.
        if (RunWhenMeterFull is not null && IsLive && StartRoutine(RunWhenMeterFull()) is { } celebration)
            yield return celebration;
    }

    protected override void OnCreated() => m_meterImage?.Color = m_color;

    protected override void OnActivated() => InitMeter(fillNow: !IsAnimating);

    protected override void OnDeactivated()
    {
        Abort();
        (m_meterCount, m_meterMax) = (T.Zero, T.Zero);
    }

    private float Eased(float t) => m_meterFillMode switch
    {
        InterpolationMode.Linear => Math.Min(t, 1),
        InterpolationMode.Accelerate => Smooth.Step(0, 2, Math.Min(t, 1) / 2),
        InterpolationMode.Decelerate => Smooth.Step(-1, 1, 0.5f + t / 2),
        _ => Smooth.Step(0, 1, t),
    };
}
