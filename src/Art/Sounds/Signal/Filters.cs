namespace MORV.Art.Sounds;

// PERF: structs, so that a loop over millions of samples keeps their values in registers.

/// <summary>A band filter whose frequency may change while it runs, without clicks.</summary>
internal struct StateVariableFilter
{
    private double m_g, m_k, m_a, m_first, m_second;

    public StateVariableFilter(double hertz, double width = 1.414) => Move(hertz, width);

    public double Low { get; private set; }
    public double Band { get; private set; }
    public double High { get; private set; }

    /// <param name="width">1.414 for a flat response; with smaller values the filter rings.</param>
    public void Move(double hertz, double width = 1.414)
    {
        m_g = Math.Tan(Math.PI * Math.Clamp(hertz, 10, 0.45 * Clip.Rate) / Clip.Rate);
        m_k = width;
        m_a = 1 / (1 + m_g * (m_g + m_k));
    }

    public void Feed(double sample)
    {
        var high = (sample - (m_g + m_k) * m_first - m_second) * m_a;
        var band = m_g * high + m_first;
        var low = m_g * band + m_second;
        m_first = m_g * high + band;
        m_second = m_g * band + low;
        Low = low;
        Band = band * m_k;
        High = high;
    }
}

/// <summary>The gentlest low-pass.</summary>
internal struct LowPassFilter(double hertz)
{
    private readonly double m_keep = Math.Exp(-2 * Math.PI * hertz / Clip.Rate);
    private double m_value;

    public double Feed(double sample) => m_value = sample + m_keep * (m_value - sample);
}

/// <summary>Removes what no loudspeaker can play: a constant offset, and rumble.</summary>
internal struct HighPassFilter(double hertz)
{
    private StateVariableFilter m_filter = new(hertz);

    public float Feed(double sample)
    {
        m_filter.Feed(sample);
        return (float)m_filter.High;
    }
}
