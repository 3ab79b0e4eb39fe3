namespace MORV.Shared;

/// <summary>The things to display with an event.</summary>
public sealed class DisplayInfoEventData(IEnumerable<DisplayInfo>? displayInfos = null) : EventData
{
    public List<DisplayInfo> DisplayInfos { get; } = [.. displayInfos ?? []];

    public override EventData Clone() => new DisplayInfoEventData(DisplayInfos);
}
