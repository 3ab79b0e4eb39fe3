/// <summary>A number that is a moment, in Unix seconds.</summary>
public sealed class DateTimeAttribute(DateTimeAttribute.CalendarType calendar = default) : FieldMarkerAttribute, IFieldCheck
{
    public enum CalendarType { Full, OmitDate, OmitTime }

    public CalendarType Calendar => calendar;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (value is not DateTime && Convert.ToDouble(value) > (DateTime.MaxValue - DateTime.UnixEpoch).TotalSeconds)
            report.Error(owner, field, $"{value} lies beyond the calendar: write seconds, not milliseconds");
    }
}
