/// <summary>Marks a number that is a point in time, in Unix seconds.</summary>
public sealed class DateTimeAttribute(DateTimeAttribute.CalendarType calendar = default) : FieldMarkerAttribute, IFieldCheck
{
    public enum CalendarType { Full, OmitDate, OmitTime }

    public CalendarType Calendar => calendar;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (value is not DateTime && Convert.ToDouble(value) > (DateTime.MaxValue - DateTime.UnixEpoch).TotalSeconds)
            report.Error(owner, field, $"{value} is too large for a date; write seconds, not milliseconds");
    }
}
