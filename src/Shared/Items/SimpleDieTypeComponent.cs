namespace MORV.Shared;

/// <summary>A die whose faces never change, such as a board die.</summary>
[DataSheetObject(AllFields = true)]
public sealed class SimpleDieTypeComponent : DieTypeComponent
{
    [TemplateIDField(typeof(DieFaceDescriptor))] private readonly List<int> m_faces = [];

    public IReadOnlyList<int> Faces => m_faces;

    public override int GetInventoryLimit() => 0;

    public override int GetNumFaces(ItemInstance item) => m_faces.Count;

    public override int GetMaxNumFaces(ItemInstance item) => m_faces.Count;

    public override int LookupFaceType(ItemInstance item, int faceIndex) => m_faces[faceIndex];

    public override int LookupFaceIndex(ItemInstance item, int faceType) => m_faces.IndexOf(faceType);
}
