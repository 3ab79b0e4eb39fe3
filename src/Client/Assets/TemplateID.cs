/// <summary>Marks a copy with the id of the layout that it was made from.</summary>
public sealed class TemplateID : Component, ITemplate
{
    [FromLayout] public int TID { get; set; }

    public string name => Owner.Name;

    public void Clear() => TID = tid.NULL;

    public void Generate() => TID = tid.GenerateTemplateID();

    public override string ToString() => tid.ToString(TID);
}
