namespace MORV.Service;

/// <summary>Decides which segments the player is in. Each load begins with it.</summary>
[Api(SEGMENTATION_API, CamelCase = true)]
internal sealed class SegmentCalls(Call call)
{
    /// <summary>A value that is as good as random, but the same at every login. The profile ids themselves only count up.</summary>
    private string PlayerHash => Secrets.Hash($"{call.Account.Number} {call.Account.Created}");

    public SegmentResponse UpdateSegments()
    {
        var definitions = call.Transaction.Catalogue.Loader.Require<SegmentDefinitions>(SegmentDefinitions.DEFAULT_TID);
        var now = TimedSegment.DateTimeToSeconds(call.UtcNow);
        var isNew = !call.Transaction.IsSetUp(call.Account);
        var segments = call.Session.Identity.Segments.ToList();
        foreach (var segment in definitions.TimedSegments.OfType<TimedSegment>())
        {
            if (segment.EndDate <= now)
                segments.Remove(segment.Name);
            else if (!segments.Contains(segment.Name) && segment.CanBeEnteredAt(now) && segment.LetsIn(PlayerHash, isNew))
                segments.Add(segment.Name);
        }
        return Set(call, segments);
    }

    internal static SegmentResponse Set(Call call, List<string> segments)
    {
        call.Session.Identity.Segments = segments;
        return new() { ActiveSegments = segments };
    }
}

/// <summary>Lets a developer add the player to segments, and remove them.</summary>
[Api(SEGMENTATION_API, CamelCase = true, Developer = true)]
internal sealed class SegmentDeveloperCalls(Call call)
{
    public SegmentResponse CsrAddSegment(string segment) => Set(call.Session.Identity.Segments.Union([segment]));

    public SegmentResponse CsrRemoveSegment(string segment) => Set(call.Session.Identity.Segments.Except([segment]));

    public SegmentResponse CsrClearSegments() => Set([]);

    private SegmentResponse Set(IEnumerable<string> segments) => SegmentCalls.Set(call, [.. segments.Where(segment => segment.Length > 0)]);
}
