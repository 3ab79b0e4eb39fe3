namespace MORV.Client;

/// <summary>A visual that names its renderers; if it names none, all models beneath it, also those attached later.</summary>
public abstract class HasRenderersAppearanceVisual : AppearanceVisual
{
    private readonly List<Renderer> m_renderers = [];

    public override IReadOnlyList<Renderer> Renderers => m_renderers.Count > 0 ? m_renderers : Owner.All<Model>(inactiveToo: true);
}
