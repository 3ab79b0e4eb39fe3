namespace MORV.Shared;

/// <summary>The answer to every call about segments.</summary>
public sealed class SegmentResponse
{
    public enum ResponseStatus { Success, Disabled, Error }

    public ResponseStatus Status { get; set; }

    /// <summary>All that the player is in now. Where two set the same value, the later wins.</summary>
    public List<string> ActiveSegments { get; set; } = [];
}
