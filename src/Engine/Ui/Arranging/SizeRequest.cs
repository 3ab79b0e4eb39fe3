namespace Engine;

/// <summary>Implemented by components of the engine that have a preferred size.</summary>
internal interface ISizeRequester
{
    /// <param name="axis">0 is horizontal, 1 is vertical.</param>
    SizeRequest Ask(int axis);
}

/// <summary>The size that an object requests from its group, along one axis.</summary>
/// <param name="IsOwn">Whether no component has requested anything, so that this is the object's current size.</param>
internal readonly record struct SizeRequest(float Min, float Preferred, float Flexible, bool IsOwn = false)
{
    /// <summary>The answer of a component that leaves the size to others.</summary>
    public static readonly SizeRequest None = new(-1, -1, -1);

    public static SizeRequest Of(Box box, int axis)
    {
        float min = -1, preferred = -1, flexible = -1;
        LayoutItem? item = null;
        foreach (var component in box.Owner.ComponentSpan)
        {
            if (!component.Enabled) continue;
            if (component is LayoutItem found) item = found;
            else if (component is ISizeRequester asking)
            {
                var asked = asking.Ask(axis);
                min = MathF.Max(min, asked.Min);
                preferred = MathF.Max(preferred, asked.Preferred);
                flexible = MathF.Max(flexible, asked.Flexible);
            }
        }
        if (item != null)
        {
            var (itsMin, itsPreferred, itsFlexible) = item.Along(axis);
            if (itsMin >= 0) min = itsMin;
            if (itsPreferred >= 0) preferred = itsPreferred;
            if (itsFlexible >= 0) flexible = itsFlexible;
        }
        if (min < 0 && preferred < 0 && flexible < 0)
        {
            var own = box.AnchorMin[axis] == box.AnchorMax[axis] ? MathF.Max(box.SizeDelta[axis], 0) : 0;
            return new(own, own, 0, true);
        }
        min = MathF.Max(min, 0);
        return new(min, MathF.Max(preferred, min), MathF.Max(flexible, 0));
    }
}
