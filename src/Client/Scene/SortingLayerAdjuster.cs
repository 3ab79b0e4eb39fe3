namespace MORV.Client;

/// <summary>Changes the sorting layer and order of the renderer on its object. Values that are empty or 0 change nothing.</summary>
public sealed class SortingLayerAdjuster : Component
{
    [FromLayout] private readonly string m_sortingLayer = "";
    [FromLayout] private readonly int m_sortingOrder;

    protected override void OnStarted()
    {
        var renderer = Owner.Get<Renderer>();
        if (m_sortingLayer.Length > 0)
            renderer?.SortingLayer = m_sortingLayer;
        if (m_sortingOrder != 0)
            renderer?.SortingOrder = m_sortingOrder;
    }
}
