namespace MORV.Client;

/// <summary>Brings an item of a list into view. If the list, its content or the item is missing, nothing happens.</summary>
public static class ScrollView_Extension
{
    /// <summary>Returns the point of a box that should be aligned, given its corners (lower left, upper left, upper right, lower right).</summary>
    public delegate Vector3 PositionCalculator(ReadOnlySpan<Vector3> corners);

    public static void CenterToItem(this ScrollView? scrollView, Box? item) => scrollView.ScrollToItem(item, GetCenterFromCorners);

    /// <summary>Centres a row as far as possible while the first visible row isn't cut off.</summary>
    public static void CenterToRow(this ScrollView? scrollView, Box? row)
    {
        scrollView.CenterToItem(row);
        if (scrollView is null || row?.Owner.Parent is not { } list)
            return;
        Ui.LayoutNow();
        scrollView.TopAlignItem(list.Children.Select(other => other.Box).FirstOrDefault(IsCutAtTop));

        // Near the end of the list, this may have moved the row out of view or into the bottom padding.
        Ui.LayoutNow();
        if (-Distance(scrollView.Viewport, row, corners => corners[0]).Y < (list.Get<LayoutGroup>()?.Padding.Bottom ?? 0))
            scrollView.CenterToItem(row);

        bool IsCutAtTop(Box? other) => other is { Owner.IsActive: true }
            && Distance(scrollView.Viewport, other, GetTopFromCorners).Y is < -1 and var above && above + other.Area.Height > 1;
    }

    public static void TopAlignItem(this ScrollView? scrollView, Box? item) => scrollView.ScrollToItem(item, GetTopFromCorners);

    /// <summary>Scrolls at once, so that the chosen point of the item meets the same point of the viewport.</summary>
    public static void ScrollToItem(this ScrollView? scrollView, Box? item, PositionCalculator positionCalculator)
    {
        if (scrollView?.Content is not null && item is not null)
            scrollView.Position = CalcItemPosition(scrollView, scrollView.Viewport, item, positionCalculator);
    }

    /// <summary>Scrolls smoothly until the item is centred.</summary>
    /// <param name="movementCurve">The easing. If null, the movement eases in and out.</param>
    /// <param name="onComplete">Called one frame after the end of the movement.</param>
    public static void ScrollToItem(this ScrollView? scrollView, Box? item, float time, Curve? movementCurve = null, Action? onComplete = null)
    {
        if (scrollView?.Content is null || item is null)
            return;

        var target = CalcItemPosition(scrollView, scrollView.Viewport, item, GetCenterFromCorners);
        scrollView.StartRoutine(Glide(scrollView, scrollView.Position, target, time, movementCurve, onComplete));
    }

    /// <summary>Scrolls only as far as needed to show the whole item with the padding of its list.</summary>
    [PublicAPI]
    public static void MoveToItem(this ScrollView? scrollView, Box? item)
    {
        if (scrollView?.Content is null || item is null)
            return;

        Ui.LayoutNow();
        var view = scrollView.Viewport;
        var padding = item.Owner.Parent?.Get<LayoutGroup>()?.Padding ?? default;
        var lower = (Distance(view, item, corners => corners[0]) + new Vector2(padding.Left, padding.Top)) * AxesOf(scrollView);
        var upper = (Distance(view, item, GetTopFromCorners) - new Vector2(padding.Right, padding.Bottom)) * AxesOf(scrollView);
        if (lower.X > 0 || lower.Y > 0 || upper.X < 0 || upper.Y < 0)
            scrollView.Position = CalcNormalizedPosition(scrollView, view, lower.LengthSquared() < upper.LengthSquared() ? lower : upper);
    }

    public static Vector2 CalcItemPosition(ScrollView scrollView, Box view, Box item, PositionCalculator positionCalculator)
    {
        Ui.LayoutNow();
        return CalcNormalizedPosition(scrollView, view, Distance(view, item, positionCalculator) * AxesOf(scrollView));
    }

    /// <summary>Returns the scroll position after the content has moved by this distance.</summary>
    public static Vector2 CalcNormalizedPosition(ScrollView scrollView, Box view, Vector2 distance)
    {
        var position = scrollView.Position;
        var content = scrollView.Content!.Area;
        var hidden = new Vector2(content.Width - view.Area.Width, content.Height - view.Area.Height);
        for (var axis = 0; axis < 2; axis++)
            position[axis] -= hidden[axis] == 0 ? 0 : distance[axis] / hidden[axis];
        return scrollView.Movement == ScrollMovement.Unrestricted ? position : Vector2.Clamp(position, Vector2.Zero, Vector2.One);
    }

    public static Vector3 GetCenterFromCorners(ReadOnlySpan<Vector3> corners) => (corners[0] + corners[2]) / 2;

    public static Vector3 GetTopFromCorners(ReadOnlySpan<Vector3> corners) => corners[2];

    private static Vector2 AxesOf(ScrollView scrollView) => new(scrollView.Horizontal ? 1 : 0, scrollView.Vertical ? 1 : 0);

    /// <summary>Returns the distance from the item's point to that of the viewport, in the viewport's units.</summary>
    private static Vector2 Distance(Box view, Box item, PositionCalculator pointOf)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        item.WorldCorners(corners);
        var from = view.Owner.ToLocal(pointOf(corners));
        view.WorldCorners(corners);
        return (view.Owner.ToLocal(pointOf(corners)) - from).AsVector2();
    }

    private static IEnumerator Glide(ScrollView scrollView, Vector2 start, Vector2 target, float time, Curve? curve, Action? onComplete)
    {
        for (var elapsed = 0f; elapsed < time;)
        {
            yield return null;
            elapsed += Clock.Delta;
            var part = curve is { KeyCount: > 0 } ? curve.At(elapsed / time) : Smooth.Step(0, 1, elapsed / time);
            scrollView.Position = start + part * (target - start);
        }
        scrollView.Position = target;
        yield return null;
        onComplete?.Invoke();
    }
}
