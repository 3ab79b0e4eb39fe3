namespace MORV.Client;

/// <summary>Something on the table that comes from a pool: a fighter, a board, a tile, the token, a die.</summary>
public abstract class AppearanceVisual : Component
{
    /// <summary>What <see cref="ShowRenderers"/> switches and a fade fades.</summary>
    public virtual IReadOnlyList<Renderer> Renderers => [];

    /// <summary>The one on its own object; null: it has no animations.</summary>
    public AnimatorWrapper? AnimatorWrapper => field ??= Owner.Get<AnimatorWrapper>();

    public SceneObject ObjectTransform => Owner;

    public IReadOnlyList<Particles> ParticleSystems => field ??= Owner.All<Particles>(inactiveToo: true);

    /// <summary>Those that make sounds of its animations.</summary>
    public IReadOnlyList<PlaysAnimationEventSounds> EventSoundComponents =>
        field ??= Owner.All<PlaysAnimationEventSounds>(inactiveToo: true);

    /// <summary>The rig that shows it in a screen; null while it stands on the table.</summary>
    protected AppearanceVisualOffscreenRenderer? OffscreenRenderer { get; private set; }

    private List<EffectAttachPoint> AttachPoints => field ??= Owner.All<EffectAttachPoint>(inactiveToo: true);

    public virtual void Initialize(AppearanceVisualOffscreenRenderer? offscreenRenderer) => OffscreenRenderer = offscreenRenderer;

    /// <summary>Goes back to its pool. Who overrides it undoes his own state first.</summary>
    public virtual void Deinit()
    {
        CleanupDisplayObjects();
        OffscreenRenderer = null;
    }

    /// <summary>For kinds that have animators of their own to halt.</summary>
    public virtual void EnableAnimator(bool enable)
    {
    }

    public virtual void ShowRenderers(bool show)
    {
        foreach (var renderer in Renderers)
            renderer.OrNone()?.Enabled = show;
    }

    public virtual void SetInteger(string integerName, int value) => AnimatorWrapper?.SetInteger(integerName, value);

    /// <summary>The first attach point of that name.</summary>
    public SceneObject? GetNodeNamed(string name) => AttachPoint(name)?.Trans;

    /// <param name="fallbackName">Counts only if no attach point has the first name.</param>
    public Model? GetSkinnedMeshNamed(string name, string? fallbackName = null) =>
        (AttachPoint(name) ?? AttachPoint(fallbackName))?.MeshTarget;

    /// <param name="offset">Stays as it is if no attach point has the name.</param>
    public bool GetOffsetForAttachPoint(string nodeName, ref Vector3 offset)
    {
        var point = AttachPoint(nodeName);
        offset = point?.Offset ?? offset;
        return point is not null;
    }

    /// <summary>Afterwards the list holds all attach points of that name, and nothing else.</summary>
    public void FindAttachPoints(string name, List<SceneObject> list)
    {
        list.Clear();
        list.AddRange(AttachPoints.Where(point => point.Alive() && point.Trans.Name == name).Select(point => point.Trans));
    }

    /// <summary>Nothing waits in a pool with hidden renderers.</summary>
    protected virtual void CleanupDisplayObjects()
    {
        ShowRenderers(true);
        GameObjectPool.ReleaseToPool(Owner);
    }

    private EffectAttachPoint? AttachPoint(string? name) => AttachPoints.Find(point => point.Alive() && point.Trans.Name == name);
}
