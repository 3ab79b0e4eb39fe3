namespace MORV.Client;

/// <summary>The pity meter: how many summonings are left until a portal's certain reward.</summary>
public sealed class SummoningPityPanel : Component
{
    private const string COMPLETED_TRIGGER_NAME = "tCompleted";

    private readonly DisplayInfoListVisual m_displayListVisual = null!;
    private readonly Image m_pityFillImage = null!;
    private readonly Label m_pityValueText = null!;
    private readonly float m_animateFillTime = 0.5f;

    /// <summary>One says what is certain at any portal, the other at one that favours a faction.</summary>
    private readonly SceneObject m_standardLabel = null!, m_factionLabel = null!;

    [TemplateIDField] private readonly int m_vfxTID;

    /// <summary>Null: the effect appears in the middle of the panel.</summary>
    private readonly SceneObject? m_vfxAnchor;

    private SummoningTemplate? m_template;
    private IReadOnlyList<DisplayInfo> m_displayInfos = [];
    private string m_uiMarker = "";
    private EffectHelper? m_currentEffect;

    private int MaxValue => m_template?.m_pityMeterMaxValue ?? 0;

    /// <summary>A portal without a meter hides it.</summary>
    public void Initialize(SummoningTemplate portal, IReadOnlyList<DisplayInfo> displayInfos, string uiMarker)
    {
        m_template = portal;
        m_displayInfos = displayInfos;
        m_uiMarker = uiMarker;
        Owner.IsActive = MaxValue > 0;
        m_factionLabel.IsActive = portal.m_summoningType == SummoningSubType.Banner;
        m_standardLabel.IsActive = !m_factionLabel.IsActive;
        Refresh();
    }

    public void Refresh()
    {
        RefreshRewards();
        RefreshPityFill();
    }

    public void RefreshRewards() => m_displayListVisual.Initialize(m_displayInfos, m_uiMarker);

    public void RefreshPityFill() =>
        SetPityValue(m_template is null ? 0 : Math.Max(0, Session.GetPityValue(m_template.PityMeterValueSourceTID)), MaxValue);

    public void SetPityValue(int currValue, int maxValue)
    {
        m_pityFillImage.Fill = maxValue > 0 ? (float)currValue / maxValue : 0;
        m_pityValueText.SetText("SUMMON_PITY", MadlibBlock.With("CUR", currValue).AddArg("MAX", maxValue));
    }

    /// <param name="toValue">Above the maximum: the meter runs full once, and begins again.</param>
    public void AnimateValueFromTo(int fromValue, int toValue, float withDelay) =>
        StartRoutine(AnimateValueFromToCR(fromValue, toValue, withDelay));

    public void StartCompletedAnimation()
    {
        Owner.Get<Animator>()!.SetTrigger(COMPLETED_TRIGGER_NAME);
        AudioManager.PlaySound("trophy");
    }

    /// <summary>One at a time.</summary>
    public void SpawnVFX()
    {
        if (m_currentEffect is not null || EffectHelper.CreateEffect(m_vfxTID, m_vfxAnchor ?? Owner) is not { } effect)
            return;

        m_currentEffect = effect;
        effect.OnEffectEnd += ForgetEffect;
    }

    protected override void OnDeactivated()
    {
        m_currentEffect?.OnEffectEnd -= ForgetEffect;
        m_currentEffect = null;
        m_displayListVisual.Clear();
    }

    [AnimatorEvent]
    private void OnSpawnCompletedVFX() => SpawnVFX();

    private void ForgetEffect(EffectHelper effect) => m_currentEffect = null;

    private IEnumerator AnimateValueFromToCR(int from, int to, float delay)
    {
        var shown = from;
        SetPityValue(from, MaxValue);
        yield return Wait.RealSeconds(delay);
        yield return Smooth.Over(m_animateFillTime, t => Reach((int)MathF.Round(float.Lerp(from, to, t))), () => Clock.RealDelta);

        void Reach(int value)
        {
            if (shown < MaxValue && value >= MaxValue)
                StartCompletedAnimation();
            else if (value != shown)
                AudioManager.PlaySound("count");
            shown = value;
            SetPityValue(value > MaxValue ? value - MaxValue : value, MaxValue);
        }
    }
}
