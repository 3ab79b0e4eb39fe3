using Platform.Trails;

namespace MORV.Client;

/// <summary>The root of a pooled effect. It returns to its pool by itself once its last particle is gone and its animation has ended.</summary>
public sealed class EffectHelper : Component
{
    private const int INITIAL_EFFECTS_LIST_CAPACITY = 32;

    private static readonly List<EffectHelper> sm_effects = new(INITIAL_EFFECTS_LIST_CAPACITY);

    /// <summary>If false, the effect stays until its owner returns it to the pool.</summary>
    [FromLayout] private readonly bool m_autoDestroy = true;

    static EffectHelper() => AppStatics.OnReset(sm_effects.Clear);

    /// <summary>Raised once, however the effect ends.</summary>
    public event Action<EffectHelper>? OnEffectEnd;

    private List<Particles> ParticleSystems => field ??= Owner.All<Particles>(inactiveToo: true);

    /// <returns>Null if the id isn't that of an effect.</returns>
    public static EffectHelper? CreateEffect(int effectTID, SceneObject? parent)
    {
        if (GameObjectPool.GetFromPool<EffectHelper>(effectTID, parent) is not { } effect)
            return null;
        effect.Owner.ResetPlacement();
        effect.Owner.Box?.AnchoredPosition = Vector2.Zero;
        effect.Owner.SetLayerBelow(parent?.Layer ?? 0);
        effect.Owner.IsActive = true;
        return effect;
    }

    /// <returns>Null if the id isn't that of an effect with a box, which effects in screens need.</returns>
    public static EffectHelper? CreateEffectUI(int effectTID, SceneObject? parent) =>
        GameObjectPool.GetSourceAssetForPool(effectTID)?.Box is null ? null : CreateEffect(effectTID, parent);

    public static void KillAllEffects()
    {
        foreach (var effect in sm_effects.AsEnumerable().Reverse().ToList())
            GameObjectPool.ReleaseToPool(effect.Owner);
    }

    /// <summary>Starts or stops emitting particles. Existing ones live on.</summary>
    public void EnableEmission(bool value)
    {
        foreach (var particles in ParticleSystems)
            particles.IsEmitting = value;
        foreach (var trail in Owner.All<Trail>())
            trail.Emit = value;
    }

    public void SetSpeed(float value)
    {
        CombatHelpers.UpdateParticleSystems(ParticleSystems, value);
        Owner.Get<Animator>()?.Speed = value;
    }

    /// <summary>Whether the effect is still playing. Effects in screens have no particles, and last as long as their animator plays.</summary>
    public bool IsAlive() =>
        ParticleSystems.Exists(static particles => particles.IsAliveBelow()) || AnimatorWrapper.AnimatorActive(Owner.Get<Animator>());

    public void EndEffect()
    {
        if (PrefillHelper.Caching)
            return;
        CancelRoutines();
        sm_effects.Remove(this);
        var listeners = OnEffectEnd;
        OnEffectEnd = null;
        listeners?.Invoke(this);
    }

    [PublicAPI]
    public void EndAndRelease()
    {
        EndEffect();
        if (m_autoDestroy && !PrefillHelper.Caching)
            GameObjectPool.ReleaseToPool(Owner);
    }

    protected override void OnActivated()
    {
        if (PrefillHelper.Caching)
            return;
        sm_effects.Add(this);
        if (m_autoDestroy)
            StartRoutine(Expire());
    }

    protected override void OnDeactivated()
    {
        foreach (var particles in ParticleSystems)
            particles.Clear();
        foreach (var trail in Owner.All<MotionTrail>(inactiveToo: true))
            trail.Clear();
        EnableEmission(true);
        SetSpeed(1);
        EndEffect();

        // The effect may have been drawn into an off-screen picture, which has a layer of its own.
        Owner.SetLayerBelow(0);
    }

    private IEnumerator Expire()
    {
        do
            yield return Wait.Frame;
        while (IsAlive());
        GameObjectPool.ReleaseToPool(Owner);
    }
}
