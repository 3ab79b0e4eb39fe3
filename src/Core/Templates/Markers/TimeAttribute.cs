/// <summary>Marks a number that is a duration, and defines the largest and smallest unit in which it is shown.</summary>
/// <param name="inSeconds">Whether the field contains seconds instead of milliseconds.</param>
public sealed class TimeAttribute(bool inSeconds = true, TimeUnits displayBoundA = TimeUnits.Days, TimeUnits displayBoundB = TimeUnits.Milliseconds)
    : FieldMarkerAttribute, IFieldCheck
{
    public TimeAttribute(TimeUnits onlyDisplayUnit) : this(true, onlyDisplayUnit, onlyDisplayUnit) { }

    public TimeAttribute(TimeUnits displayBoundA, TimeUnits displayBoundB) : this(true, displayBoundA, displayBoundB) { }

    public bool InSeconds => inSeconds;

    public TimeUnits MinDisplayUnit => displayBoundA < displayBoundB ? displayBoundA : displayBoundB;

    public TimeUnits MaxDisplayUnit => displayBoundA < displayBoundB ? displayBoundB : displayBoundA;

    [PublicAPI]
    public bool CanDisplay(TimeUnits timeUnits) => MinDisplayUnit <= timeUnits && timeUnits <= MaxDisplayUnit;

    /// <summary>Returns the value to show. Only the smallest unit can have decimals.</summary>
    [PublicAPI]
    public double GetDisplayValue(double value, TimeUnits units) => units == MinDisplayUnit ? value : Math.Truncate(value);

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (Convert.ToDouble(value) < 0)
            report.Error(owner, field, $"a duration can't be negative: {value}");
    }
}

public enum TimeUnits { Milliseconds, Seconds, Minutes, Hours, Days }
