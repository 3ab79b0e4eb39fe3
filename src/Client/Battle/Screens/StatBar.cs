namespace MORV.Client;

/// <summary>Controls a meter in the battle's summary, which fills later. The best value of a side gets a crown.</summary>
public sealed class StatBar : Component
{
    [FromLayout] private readonly SceneObject m_bestAnchor = null!;

    private long m_value, m_most;

    public bool IsFilling => Meter.IsAnimating;

    private LongMeter Meter => Owner.Get<LongMeter>()!;

    /// <summary>Sets the values. The meter is still empty.</summary>
    public void Initialize(long value, long most)
    {
        m_value = value;
        m_most = most;
        Show(0);
    }

    public void Fill()
    {
        // The meter has lost its values while it was hidden.
        Show(0);
        Meter.Increment(m_value);
    }

    public void Finish() => Show(m_value);

    protected override void OnCreated() => Meter.OnFull += () => m_bestAnchor.IsActive = true;

    private void Show(long value)
    {
        Meter.Abort();
        Meter.SetMeter(value, m_most);
        m_bestAnchor.IsActive = m_most > 0 && value == m_most;
    }
}
