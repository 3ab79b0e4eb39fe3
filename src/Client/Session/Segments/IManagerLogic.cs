namespace MORV.Client;

/// <param name="resetting">It didn't come to its end: the authority was reset, and has forgotten all segments.</param>
public delegate void SegmentsUpdated(bool segmentsChanged, bool resetting);

/// <summary>The authority that decides which segments the player is in.</summary>
public interface IManagerLogic
{
    IReadOnlyList<string> Segments { get; }

    bool IsUpdating { get; }

    void Initialize();

    /// <summary>Forgets every segment, and ends what is under way.</summary>
    void Reset();

    /// <param name="callback">Gets the segment, and whether it was added.</param>
    void AddSegment(string segment, Action<string, bool>? callback);

    /// <param name="callback">Gets the segment, and whether it was removed.</param>
    void RemoveSegment(string segment, Action<string, bool>? callback);

    void ClearSegments(Action? callback);

    /// <summary>Who asks while an update is running shares its result.</summary>
    void Update(SegmentsUpdated? callback);
}
