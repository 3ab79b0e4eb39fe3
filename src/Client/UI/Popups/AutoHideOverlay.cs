namespace MORV.Client;

/// <summary>Sits on objects that cover the whole window, and tells each <see cref="AutoHideUnderModal"/> how high the topmost of them lies.</summary>
public sealed class AutoHideOverlay : Component
{
    public const float STARTING_DEPTH_VALUE = 10000;
    private const float LEVEL_WEIGHT = 0.01f, ORDERS_PER_LAYER = 10;

    /// <summary>The covers, starting with the topmost.</summary>
    private static readonly List<SceneObject> sm_overlays = [];

    private int m_nLastSiblingID;

    static AutoHideOverlay() => AppStatics.OnReset(() =>
    {
        sm_overlays.Clear();
        OnOverlayChanged = null;
    });

    /// <summary>Raised with the new <see cref="HighestOverlay"/>.</summary>
    public static event Action<float>? OnOverlayChanged;

    /// <summary>The drawing order of the topmost cover, or 0 if there is none.</summary>
    public static float HighestOverlay => CalculateHierarchyOrder(sm_overlays.FirstOrDefault());

    /// <summary>Returns the position of an object in the drawing order. Larger values are drawn later, and therefore on top.</summary>
    public static float CalculateHierarchyOrder(SceneObject? it) => it.Alive() ? OrderAndWeight(it).Order : 0;

    public static void AddOverlay(SceneObject? overlay)
    {
        if (!overlay.Alive() || sm_overlays.Contains(overlay))
            return;

        var order = CalculateHierarchyOrder(overlay);
        var lower = sm_overlays.FindIndex(other => CalculateHierarchyOrder(other) < order);
        sm_overlays.Insert(lower < 0 ? sm_overlays.Count : lower, overlay);
        if (sm_overlays[0] == overlay)
            OnOverlayChanged?.Invoke(order);
    }

    public static void RemoveOverlay(SceneObject overlay)
    {
        var wasTopmost = sm_overlays.FirstOrDefault() == overlay;
        sm_overlays.Remove(overlay);
        if (wasTopmost)
            OnOverlayChanged?.Invoke(HighestOverlay);
    }

    protected override void OnActivated()
    {
        m_nLastSiblingID = GetLastSiblingID();
        AddOverlay(Owner);
    }

    protected override void OnDeactivated() => RemoveOverlay(Owner);

    protected override void OnUpdate()
    {
        if (GetLastSiblingID() != m_nLastSiblingID)
            Follow();
    }

    protected override void OnParentChanged() => Follow();

    private static (float Order, float Weight) OrderAndWeight(SceneObject it)
    {
        if (it.Parent is null)
        {
            var root = it.Get<Canvas>() is { } canvas ? canvas.Order + ORDERS_PER_LAYER * canvas.SortingLayer : it.SiblingIndex + 1;
            return (root * STARTING_DEPTH_VALUE, STARTING_DEPTH_VALUE);
        }

        var (order, weight) = OrderAndWeight(it.Parent);
        weight *= LEVEL_WEIGHT;
        return (order + weight * (it.SiblingIndex + 1), weight);
    }

    private void Follow()
    {
        OnDeactivated();
        OnActivated();
    }

    /// <summary>Identifies the object directly beneath this one, to detect changes of the order.</summary>
    private int GetLastSiblingID() => (Owner.Parent, Owner.SiblingIndex) switch
    {
        (null, var index) => index,
        (var parent, 0) => parent.InstanceId,
        var (parent, index) => parent.Children[index - 1].InstanceId,
    };
}
