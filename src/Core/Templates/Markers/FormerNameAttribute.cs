/// <summary>The field's previous name, so that older content can still be read.</summary>
public sealed class FormerNameAttribute(string name) : FieldMarkerAttribute
{
    public string Name => name;
}
