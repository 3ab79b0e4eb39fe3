namespace Engine;

/// <summary>On a component of the engine that knows how large it would like to be.</summary>
internal interface ISizeRequester
{
    /// <param name="axis">0 across the screen, 1 down.</param>
    SizeRequest Ask(int axis);
}

/// <summary>What one object asks of the group that it is in, along one axis.</summary>
/// <param name="IsOwn">Nobody spoke for the object: this is the size that it has.</param>
internal readonly record struct SizeRequest(float Min, float Preferred, float Flexible, bool IsOwn = false)
{
    /// <summary>From a component that leaves it to the others.</summary>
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
