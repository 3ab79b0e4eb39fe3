using System.Globalization;

namespace MORV.Client;

/// <summary>A whole number. The bounds only apply to the slider: any number may be typed.</summary>
public sealed class CSRParameterIntRange(int min, int max) : CSRParameter, ICSRParameterNonSmoothSlider
{
    private readonly int m_min = min, m_max = max;

    public int Count => (int)Math.Min((long)m_max - m_min + 1, int.MaxValue);

    public override bool Accepts(Type type) => type == typeof(int);

    public override CSRParameterValue RandomValue() => new((int)VisualRandom.Shared.NextInt64(m_min, m_max + 1L));

    public bool TryGetIndexOfValue(object? value, out int index)
    {
        var isNumber = int.TryParse(CSRParameterValue.TextOf(value), CultureInfo.InvariantCulture, out var number);
        index = isNumber ? number - m_min : 0;
        return isNumber;
    }

    public CSRParameterValue ValueAtIndex(int index) => new(m_min + index);
}

/// <summary>A number. The bounds only apply to the slider: any number may be typed.</summary>
public sealed class CSRParameterFloatRange(float min, float max) : CSRParameter, ICSRParameterSmoothSlider
{
    private readonly float m_min = min, m_max = max;

    public override bool Accepts(Type type) => type == typeof(float);

    public override CSRParameterValue RandomValue() => ValueAtPercentage(VisualRandom.Shared.NextSingle());

    public bool TryGetPercentageOfValue(object? value, out float fraction)
    {
        var isNumber = float.TryParse(CSRParameterValue.TextOf(value), CultureInfo.InvariantCulture, out var number) && m_max > m_min;
        fraction = isNumber ? (number - m_min) / (m_max - m_min) : 0;
        return isNumber;
    }

    public CSRParameterValue ValueAtPercentage(float fraction) => new(m_min + (m_max - m_min) * Math.Clamp(fraction, 0, 1));
}
