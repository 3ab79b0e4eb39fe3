namespace MORV.Client;

/// <summary>Beside a meter of the battle's summary: what it is to show when its turn has come. The best of a side wears a crown.</summary>
public sealed class StatBar : Component
{
    private readonly SceneObject m_bestAnchor = null!;

    private long m_value, m_most;

    public bool IsFilling => Meter.IsAnimating;

    private LongMeter Meter => Owner.Get<LongMeter>()!;

    /// <summary>Still empty.</summary>
    public void Initialize(long value, long most)
    {
        (m_value, m_most) = (value, most);
        Show(0);
    }

    public void Fill()
    {
        // While it was hidden, the meter has forgotten all.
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
