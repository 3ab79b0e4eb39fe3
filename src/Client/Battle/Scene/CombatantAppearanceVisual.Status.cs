namespace MORV.Client;

// Shows the fighter's state: the health bar, marks, effects, and how visible the figure is.
public sealed partial class CombatantAppearanceVisual
{
    /// <summary>A little wider than the base of an ordinary figure.</summary>
    private const float TOKEN_BASE_SCALE = 1.3f;

    private const float TOKEN_BASE_SECONDS = 0.25f;

    /// <summary>The node on the ground below the figure, for rings, bases and lasting effects.</summary>
    [FromLayout] private readonly string m_reticleNodeName = "Reticle";

    /// <summary>The rings below the fighter whose turn it is, and below a target.</summary>
    [FromLayout, TemplateIDField] private readonly int m_reticleTID, m_targetReticleTID;

    /// <summary>A special mark if the fighter can be targeted; 0 for the usual ones.</summary>
    [FromLayout, TemplateIDField] private readonly int m_targetableIndicatorTID;

    /// <summary>The base below an enemy; 0 for none. Heroes have the same base as the player's token.</summary>
    [FromLayout, TemplateIDField] private readonly int m_tokenBaseTID;

    private readonly CombatantMaterialStateHelper m_materialHelper = new();

    /// <summary>One effect for each kind of augment, with the number of augments that share it.</summary>
    private readonly Dictionary<int, (EffectHelper Effect, int Count)> m_augmentEffects = [];

    private EffectHelper? m_reticle, m_targetReticle;
    private SceneObject? m_tokenBase;
    private TargetableIndicatorUI? m_indicator;
    private bool m_isTarget, m_isHovered, m_isSpokenOf, m_isHighlighted, m_isStruckToo;

    public HealthBarUI? HealthBar { get; private set; }

    public bool IsHealthBarAnimating => HealthBar is { IsAnimating: true };

    public void UpdateHealthBar(float seconds) => HealthBar?.UpdateBar(seconds);

    public void PostHealthBarUpdate() => HealthBar?.PostUpdate();

    public void UpdateHealthBarSkills(CombatTurnStep step) => HealthBar?.UpdateSkills(step);

    public void RefreshLevel() => HealthBar?.RefreshLevel();

    public void Activate()
    {
        if (Combatant is { IsAlive: true, IsIncapacitated: false })
            AnimatorWrapper?.SetTrigger("tActivate");
    }

    public void SetActiveCombatant(bool on)
    {
        AnimatorWrapper?.SetBool("bActive", on);
        HealthBar?.SetActive(on);
    }

    public void SetIncapacitated(bool on) => AnimatorWrapper?.SetBool("bIncapacitated", on);

    public void SetReticle(bool on, bool isTarget)
    {
        if (isTarget)
            m_isTarget = on;
        else
            ShowRing(ref m_reticle, m_reticleTID, on);
        ShowRing(ref m_targetReticle, m_targetReticleTID, m_isTarget || m_isHighlighted || m_isStruckToo);
        HealthBar?.SetTarget(m_isTarget || m_isHighlighted);
    }

    /// <param name="byPointer">True for a highlight by the mouse, false for one by a tutorial. The two are independent.</param>
    public void SetHighlighted(bool on, bool byPointer = false)
    {
        if (byPointer)
            m_isHovered = on;
        else
            m_isSpokenOf = on;
        m_isHighlighted = m_isHovered || m_isSpokenOf;
        SetReticle(m_isTarget, isTarget: true);
        m_indicator?.SetSelected(m_isHighlighted);
        m_materialHelper.SetOutlined(m_isHighlighted);
    }

    /// <summary>Sets whether the fighter would be hit together with the one under the mouse.</summary>
    public void SetStruckToo(bool on)
    {
        m_isStruckToo = on;
        SetReticle(m_isTarget, isTarget: true);
    }

    public void UpdateCharacterTargetDisplay(bool targetable, CombatantInstance? viewer)
    {
        GameObjectPool.ReleaseToPool(m_indicator);
        m_indicator = targetable && viewer is not null && Combatant is not null
            ? TargetableIndicatorUI.Open(
                m_targetableIndicatorTID, viewer, Combatant, m_home ?? Owner, BattleCamera, Combatant.IsAlive ? m_barPlace : default)
            : null;
        m_indicator?.SetSelected(m_isHighlighted);
    }

