namespace MORV.Client;

/// <summary>Something on the table that comes from a pool: a fighter, a board, a tile, the token, a die.</summary>
public abstract class AppearanceVisual : Component
{
    private List<EffectAttachPoint>? m_attachPoints;

    /// <summary>What <see cref="ShowRenderers"/> switches and a fade fades.</summary>
    public virtual IReadOnlyList<Renderer> Renderers => [];

    /// <summary>The one on its own object; null: it has no animations.</summary>
    public AnimatorWrapper? AnimatorWrapper => field ??= Owner.Get<AnimatorWrapper>();

    public IReadOnlyList<Particles> ParticleSystems => field ??= Owner.All<Particles>(inactiveToo: true);

    private List<EffectAttachPoint> AttachPoints => m_attachPoints ??= Owner.All<EffectAttachPoint>(inactiveToo: true);

    /// <summary>Goes back to its pool. Who overrides it undoes his own state first.</summary>
    public virtual void Deinit()
    {
        ShowRenderers(true);
        GameObjectPool.ReleaseToPool(Owner);
    }

    public virtual void ShowRenderers(bool show)
    {
        foreach (var renderer in Renderers)
            renderer.Enabled = show;
    }

    public void SetInteger(string integerName, int value) => AnimatorWrapper?.SetInteger(integerName, value);

    /// <summary>The first attach point of that name.</summary>
    public SceneObject? GetNodeNamed(string name) => AttachPoints.Find(point => point.Owner.Name == name)?.Owner;
}

/// <summary>A place on a visual, found by the name of its object: where effects play, fighters stand, texts start.</summary>
public sealed class EffectAttachPoint : Component;

/// <summary>A visual whose renderers are all the models beneath it, also those that were attached later.</summary>
public abstract class HasRenderersAppearanceVisual : AppearanceVisual
{
    public override IReadOnlyList<Renderer> Renderers => Owner.All<Model>(inactiveToo: true);
}
