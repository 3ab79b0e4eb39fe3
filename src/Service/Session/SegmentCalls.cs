namespace MORV.Service;

/// <summary>Tells the player's segments.</summary>
[Api(SEGMENTATION_API, CamelCase = true)]
internal sealed class SegmentCalls(Call call)
{
    public SegmentResponse UpdateSegments() => new() { ActiveSegments = [.. call.Session.Standing.Segments] };
}

/// <summary>Puts the player into segments, and takes them out.</summary>
[Api(SEGMENTATION_API, CamelCase = true, Developer = true)]
internal sealed class SegmentDeveloperCalls(Call call)
{
    public SegmentResponse CsrAddSegment(string segment) => Set(call.Session.Standing.Segments.Union([segment]));

    public SegmentResponse CsrRemoveSegment(string segment) => Set(call.Session.Standing.Segments.Except([segment]));

    public SegmentResponse CsrClearSegments() => Set([]);

    private SegmentResponse Set(IEnumerable<string> segments)
    {
        call.Session.Standing.Segments = [.. segments.Where(segment => segment.Length > 0)];
        return new SegmentCalls(call).UpdateSegments();
    }
}
