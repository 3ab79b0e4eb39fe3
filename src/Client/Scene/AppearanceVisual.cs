namespace MORV.Client;

/// <summary>Something on the table that comes from a pool: a fighter, a board, a tile, the token, a die.</summary>
public abstract class AppearanceVisual : Component
{
    /// <summary>The renderers that <see cref="ShowRenderers"/> switches on and off, and that fading affects.</summary>
    public virtual IReadOnlyList<Renderer> Renderers => [];

    /// <summary>The one on its own object, or null if the visual has no animations.</summary>
    public AnimatorWrapper? AnimatorWrapper => field ??= Owner.Get<AnimatorWrapper>();

    [PublicAPI] public SceneObject ObjectTransform => Owner;

    public IReadOnlyList<Particles> ParticleSystems => field ??= Owner.All<Particles>(inactiveToo: true);

    /// <summary>The components that play the sounds of its animations.</summary>
    public IReadOnlyList<PlaysAnimationEventSounds> EventSoundComponents =>
        field ??= Owner.All<PlaysAnimationEventSounds>(inactiveToo: true);

    /// <summary>The rig that draws it for a screen, or null while it stands on the table.</summary>
    protected AppearanceVisualOffscreenRenderer? OffscreenRenderer { get; private set; }

    private List<EffectAttachPoint> AttachPoints => field ??= Owner.All<EffectAttachPoint>(inactiveToo: true);

    public virtual void Initialize(AppearanceVisualOffscreenRenderer? offscreenRenderer) => OffscreenRenderer = offscreenRenderer;

    /// <summary>Returns the visual to its pool. Overrides must reset their own state first.</summary>
    public virtual void Deinit()
    {
        CleanupDisplayObjects();
        OffscreenRenderer = null;
    }

    /// <summary>For visuals that have animators of their own to stop. By default a no-op.</summary>
    public virtual void EnableAnimator(bool enable)
    {
    }

    public virtual void ShowRenderers(bool show)
    {
        foreach (var renderer in Renderers)
            renderer.OrNone()?.Enabled = show;
    }

    public virtual void SetInteger(string integerName, int value) => AnimatorWrapper?.SetInteger(integerName, value);

    /// <summary>Returns the first attach point of that name.</summary>
    public SceneObject? GetNodeNamed(string name) => AttachPoint(name)?.Trans;

    /// <param name="fallbackName">Only used if no attach point has the first name.</param>
    public Model? GetSkinnedMeshNamed(string name, string? fallbackName = null) =>
        (AttachPoint(name) ?? AttachPoint(fallbackName))?.MeshTarget;

    /// <param name="offset">Left unchanged if no attach point has that name.</param>
    [PublicAPI]
    public bool GetOffsetForAttachPoint(string nodeName, ref Vector3 offset)
    {
        var point = AttachPoint(nodeName);
        offset = point?.Offset ?? offset;
        return point is not null;
    }

    /// <summary>Replaces the content of the list with all attach points of that name.</summary>
    [PublicAPI]
    public void FindAttachPoints(string name, List<SceneObject> list)
    {
        list.Clear();
        list.AddRange(AttachPoints.Where(point => point.Alive() && point.Trans.Name == name).Select(point => point.Trans));
    }

    /// <summary>Shows all renderers again, because no pooled visual may stay hidden.</summary>
    protected virtual void CleanupDisplayObjects()
    {
        ShowRenderers(true);
        GameObjectPool.ReleaseToPool(Owner);
    }

    private EffectAttachPoint? AttachPoint(string? name) => AttachPoints.Find(point => point.Alive() && point.Trans.Name == name);
}
