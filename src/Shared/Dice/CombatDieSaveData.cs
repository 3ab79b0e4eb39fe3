namespace MORV.Shared;

/// <summary>What makes one combat die unlike all others: the strength and the faces drawn for it.</summary>
public sealed class CombatDieSaveData
{
    public int m_startingStrength;
    public List<int> m_faces = [];

    public IReadOnlyList<int> Faces => m_faces;

    public override string ToString() => $"Starting Die Strength={m_startingStrength} Faces: [{string.Join(", ", m_faces)}]";
}
