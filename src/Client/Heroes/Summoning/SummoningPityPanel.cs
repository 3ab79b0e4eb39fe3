namespace MORV.Client;

/// <summary>The pity meter, which shows the player's progress towards a portal's guaranteed reward.</summary>
public sealed class SummoningPityPanel : Component
{
    private const string COMPLETED_TRIGGER_NAME = "tCompleted";

    [FromLayout] private readonly DisplayInfoListVisual m_displayListVisual = null!;
    [FromLayout] private readonly Image m_pityFillImage = null!;
    [FromLayout] private readonly Label m_pityValueText = null!;
    [FromLayout] private readonly float m_animateFillTime = 0.5f;

    /// <summary>Says what an ordinary portal guarantees.</summary>
    [FromLayout] private readonly SceneObject m_standardLabel = null!;

    /// <summary>Says what a portal that favours a faction guarantees.</summary>
    [FromLayout] private readonly SceneObject m_factionLabel = null!;

    [FromLayout, TemplateIDField] private readonly int m_vfxTID;

    /// <summary>Null to play the effect in the middle of the panel.</summary>
    [FromLayout] private readonly SceneObject? m_vfxAnchor;

    private SummoningTemplate? m_template;
    private IReadOnlyList<DisplayInfo> m_displayInfos = [];
    private string m_uiMarker = "";
    private EffectHelper? m_currentEffect;

    private int MaxValue => m_template?.m_pityMeterMaxValue ?? 0;

    /// <summary>Hides the panel if the portal has no pity meter.</summary>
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

    /// <param name="toValue">If it is above the maximum, the meter fills up once and starts again.</param>
    public void AnimateValueFromTo(int fromValue, int toValue, float withDelay) =>
        StartRoutine(AnimateValueFromToCR(fromValue, toValue, withDelay));

    public void StartCompletedAnimation()
    {
        Owner.Get<Animator>()!.SetTrigger(COMPLETED_TRIGGER_NAME);
        AudioManager.PlaySound("trophy");
    }

    /// <summary>Plays the effect, unless it is already being played.</summary>
    public void SpawnVFX()
    {
        if (m_currentEffect is not null || EffectHelper.CreateEffect(m_vfxTID, m_vfxAnchor ?? Owner) is not { } effect)
            return;

        m_currentEffect = effect;
        effect.OnEffectEnd += ForgetEffect;
    }

    [AnimatorEvent]
    public void OnSpawnCompletedVFX() => SpawnVFX();

    protected override void OnDeactivated()
    {
        m_currentEffect?.OnEffectEnd -= ForgetEffect;
        m_currentEffect = null;
        m_displayListVisual.Clear();
    }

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
