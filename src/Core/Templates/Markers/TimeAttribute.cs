/// <summary>A number that is a duration, shown in the units between two bounds.</summary>
/// <param name="inSeconds">False: the field holds milliseconds.</param>
public sealed class TimeAttribute(bool inSeconds = true, TimeUnits displayBoundA = TimeUnits.Days, TimeUnits displayBoundB = TimeUnits.Milliseconds)
    : FieldMarkerAttribute, IFieldCheck
{
    public TimeAttribute(TimeUnits onlyDisplayUnit) : this(true, onlyDisplayUnit, onlyDisplayUnit) { }

    public TimeAttribute(TimeUnits displayBoundA, TimeUnits displayBoundB) : this(true, displayBoundA, displayBoundB) { }

    public bool InSeconds => inSeconds;

    public TimeUnits MinDisplayUnit => displayBoundA < displayBoundB ? displayBoundA : displayBoundB;

    public TimeUnits MaxDisplayUnit => displayBoundA < displayBoundB ? displayBoundB : displayBoundA;

    public bool CanDisplay(TimeUnits timeUnits) => MinDisplayUnit <= timeUnits && timeUnits <= MaxDisplayUnit;

    /// <summary>Only the smallest unit that is shown keeps a fraction.</summary>
    public double GetDisplayValue(double value, TimeUnits units) => units == MinDisplayUnit ? value : Math.Truncate(value);

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (Convert.ToDouble(value) < 0)
            report.Error(owner, field, $"a duration can't be {value}");
    }
}

public enum TimeUnits { Milliseconds, Seconds, Minutes, Hours, Days }
