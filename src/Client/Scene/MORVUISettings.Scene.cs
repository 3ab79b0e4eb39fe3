namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_defaultOffscreenRendererTID;

    public int DefaultOffscreenRendererTID => m_defaultOffscreenRendererTID;
}
