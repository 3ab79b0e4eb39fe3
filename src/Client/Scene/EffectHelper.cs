namespace MORV.Client;

/// <summary>The root of a pooled effect: it goes back by itself when its last particle is gone.</summary>
public sealed class EffectHelper : Component
{
    /// <summary>False: it stays until its owner returns it.</summary>
    private readonly bool m_autoDestroy = true;

    /// <summary>Played when it begins.</summary>
    private readonly string m_sound = "";

    /// <summary>Raised once, however the effect ends.</summary>
    public event Action<EffectHelper>? OnEffectEnd;

    private List<Particles> ParticleSystems => field ??= Owner.All<Particles>(inactiveToo: true);

    /// <returns>Null: the id names no effect.</returns>
    public static EffectHelper? CreateEffect(int effectTID, SceneObject? parent)
    {
        if (GameObjectPool.GetFromPool<EffectHelper>(effectTID, parent) is not { } effect)
            return null;
        effect.Owner.ResetPlacement();
        effect.Owner.IsActive = true;
        return effect;
    }

    public static void KillAllEffects()
    {
        foreach (var effect in Scene.All<EffectHelper>())
            GameObjectPool.ReleaseToPool(effect.Owner);
    }

    /// <summary>The particles that are there live on.</summary>
    public void EnableEmission(bool value)
    {
        foreach (var particles in ParticleSystems)
            particles.IsEmitting = value;
    }

    public void SetSpeed(float value)
    {
        foreach (var particles in ParticleSystems)
            particles.Speed = value;
    }

    public bool IsAlive() => ParticleSystems.Exists(static particles => particles.IsAliveBelow());

    public void EndEffect()
    {
        CancelRoutines();
        (var listeners, OnEffectEnd) = (OnEffectEnd, null);
        listeners?.Invoke(this);
    }

    protected override void OnActivated()
    {
        AudioManager.PlaySound(m_sound);
        if (m_autoDestroy)
            StartRoutine(Expire());
    }

    protected override void OnDeactivated()
    {
        foreach (var particles in ParticleSystems)
            particles.Clear();
        foreach (var trail in Owner.All<Ribbon>(inactiveToo: true))
            trail.Clear();
        EnableEmission(true);
        SetSpeed(1);
        EndEffect();
    }

    private IEnumerator Expire()
    {
        do
            yield return Wait.Frame;
        while (IsAlive());
        GameObjectPool.ReleaseToPool(Owner);
    }
}
