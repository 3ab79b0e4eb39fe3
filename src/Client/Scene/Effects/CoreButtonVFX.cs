namespace MORV.Client;

/// <summary>Plays an effect when the button on the same object is clicked, one at a time.</summary>
public sealed class CoreButtonVFX : Component
{
    [FromLayout] private readonly int m_vfxTID;

    /// <summary>The parent of the effect. If null, the effect plays at the button's position, but doesn't move with it.</summary>
    [FromLayout] private readonly SceneObject? m_parent;

    private EffectHelper? m_currentEffect;

    public void OnButtonClicked() => SpawnVFX();

    public void SpawnVFX()
    {
        if (m_currentEffect is not null || EffectHelper.CreateEffect(m_vfxTID, m_parent) is not { } effect)
            return;
        if (m_parent is null)
            effect.Owner.Position = Owner.Position;
        m_currentEffect = effect;
        effect.OnEffectEnd += Forget;
    }

    protected override void OnCreated() => Owner.Get<Button>()?.Clicked += OnButtonClicked;

    protected override void OnDeactivated() => Forget(m_currentEffect);

    private void Forget(EffectHelper? effect)
    {
        effect?.OnEffectEnd -= Forget;
        m_currentEffect = null;
    }
}
