namespace MORV.Client;

// What shows a fighter's state between skills: its bar, its marks, the effects that it carries, and how much of it is seen.
public sealed partial class CombatantAppearanceVisual
{
    private const float USUAL_GLOW = 0.13f, HIGHLIGHTED_GLOW = 0.42f;

    private readonly GroundRing m_reticle = null!;
    private readonly GroundRing m_targetReticle = null!;
    private readonly FadeMaterialStateHelper m_materialHelper = new();

    /// <summary>One for each kind of augment, however many of it there are.</summary>
    private readonly Dictionary<int, (EffectHelper Effect, int Count)> m_augmentEffects = [];

    private TargetableIndicatorUI? m_indicator;
    private Routine? m_propFade;
    private bool m_isTarget, m_isHighlighted;

    public HealthBarUI? HealthBar { get; private set; }

    public bool IsHealthBarAnimating => HealthBar is { IsAnimating: true };

    public void UpdateHealthBar(float seconds) => HealthBar?.UpdateBar(seconds);

    public void PostHealthBarUpdate() => HealthBar?.PostUpdate();

    public void UpdateHealthBarSkills(CombatTurnStep step) => HealthBar?.UpdateSkills();

    public void RefreshLevel() => HealthBar?.RefreshLevel();

    public void Activate()
    {
        if (Combatant is { IsAlive: true, IsIncapacitated: false })
            AnimatorWrapper?.SetTrigger("tActivate");
    }

    public void SetActiveCombatant(bool on) => AnimatorWrapper?.SetBool("bActive", on);

    public void SetIncapacitated(bool on) => AnimatorWrapper?.SetBool("bIncapacitated", on);

    public void SetReticle(bool on, bool isTarget)
    {
        if (isTarget)
            m_isTarget = on;
        else
            m_reticle.Owner.IsActive = on;
        m_targetReticle.Owner.IsActive = m_isTarget || m_isHighlighted;
    }

    /// <summary>The pointer is over it, and a click would choose it.</summary>
    public void SetHighlighted(bool on)
    {
        m_isHighlighted = on;
        SetReticle(m_isTarget, isTarget: true);
        m_indicator?.SetSelected(on);
        if (Renderers is [var paper, ..])
            paper.Values.SetFloat("_Glow", on ? HIGHLIGHTED_GLOW : USUAL_GLOW);
    }

    public void UpdateCharacterTargetDisplay(bool targetable, CombatantInstance? viewer)
    {
        GameObjectPool.ReleaseToPool(m_indicator);
        m_indicator = targetable && viewer is not null && Combatant is not null
            ? TargetableIndicatorUI.Open(viewer, Combatant, GetNodeNamed(Combatant.IsAlive ? "HealthBar" : "Reticle")!,
                m_stage?.Backdrop?.Camera)
            : null;
        m_indicator?.SetSelected(m_isHighlighted);
    }

    public void OnAugmentApplied(AugmentInstance augment)
    {
        HealthBar?.RefreshAugments();
        if (m_augmentEffects.TryGetValue(augment.AugmentTID, out var shown))
            m_augmentEffects[augment.AugmentTID] = (shown.Effect, shown.Count + 1);
        else if (EffectHelper.CreateEffect(augment.Template.Appearance?.m_visualTID ?? tid.NULL, GetNodeNamed("Reticle")) is { } effect)
            m_augmentEffects[augment.AugmentTID] = (effect, 1);
    }

    public void OnAugmentRemoved(AugmentInstance augment)
    {
        HealthBar?.RefreshAugments();
        if (!m_augmentEffects.Remove(augment.AugmentTID, out var shown))
            return;
        if (shown.Count > 1)
            m_augmentEffects[augment.AugmentTID] = (shown.Effect, shown.Count - 1);
        else
            shown.Effect.EnableEmission(false);
    }

    public void FadeOut()
    {
        HealthBar?.FadeOut(true);
        m_materialHelper.FadeOut(() => ShowRenderers(m_materialHelper.CurrentAlpha > 0));
        FadeProps(-1);
    }

    public void FadeIn()
    {
        m_materialHelper.FadeIn();
        FadeProps(1);
        Show(true);
    }

    public void ImmediatelySetAsFadedOut() => SetFaded(0);

    public void ImmediatelySetAsFadedIn() => SetFaded(1);

    /// <summary>A paper figure's base is its wooden foot.</summary>
    public void CreateTokenBase() => Renderers.ElementAtOrDefault(1)?.Enabled = true;

    public void DestroyTokenBase() => Renderers.ElementAtOrDefault(1)?.Enabled = false;

    private void SetFaded(float alpha)
    {
        m_materialHelper.CleanupFadeRoutines();
        m_materialHelper.SetShaderAlpha(alpha);
        m_propFade?.Cancel();
        PropHelper?.UninitializeFade(alpha);
        Show(alpha > 0);
    }

    /// <param name="sign">1 in, -1 out.</param>
    private void FadeProps(int sign)
    {
        m_propFade?.Cancel();
        if (IsLive && PropHelper is { } props)
            m_propFade = StartRoutine(Fade());

        IEnumerator Fade()
        {
            props.InitializeFade(sign > 0 ? 0 : 1);
            while (!(sign > 0 ? props.IsFadeInComplete() : props.IsFadeOutComplete()))
            {
                props.DoFade(sign);
                yield return Wait.Frame;
            }
            props.UninitializeFade(sign > 0 ? 1 : 0);
        }
    }

    private void Show(bool shown)
    {
        ShowRenderers(shown);
        HealthBar?.FadeOut(!shown || Combatant is { IsAlive: false });
    }

    private void ClearMarks()
    {
        UpdateCharacterTargetDisplay(false, null);
        SetReticle(false, isTarget: true);
        SetReticle(false, isTarget: false);
        foreach (var (effect, _) in m_augmentEffects.Values)
            GameObjectPool.ReleaseToPool(effect);
        m_augmentEffects.Clear();
    }
}
