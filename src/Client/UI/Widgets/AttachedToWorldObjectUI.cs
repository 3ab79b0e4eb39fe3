namespace MORV.Client;

/// <summary>A widget that stays over a point in the 3D world while the camera moves.</summary>
public abstract class AttachedToWorldObjectUI : Component, IHitFilter
{
    /// <summary>The height of the gold and gem counters at the upper edge.</summary>
    private const float COUNTERS = 68;

    /// <summary>The attachment node over which the widget is placed. If there is none of that name, the visual's own position is used.</summary>
    [FromLayout] protected readonly string m_nodeName = "";

    /// <summary>Whether the widget is placed only once, and doesn't follow.</summary>
    [FromLayout] private readonly bool m_stationary;

    [FromLayout] private readonly Vector2 m_anchorPositionOffset;

    /// <summary>The part to move, if it isn't the whole widget.</summary>
    [FromLayout] protected readonly Box? m_attached;

    /// <summary>Whether the widget follows its point. If false, it stays where the layout puts it.</summary>
    [FromLayout] private readonly bool m_attachmentEnabled = true;

    private Box? m_canvasRectTransform;
    private SceneObject? m_visualRoot;
    private Vector3 m_targetNodeOffset;

    public BaseCamera? Camera { get; private set; }

    /// <summary>Whether the widget catches clicks. Otherwise they reach the figure beneath it.</summary>
    protected virtual bool TakesClicks => false;

    public bool IsHit(Vector2 screenPoint, Camera camera) => TakesClicks;

    /// <summary>Attaches the widget. It then follows the visual as a whole, but not the movements of the node within it.</summary>
    public virtual void Init(AppearanceVisual visual, Vector3 anchorOffset, BaseCamera? camera)
    {
        var node = visual.GetNodeNamed(m_nodeName) ?? visual.Owner;
        AttachTo(visual.Owner, node.Position - visual.Owner.Position + anchorOffset, camera);
    }

    public void UpdatePosition()
    {
        if (m_attachmentEnabled && Camera.Alive() && m_visualRoot.Alive() && m_canvasRectTransform is not null)
            (m_attached ?? Owner.Box!).AnchoredPosition = CanvasPointOf(m_visualRoot.Position + m_targetNodeOffset);
    }

    /// <summary>Takes a widget from its pool and places it on the canvas directly above the 3D world. The caller must activate it.</summary>
    protected static T? Open<T>(int layoutTID, SceneObject node, BaseCamera? camera, Vector3 offset = default) where T : AttachedToWorldObjectUI
    {
        var widget = GameObjectPool.GetFromPool<T>(layoutTID, UICanvas.GetUICanvas("World")!.Owner);
        widget?.AttachTo(node, offset, camera);
        return widget;
    }

    /// <summary>Keeps the widget below the gold and gem counters if its point is too high in the window.</summary>
    protected void KeepUnderCounters()
    {
        var tag = m_attached ?? Owner.Box!;
        var highest = Owner.Box!.Area.Height / 2 - COUNTERS - tag.Area.Height * (1 - tag.Pivot.Y);
        tag.AnchoredPosition = new(tag.AnchoredPosition.X, Math.Min(tag.AnchoredPosition.Y, highest));
    }

    protected Vector2 CanvasPointOf(Vector3 world) => Camera!.WorldToCanvas(world, m_canvasRectTransform) + m_anchorPositionOffset;

    protected virtual void OnFrame()
    {
        if (!m_stationary)
            UpdatePosition();
    }

    protected sealed override void OnLateUpdate() => OnFrame();

    private void AttachTo(SceneObject root, Vector3 offset, BaseCamera? camera)
    {
        m_visualRoot = root;
        m_targetNodeOffset = offset;
        Camera = camera;
        m_canvasRectTransform = Owner.GetAbove<UICanvas>()?.CanvasRect;
        UpdatePosition();
    }
}
