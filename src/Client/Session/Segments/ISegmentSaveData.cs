namespace MORV.Client;

/// <summary>Where a device that decides the segments itself can remember them. The game has the service decide, and needs none.</summary>
public interface ISegmentSaveData
{
    void GetActiveSegments(List<string> into);

    /// <summary>The player was weighed for it and stayed out.</summary>
    void MarkSegmentEvaluated(string segment);

    bool IsSegmentEvaluated(string segment);

    void AddActiveSegment(string segment);

    void RemoveActiveSegment(string segment);

    void Save();
}
