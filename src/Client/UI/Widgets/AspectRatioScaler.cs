namespace MORV.Client;

public enum AspectMode
{
    None,
    WidthControlsHeight,
    HeightControlsWidth,
    FitInParent,

    /// <summary>Fits into a parent that is relatively wide, but fills one that is relatively narrow.</summary>
    FitInParentHeight,

    /// <summary>Fits into a parent that is relatively narrow, but fills one that is relatively wide.</summary>
    FitInParentWidth,
    EnvelopeParent,
}

/// <summary>Keeps the aspect ratio of a box by scaling it, so that its texts and pictures are scaled too.</summary>
public sealed class AspectRatioScaler : Component
{
    private bool m_updatingRect;

    [FromLayout]
    public AspectMode AspectMode
    {
        get;
        set
        {
            field = value;
            SetDirty();
        }
    }

    /// <summary>Width divided by height.</summary>
    [FromLayout]
    public float AspectRatio
    {
        get;
        set
        {
            field = value;
            SetDirty();
        }
    } = 1;

    public void SetDirty()
    {
        if (!IsLive || m_updatingRect || AspectRatio <= 0 || Owner.Box is not { } box)
            return;
        m_updatingRect = true;
        UpdateRect(box);
        m_updatingRect = false;
    }

    protected override void OnActivated() => SetDirty();

    protected override void OnBoxResized() => SetDirty();

    protected override void OnDeactivated() => Owner.LocalScale = Vector3.One;

    private void UpdateRect(Box box)
    {
        var width = box.Area.Width;
        var height = box.Area.Height;
        if (AspectMode == AspectMode.WidthControlsHeight && height != 0)
            Owner.LocalScale = Owner.LocalScale with { Y = width / AspectRatio / height };
        else if (AspectMode == AspectMode.HeightControlsWidth && width != 0)
            Owner.LocalScale = Owner.LocalScale with { X = height * AspectRatio / width };
        else if (AspectMode >= AspectMode.FitInParent)
            FitToParent(box);
    }

    private void FitToParent(Box box)
    {
        box.AnchorMin = Vector2.Zero;
        box.AnchorMax = Vector2.One;
        box.AnchoredPosition = Vector2.Zero;
        if (Owner.Parent?.Box?.Area is not { Width: > 0, Height: > 0 } parent)
            return;

        var isParentWider = parent.Width > AspectRatio * parent.Height;
        var (keepsWidth, keepsHeight) = AspectMode switch
        {
            AspectMode.EnvelopeParent => (isParentWider, !isParentWider),
            AspectMode.FitInParentWidth => (!isParentWider, false),
            AspectMode.FitInParentHeight => (false, isParentWider),
            _ => (!isParentWider, isParentWider),
        };

        // One side compensates for the scale, so that it still matches the parent's length. The other changes with the scale.
        var scale = keepsWidth ? parent.Width / AspectRatio / parent.Height : keepsHeight ? AspectRatio * parent.Height / parent.Width : 1;
        box.SizeDelta = new(keepsWidth ? parent.Width / scale - parent.Width : 0, keepsHeight ? parent.Height / scale - parent.Height : 0);
        Owner.LocalScale = Owner.LocalScale with { X = scale, Y = scale };
    }
}
