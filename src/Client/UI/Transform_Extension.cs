namespace MORV.Client;

/// <summary>How a widget is aligned with a target.</summary>
public enum AttachMode
{
    /// <summary>At the target's pivot.</summary>
    POSITION,

    /// <summary>At the centre of the target's visible bounds.</summary>
    BOUNDS_CENTER,

    /// <summary>Stretched over the target's visible bounds.</summary>
    BOUNDS_FILL,

    /// <summary>Stretched over the target's visible bounds, extended so that its pivot is in the centre.</summary>
    BOUNDS_SYMMETRIC,

    AS_CHILD,
}

/// <summary>Places objects. If one of them is missing, nothing happens.</summary>
public static class Transform_Extension
{
    /// <summary>Places the box on its anchors, without rotation or scale.</summary>
    /// <param name="resetAnchor">Whether to stretch it over its parent as well.</param>
    public static void FullReset(this Box? box, bool resetAnchor = false)
    {
        box?.Owner.ResetPlacement();
        box?.AnchoredPosition = Vector2.Zero;
        if (resetAnchor)
            box?.Fill();
    }

    /// <summary>Changes the parent, but keeps the object's position and width. The scale becomes the same on all axes.</summary>
    [PublicAPI]
    public static void SetParentWorldPositionStays(this SceneObject? it, SceneObject? newParent)
    {
        if (!it.Alive())
            return;

        var scale = it.WorldScale.X / (newParent.OrNone()?.WorldScale.X ?? 1);
        it.SetParent(newParent, keepWorld: true);
        it.LocalScale = new(scale);
    }

    /// <summary>Moves a widget to where another widget, or an object of the 3D world, appears on the screen.</summary>
    public static void AttachToTarget(this SceneObject? it, SceneObject? target, AttachMode mode)
    {
        if (!it.Alive() || !target.Alive())
            return;

        if (mode == AttachMode.AS_CHILD)
            it.SetParent(target);
        else if (Canvas.Above(it) is not { Owner.Box: { } canvas })
            it.Position = target.Position;
        else if ((Canvas.Above(target)?.Camera ?? Camera.Main) is { } camera)
            Place(it, BoundsOf(target, mode), mode, world => Under(canvas, camera.ToScreen(world)));
    }

    /// <summary>Returns the point of a canvas beneath a pixel of the window.</summary>
    private static Vector3 Under(Box canvas, Vector3 screenPoint) =>
        canvas.Owner.ToWorld(new(canvas.FromScreen(screenPoint.AsVector2()), 0));

    /// <param name="onCanvas">Converts a world position to the point of the widget's canvas where it appears.</param>
    private static void Place(SceneObject it, Bounds bounds, AttachMode mode, Func<Vector3, Vector3> onCanvas)
    {
        if (it is not { Box: { } box, Parent: { } parent } || mode is AttachMode.POSITION or AttachMode.BOUNDS_CENTER)
        {
            it.Position = onCanvas((bounds.Min + bounds.Max) / 2);
            return;
        }

        var lower = parent.ToLocal(onCanvas(bounds.Min)).AsVector2();
        var upper = parent.ToLocal(onCanvas(bounds.Max with { Z = bounds.Min.Z })).AsVector2();
        var margin = box.AnchorMin == Vector2.Zero && box.AnchorMax == Vector2.One ? box.SizeDelta : Vector2.Zero;
        var size = Vector2.Abs(upper - lower) + margin;
        box.SetSize(size.X, size.Y);
        it.LocalPosition = new((lower + upper) / 2 + (box.Pivot - new Vector2(0.5f)) * size, 0);
    }

    private static Bounds BoundsOf(SceneObject target, AttachMode mode)
    {
        var pivot = target.Position;
        if (mode == AttachMode.POSITION)
            return new(pivot, pivot);

        var (min, max) = target.Box is null ? target.GetTotalBounds() : new(pivot, pivot);
        if (target.Box is { } box)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            box.WorldCorners(corners);
            foreach (var corner in corners)
            {
                min = Vector3.Min(min, corner);
                max = Vector3.Max(max, corner);
            }
        }
        if (mode != AttachMode.BOUNDS_SYMMETRIC)
            return new(min, max);

        var reach = Vector3.Max(pivot - min, max - pivot);
        return new((pivot - reach) with { Z = min.Z }, (pivot + reach) with { Z = max.Z });
    }
}
