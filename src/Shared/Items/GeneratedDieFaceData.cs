namespace MORV.Shared;

/// <summary>The faces that a die has so far, while a range of them is being drawn.</summary>
public sealed class GeneratedDieFaceData(List<int> faceList, IReadOnlyList<DieFaceEntry> faceTypeList, int startIndex, int endIndex)
    : EventData
{
    /// <summary>How often the range shows the face of that label. A label that the die lacks counts as used up.</summary>
    public int GetFaceTypeCount(int faceLabelTID) =>
        faceTypeList.FirstOrDefault(entry => entry.m_faceLabelTID == faceLabelTID) is { m_faceTypeTID: not 0 } face
            ? face.CountInstances(faceList, startIndex, endIndex)
            : int.MaxValue;
}
