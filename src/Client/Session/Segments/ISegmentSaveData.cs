namespace MORV.Client;

/// <summary>Stores the segments if the device decides them itself. The game needs no such storage, because its service decides them.</summary>
public interface ISegmentSaveData
{
    void GetActiveSegments(List<string> into);

    /// <summary>Remembers that the player was considered for the segment, but stayed out.</summary>
    void MarkSegmentEvaluated(string segment);

    bool IsSegmentEvaluated(string segment);

    void AddActiveSegment(string segment);

    void RemoveActiveSegment(string segment);

    void Save();
}
