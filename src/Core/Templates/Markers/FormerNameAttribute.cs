/// <summary>Content that was written before the field was renamed is still read into it.</summary>
public sealed class FormerNameAttribute(string name) : FieldMarkerAttribute
{
    public string Name => name;
}
