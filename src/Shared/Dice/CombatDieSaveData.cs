namespace MORV.Shared;

/// <summary>The individual properties of a combat die: its starting strength, and the faces that were drawn for it.</summary>
public sealed class CombatDieSaveData
{
    public int m_startingStrength;
    public List<int> m_faces = [];

    public IReadOnlyList<int> Faces => m_faces;

    public override string ToString() => $"Starting Die Strength={m_startingStrength} Faces: [{string.Join(", ", m_faces)}]";
}
