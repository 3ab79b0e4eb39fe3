namespace MORV.Shared;

/// <summary>What data sheets switch for a segment of players, where no other template has the value.</summary>
[CreateETLObjectType("segmentationsettings")]
public sealed class SegmentationSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/segmentation");

    public bool m_enablePvP = true;
}
