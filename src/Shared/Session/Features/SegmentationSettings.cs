namespace MORV.Shared;

/// <summary>What differs between segments of players without being a value of another template.</summary>
public sealed class SegmentationSettings : TemplateObject
{
    public bool m_enablePvP = true;
}