    public void OnAugmentApplied(AugmentInstance augment)
    {
        HealthBar?.RefreshAugments();
        if (m_augmentEffects.TryGetValue(augment.AugmentTID, out var shown))
            m_augmentEffects[augment.AugmentTID] = (shown.Effect, shown.Count + 1);
        else if (EffectHelper.CreateEffect(augment.Template.Appearance?.VisualTID ?? tid.NULL, GetNodeNamed(m_reticleNodeName)) is { } effect)
        {
            effect.SetSpeed(m_playSpeed);
            m_augmentEffects[augment.AugmentTID] = (effect, 1);
        }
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
        AllowProps(false);
        HealthBar?.FadeOut(true);
        m_materialHelper.FadeOut(() => ShowRenderers(m_materialHelper.CurrentAlpha > 0));
    }

    public void FadeIn()
    {
        m_materialHelper.FadeIn();
        AllowProps(true);
        Show(true);
    }

    public void ImmediatelySetAsFadedOut() => SetFaded(0);

    public void ImmediatelySetAsFadedIn() => SetFaded(1);

    /// <summary>Adds a base to the figure, which is visible whenever the figure is. The player's fighters have the same as their token.</summary>
    public void CreateTokenBase()
    {
        if (m_tokenBase is not null || Combatant is not { } fighter || GetNodeNamed(m_reticleNodeName) is not { } ground)
            return;
        var visualTID = fighter.OriginalTeam == CombatTeamID.Player
            ? Session.BoardTokenBasePrefabTID
            : m_tokenBaseTID;
        m_tokenBase = GameObjectPool.GetSourceAssetForPool(visualTID)?.GetBelow<TokenBase>(inactiveToo: true)?.Owner.Copy(ground);
        m_tokenBase?.LocalScale = new(TOKEN_BASE_SCALE, 1, TOKEN_BASE_SCALE);
        m_tokenBase?.IsActive = m_materialHelper.CurrentAlpha > 0;
    }

    public void DestroyTokenBase()
    {
        if (m_tokenBase.OrNone() is { } tokenBase)
            StartRoutine(SlipAway(tokenBase));
        m_tokenBase = null;
    }

    /// <summary>Makes the base shrink until it's hidden below the figure.</summary>
    private static IEnumerator SlipAway(SceneObject tokenBase)
    {
        try
        {
            yield return Run(TOKEN_BASE_SECONDS, t =>
            {
                var width = float.Lerp(TOKEN_BASE_SCALE, 0.5f, t);
                tokenBase.LocalScale = new(width, 1 - t, width);
            });
        }
        finally
        {
            tokenBase.Destroy();
        }
    }

    private void SetFaded(float alpha)
    {
        m_materialHelper.CleanupFadeRoutines();
        m_materialHelper.SetShaderAlpha(alpha);
        AllowProps(alpha > 0);
        Show(alpha > 0);
    }

    /// <summary>Props don't fade. They disappear as soon as the figure begins to, and an invisible figure shows none.</summary>
    private void AllowProps(bool allowed)
    {
        PropHelper?.MuteProps = !allowed;
        if (!allowed)
            PropHelper?.DespawnAllProps();
    }

    private void Show(bool shown)
    {
        ShowRenderers(shown);
        m_tokenBase?.IsActive = shown;
        HealthBar?.FadeOut(!shown || Combatant is { IsAlive: false });
    }

    private void ShowRing(ref EffectHelper? ring, int effectTID, bool shown)
    {
        if (shown == ring is not null)
            return;
        GameObjectPool.ReleaseToPool(ring);
        ring = shown ? EffectHelper.CreateEffect(effectTID, GetNodeNamed(m_reticleNodeName)) : null;
    }

    private void ClearMarks()
    {
        m_isStruckToo = false;
        UpdateCharacterTargetDisplay(false, null);
        SetReticle(false, isTarget: true);
        SetReticle(false, isTarget: false);
    }

    private void ClearAugmentEffects()
    {
        foreach (var (effect, _) in m_augmentEffects.Values)
            GameObjectPool.ReleaseToPool(effect);
        m_augmentEffects.Clear();
    }
}
