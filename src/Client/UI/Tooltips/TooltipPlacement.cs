namespace MORV.Client;

/// <summary>Keeps tooltips beside what they explain, and inside the window.</summary>
internal static class TooltipPlacement
{
    public const float GAP = 10;

    /// <summary>The sheet that is drawn over all screens and clips nothing.</summary>
    public const string LAYER_TAG = "Travel";

    /// <summary>On that side of the target; on the opposite one where there is no room.</summary>
    /// <param name="side">-1, 0 or 1 on each axis.</param>
    public static void StandBeside(Box tooltip, SceneObject target, Vector2 side)
    {
        if (tooltip.Owner.GetAbove<UICanvas>() is not { } sheet)
            return;

        var targetSize = target.Box is { } box ? SizeOf(box) * target.WorldScale.Y / tooltip.Owner.WorldScale.Y : Vector2.Zero;
        var (point, room) = (sheet.PointOf(target), RoomFor(tooltip, sheet));
        var way = side * ((targetSize + SizeOf(tooltip)) / 2 + new Vector2(GAP));
        for (var axis = 0; axis < 2; axis++)
            point[axis] += Math.Abs(point[axis] + way[axis]) <= room[axis] ? way[axis] : -way[axis];
        tooltip.AnchoredPosition += Vector2.Clamp(point, -room, room) - sheet.PointOf(tooltip.Owner);
    }

    /// <summary>How far it would have to move to be seen whole.</summary>
    public static Vector2 GetOffsetIntoWindow(Box tooltip)
    {
        if (tooltip.Owner.GetAbove<UICanvas>() is not { } sheet)
            return Vector2.Zero;

        var (middle, room) = (sheet.PointOf(tooltip.Owner), RoomFor(tooltip, sheet));
        return Vector2.Clamp(middle, -room, room) - middle;
    }

    /// <summary>How far its middle may be from that of the window.</summary>
    private static Vector2 RoomFor(Box tooltip, UICanvas sheet) =>
        Vector2.Max(Vector2.Zero, (SizeOf(sheet.CanvasRect) - SizeOf(tooltip)) / 2 - new Vector2(GAP));

    private static Vector2 SizeOf(Box box) => new(box.Area.Width, box.Area.Height);
}
