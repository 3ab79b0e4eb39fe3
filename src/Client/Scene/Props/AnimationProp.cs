namespace MORV.Client;

/// <summary>The root of a pooled prop. It takes over speed, pause, layer and fading from the model that carries it.</summary>
public sealed class AnimationProp : Component
{
    /// <summary>The parameter with which an animator keeps a state at its usual speed, however fast the battle is.</summary>
    public const string INV_SPEED_FLOAT_NAME = "fInverseSpeed";

    private const int NO_LAYER = -1;

    [FromLayout] private readonly bool m_scaleParticleSystemTime = true;

    /// <summary>The fade parameters of all its renderers. See <see cref="FadeOutMaterialData"/>.</summary>
    [FromLayout] private readonly string m_fadeVarName = "_FadeOpacity";
    [FromLayout] private readonly float m_fadeSpeed = 1;

    private int m_originalLayer = NO_LAYER, m_currentLayer = NO_LAYER;

    private Animator? Animator => Owner.Get<Animator>();

    private List<Particles> ParticleSystems => field ??= Owner.All<Particles>(inactiveToo: true);

    private List<FadeOutMaterialData> FadeInfo => field ??=
        [.. Owner.All<Renderer>(inactiveToo: true).Select(renderer => new FadeOutMaterialData(renderer, m_fadeVarName, m_fadeSpeed))];

    public void SetSpeed(float speed)
    {
        UIUtils.SetSpeed(Animator, speed);
        if (speed != 0 && Animator?.Parameters.Any(parameter => parameter.Name == INV_SPEED_FLOAT_NAME) == true)
            Animator.SetFloat(INV_SPEED_FLOAT_NAME, 1 / speed);
        if (m_scaleParticleSystemTime)
            CombatHelpers.UpdateParticleSystems(ParticleSystems, speed);
    }

    public void SetPausedState(bool paused)
    {
        Animator?.Enabled = !paused;
        CombatHelpers.SetParticleSystemsPaused(ParticleSystems, paused);
    }

    public void SetAnimationTrigger(SerializedAnimationTrigger trigger) =>
        SerializedAnimationTrigger.SetAnimationTrigger(trigger, Animator);

    public void SetLayer(int layerID, bool force)
    {
        if (m_originalLayer == NO_LAYER)
            m_originalLayer = Owner.Layer;
        if (layerID != NO_LAYER && (force || layerID != m_currentLayer))
            Owner.SetLayerBelow(m_currentLayer = layerID);
    }

    public void RestoreOriginalLayer()
    {
        SetLayer(m_originalLayer, force: true);
        m_originalLayer = NO_LAYER;
    }

    public void InitializeFade(float startingValue) => FadeInfo.ForEach(data => data.InitializeFade(startingValue));

    public void UninitializeFade(float endingValue) => FadeInfo.ForEach(data => data.UninitializeFade(endingValue));

    public void DoFade(int sign) => FadeInfo.ForEach(data => data.DoFade(sign));

    public bool IsFadeOutComplete() => FadeOutMaterialData.IsFadeOutComplete(FadeInfo);

    public bool IsFadeInComplete() => FadeOutMaterialData.IsFadeInComplete(FadeInfo);

    protected override void OnDeactivated()
    {
        UninitializeFade(1);
        RestoreOriginalLayer();
        SetSpeed(1);
    }
}
