namespace MORV.Client;

/// <summary>Places tooltips beside what they explain, but inside the window.</summary>
internal static class TooltipPlacement
{
    public const float GAP = 10;

    /// <summary>The tag of the layer that is drawn over all screens and doesn't clip anything.</summary>
    public const string LAYER_TAG = "Travel";

    /// <summary>Places a tooltip on one side of its target, or on the opposite side if there is no room.</summary>
    /// <param name="side">The direction from the target, with -1, 0 or 1 on each axis.</param>
    public static void StandBeside(Box tooltip, SceneObject target, Vector2 side)
    {
        if (tooltip.Owner.GetAbove<UICanvas>() is not { } layer)
            return;

        var targetSize = target.Box is { } box ? SizeOf(box) * target.WorldScale.Y / tooltip.Owner.WorldScale.Y : Vector2.Zero;
        var point = layer.PointOf(target);
        var room = RoomFor(tooltip, layer);
        var way = side * ((targetSize + SizeOf(tooltip)) / 2 + new Vector2(GAP));
        for (var axis = 0; axis < 2; axis++)
            point[axis] += Math.Abs(point[axis] + way[axis]) <= room[axis] ? way[axis] : -way[axis];
        tooltip.AnchoredPosition += Vector2.Clamp(point, -room, room) - layer.PointOf(tooltip.Owner);
    }

    /// <summary>Returns how far the tooltip must move to be entirely visible.</summary>
    public static Vector2 GetOffsetIntoWindow(Box tooltip)
    {
        if (tooltip.Owner.GetAbove<UICanvas>() is not { } layer)
            return Vector2.Zero;

        var middle = layer.PointOf(tooltip.Owner);
        var room = RoomFor(tooltip, layer);
        return Vector2.Clamp(middle, -room, room) - middle;
    }

    /// <summary>Returns how far the tooltip's centre may be from that of the window.</summary>
    private static Vector2 RoomFor(Box tooltip, UICanvas layer) =>
        Vector2.Max(Vector2.Zero, (SizeOf(layer.CanvasRect) - SizeOf(tooltip)) / 2 - new Vector2(GAP));

    private static Vector2 SizeOf(Box box) => new(box.Area.Width, box.Area.Height);
}
