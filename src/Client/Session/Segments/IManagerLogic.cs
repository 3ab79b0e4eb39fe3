namespace MORV.Client;

/// <param name="resetting">Whether the update was interrupted by a reset, after which no segments are left.</param>
public delegate void SegmentsUpdated(bool segmentsChanged, bool resetting);

/// <summary>The authority that decides which segments the player is in.</summary>
public interface IManagerLogic
{
    IReadOnlyList<string> Segments { get; }

    bool IsUpdating { get; }

    void Initialize();

    /// <summary>Forgets all segments, and cancels whatever is running.</summary>
    void Reset();

    /// <param name="callback">Receives the segment, and whether it was added.</param>
    void AddSegment(string segment, Action<string, bool>? callback);

    /// <param name="callback">Receives the segment, and whether it was removed.</param>
    void RemoveSegment(string segment, Action<string, bool>? callback);

    void ClearSegments(Action? callback);

    /// <summary>Starts an update. Calls during a running one share its result.</summary>
    void Update(SegmentsUpdated? callback);
}
