namespace MORV.Shared;

/// <summary>Settings that data sheets can change for a segment of players, and that don't belong to any other template.</summary>
[CreateETLObjectType("segmentationsettings")]
public sealed class SegmentationSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/segmentation");

    public bool m_enablePvP = true;
}
