/// <summary>Marks a number with a minimum and a maximum, both inclusive.</summary>
public sealed class ClampedRangeAttribute(float min, float max) : FieldMarkerAttribute, IFieldCheck
{
    public float Min { get; set; } = min;

    public float Max { get; set; } = max;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (Convert.ToSingle(value) is var number && (number < Min || number > Max))
            report.Error(owner, field, $"must be from {Min} to {Max}, not {number}");
    }
}
