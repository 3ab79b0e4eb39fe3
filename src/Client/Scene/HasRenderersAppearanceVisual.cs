namespace MORV.Client;

/// <summary>A visual whose layout can list its renderers. Otherwise these are all models beneath it, including those attached later.</summary>
public abstract class HasRenderersAppearanceVisual : AppearanceVisual
{
    [FromLayout] private readonly List<Renderer> m_renderers = [];

    public override IReadOnlyList<Renderer> Renderers => m_renderers.Count > 0 ? m_renderers : Owner.All<Model>(inactiveToo: true);
}
