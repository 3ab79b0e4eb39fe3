namespace MORV.Client;

/// <summary>Shows the scroll of a portal.</summary>
public sealed class SummoningScrollRenderPanel : RenderPanel
{
    private SummoningScrollRenderUI? m_parentUI;
    private SummoningTemplate? m_template;

    public void Initialize(SummoningScrollRenderUI parentUI, SummoningTemplate portal)
    {
        m_parentUI = parentUI;
        m_template = portal;
        if (m_template.Appearance is SummoningAppearance looks)
            Initialize(looks.m_offscreenRendererTID, looks.VisualTID, interactable: false);
    }

    protected override void CreateOffscreenRenderer()
    {
        base.CreateOffscreenRenderer();
        if (m_parentUI is not null)
            (m_offscreenRenderer as SummoningScrollOffscreenRenderer)?.Initialize(m_parentUI);
    }
}
