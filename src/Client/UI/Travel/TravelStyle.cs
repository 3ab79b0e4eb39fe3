namespace MORV.Client;

/// <summary>Where a <see cref="TravelEffect"/> flies to, and which coordinates it uses.</summary>
public sealed class TravelStyle(TravelStyle.TransformMode mode = TravelStyle.TransformMode.Direct)
{
    public TravelStyle(TransformMode mode, TravelStyle other) : this(mode)
    {
        Target = other.Target;
        TargetPos = other.TargetPos;
        Cam = other.Cam;
        CanvasRectTransform = other.CanvasRectTransform;
    }

    public enum TransformMode
    {
        /// <summary>World positions, even for widgets.</summary>
        Direct,

        /// <summary>Anchored positions on a canvas.</summary>
        Anchored,

        /// <summary>An anchored position at the start, then world positions.</summary>
        CopyAnchored,
    }

    public TransformMode Mode => mode;

    /// <summary>The target, or null if the effect flies to a fixed point.</summary>
    public SceneObject? Target { get; private set; }

    public Vector3 TargetPos { get; private set; }

    /// <summary>Used together with <see cref="CanvasRectTransform"/> to convert a target in the 3D world to a canvas position.</summary>
    public Camera? Cam { get; set; }

    public Box? CanvasRectTransform { get; set; }

    private bool IsAnchored => mode != TransformMode.Direct;

    public void SetTarget(SceneObject? target)
    {
        Target = target.OrNone();
        TargetPos = Target is null ? Vector3.Zero : GetTargetPosition();
    }

    public void SetTarget(Vector3 position)
    {
        Target = null;
        TargetPos = position;
    }

    /// <summary>Returns the target's position. For a widget this is its centre, regardless of its pivot and its parents.</summary>
    public Vector3 GetTargetPosition() => Target.OrNone() switch
    {
        null => TargetPos,
        { Box: { } box } when !IsAnchored => UICanvas.MiddleOf(box),
        { Box: { } box } => new(CanvasRectTransform?.Owner.ToLocal(UICanvas.MiddleOf(box)).AsVector2() ?? box.AnchoredPosition, 0),
        var it => IsAnchored ? new(CameraHelpers.WorldToCanvas(Cam, it.Position, CanvasRectTransform), 0) : it.Position,
    };

    /// <summary>Updates the target's position. If the target is hidden or destroyed, its last position is kept.</summary>
    public void UpdateTargetPos()
    {
        if (Target is { IsActiveInScene: true })
            TargetPos = GetTargetPosition();
    }

    public Vector3 GetTransformPosition(SceneObject transform) =>
        IsAnchored && transform.Box is { } box ? new(box.AnchoredPosition, 0) : transform.Position;

    public void SetTransformPosition(SceneObject transform, Vector3 position)
    {
        if (IsAnchored && transform.Box is { } box)
            box.AnchoredPosition = position.AsVector2();
        else
            transform.Position = position;
    }

    /// <returns>The style for the flight that starts there.</returns>
    public TravelStyle SetInitialPosition(SceneObject transform, Vector3 position)
    {
        SetTransformPosition(transform, position);
        if (mode != TransformMode.CopyAnchored)
            return this;

        var direct = new TravelStyle(TransformMode.Direct, this);
        direct.TargetPos = direct.GetTargetPosition();
        return direct;
    }

    public Vector3 GetBurstDistance(TravelEffectsBurstSettings settings) =>
        IsAnchored ? settings.m_anchoredBurstDistance : settings.m_burstDistance;

    public Vector2 GetScreenDist(Camera? camera, Vector3 startPos) =>
        (IsAnchored || camera is null ? TargetPos - startPos : camera.ToScreen(TargetPos) - camera.ToScreen(startPos)).AsVector2();

    public void SetEndEffectInitializePosition(EffectHelper effect, SceneObject transform) =>
        SetTransformPosition(effect.Owner, GetTransformPosition(transform));
}
