namespace MORV.Shared;

/// <summary>Hands what is to be shown along with an event.</summary>
public sealed class DisplayInfoEventData(IEnumerable<DisplayInfo>? displayInfos = null) : EventData
{
    public List<DisplayInfo> DisplayInfos { get; } = [.. displayInfos ?? []];

    public override EventData Clone() => new DisplayInfoEventData(DisplayInfos);
}
