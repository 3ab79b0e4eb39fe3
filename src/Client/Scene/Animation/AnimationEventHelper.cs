namespace MORV.Client;

/// <summary>Handles the events that any model's animator may raise: showing a child, and starting and ending effects.</summary>
public sealed class AnimationEventHelper : Component, IPrecache
{
    private readonly List<EffectHelper> m_effects = [];

    [PublicAPI]
    public void EnableObject(string name) => ToggleObject(name, true);

    [PublicAPI]
    public void DisableObject(string name) => ToggleObject(name, false);

    public void ToggleObject(string name, bool value) => Owner.Find(name)?.IsActive = value;

    /// <summary>Starts an effect at the model's position. It doesn't move with the model.</summary>
    [PublicAPI]
    public void CreateWorldEffect(int effectTID) => CreateEffect(effectTID, null);

    [PublicAPI]
    public void CreateChildEffect(int effectTID) => CreateEffect(effectTID, Owner);

    public void CreateEffect(int effectTID, SceneObject? parent)
    {
        if (EffectHelper.CreateEffect(effectTID, parent) is not { } effect)
            return;
        if (parent is null)
        {
            effect.Owner.Position = Owner.Position;
            effect.Owner.SetLayerBelow(Owner.Layer);
        }

        effect.OnEffectEnd += OnEffectEnd;
        m_effects.Add(effect);
    }

    /// <param name="destroyTime">How many seconds particles that were already emitted may live on.</param>
    [PublicAPI]
    public void KillAllEffects(float destroyTime)
    {
        if (destroyTime <= 0 || !IsLive)
        {
            DestroyEffects();
            return;
        }

        m_effects.ForEach(effect => effect.EnableEmission(false));
        StartRoutine(DestroyEffectsAfter(destroyTime));
    }

    public void DestroyEffects()
    {
        foreach (var effect in m_effects.ToArray())
        {
            OnEffectEnd(effect);
            GameObjectPool.ReleaseToPool(effect);
        }
    }

    /// <summary>Keeps a copy of each effect ready that an event names, so that none has to wait for its file.</summary>
    public void OnPrecache(bool async)
    {
        var events = Owner.All<Animator>(inactiveToo: true).SelectMany(animator => animator.Clips).SelectMany(clip => clip.Events);
        foreach (var happening in events.Where(one => one.Method is nameof(CreateWorldEffect) or nameof(CreateChildEffect)))
            PrefillHelper.CacheAndPrefill(AssetFactory.Instance.FindID($"{happening.Argument}"), 1);
    }

    public void OnEffectEnd(EffectHelper effect)
    {
        effect.OnEffectEnd -= OnEffectEnd;
        m_effects.Remove(effect);
    }

    /// <summary>Ends all effects, because a model in its pool must not keep any.</summary>
    protected override void OnDeactivated() => DestroyEffects();

    /// <summary>The routine ends with the model, so it can't end the effects of the model's next use.</summary>
    private IEnumerator DestroyEffectsAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        DestroyEffects();
    }
}
