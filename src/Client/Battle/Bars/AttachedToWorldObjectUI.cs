namespace MORV.Client;

/// <summary>A widget that hangs over a point of the table. Clicks go through it, to the figure beneath.</summary>
public abstract class AttachedToWorldObjectUI : Component, IHitFilter
{
    private UICanvas? m_canvas;
    private SceneObject? m_node;

    public bool IsHit(Vector2 screenPoint, Camera camera) => false;

    protected static T? Open<T>(int layoutTID, SceneObject node) where T : AttachedToWorldObjectUI
    {
        var canvas = UICanvas.GetUICanvas("World")!;
        if (GameObjectPool.GetFromPool<T>(layoutTID, canvas.Owner) is not { } widget)
            return null;
        (widget.m_canvas, widget.m_node) = (canvas, node);
        widget.Follow();
        return widget;
    }

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (m_node is not null)
            Owner.Box!.AnchoredPosition = m_canvas!.WorldToCanvas(m_node.Position);
    }
}
