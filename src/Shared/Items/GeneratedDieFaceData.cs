namespace MORV.Shared;

/// <summary>The faces that a die has so far, while a range of its faces is being generated.</summary>
public sealed class GeneratedDieFaceData(List<int> faceList, IReadOnlyList<DieFaceEntry> faceTypeList, int startIndex, int endIndex)
    : EventData
{
    /// <summary>Returns how often the face with a label occurs in the range, or the maximum integer if the die has no such face.</summary>
    public int GetFaceTypeCount(int faceLabelTID) =>
        faceTypeList.FirstOrDefault(entry => entry.m_faceLabelTID == faceLabelTID) is { m_faceTypeTID: not 0 } face
            ? face.CountInstances(faceList, startIndex, endIndex)
            : int.MaxValue;
}
