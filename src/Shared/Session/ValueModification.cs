namespace MORV.Shared;

/// <summary>Determines how a stat's value is rounded and clamped.</summary>
public sealed class ValueModification(ValueModificationOptions calculationOptions, float clampMin = 0, float clampMax = 1)
{
    private readonly ValueModificationOptions m_calculationOptions = calculationOptions;
    private readonly float m_clampMin = clampMin;
    private readonly float m_clampMax = clampMax;

    public ValueModification() : this(ValueModificationOptions.None) { }

    public ValueModificationOptions CalculationOptions => m_calculationOptions;
    public float ClampMin => m_clampMin;
    public float ClampMax => m_clampMax;

    public static float ModifyValue(ValueModification? modification, float startingValue)
    {
        if (modification is null)
            return startingValue;

        double value = startingValue;
        var options = modification.m_calculationOptions;
        if ((options & ValueModificationOptions.Floor) != 0)
            value = Math.Floor(value);
        if ((options & ValueModificationOptions.Ceil) != 0)
            value = Math.Ceiling(value);
        if ((options & ValueModificationOptions.Round) != 0)
            value = Math.Round(value, MidpointRounding.ToEven);
        if ((options & ValueModificationOptions.Clamp) != 0)
            value = value < modification.m_clampMin ? modification.m_clampMin : Math.Min(value, modification.m_clampMax);
        return (float)value;
    }
}

[Flags]
public enum ValueModificationOptions { None = 0, Clamp = 1, Floor = 2, Ceil = 4, Round = 16 }
