namespace MORV.Client;

/// <summary>Gives the renderer on its object another sorting layer and order. What is left empty or 0 stays.</summary>
public sealed class SortingLayerAdjuster : Component
{
    private readonly string m_sortingLayer = "";
    private readonly int m_sortingOrder;

    protected override void OnStarted()
    {
        var renderer = Owner.Get<Renderer>();
        if (m_sortingLayer.Length > 0)
            renderer?.SortingLayer = m_sortingLayer;
        if (m_sortingOrder != 0)
            renderer?.SortingOrder = m_sortingOrder;
    }
}
