namespace MORV.Client;

/// <summary>The stars of one skill. The new one appears when the animation says so.</summary>
public sealed class RankUpStarEntry : Component
{
    private const string SHOW_STAR_TRIGGER_NAME = "tRankUp";

    /// <summary>One picture for each number of stars. Only the one for the current number is shown.</summary>
    [FromLayout] private readonly List<SceneObject> m_starVisuals = [];

    [FromLayout, TemplateIDField] private readonly int m_upgradeFX;

    public void Initialize(int stars)
    {
        foreach (var (index, visual) in m_starVisuals.Index())
            visual.IsActive = index == stars - 1;
    }

    public void TriggerAnimation() => Owner.Get<Animator>()?.SetTrigger(SHOW_STAR_TRIGGER_NAME);

    [AnimatorEvent]
    public void Animator_RevealNewStar()
    {
        var next = m_starVisuals.FindIndex(visual => visual.IsActive) + 1;
        if (next >= m_starVisuals.Count)
            return;
        Initialize(next + 1);
        EffectHelper.CreateEffectUI(m_upgradeFX, m_starVisuals[next]);
    }
}

/// <summary>The effect over a dice slot that opens.</summary>
public sealed class RankUpSlotEntry : Component
{
    private const string ANIM_TRIGGER_UNLOCK = "tUnlock";

    [FromLayout, TemplateIDField] private readonly int m_unlockFX;

    public void StartUnlockAnimation() => Owner.Get<Animator>()?.SetTrigger(ANIM_TRIGGER_UNLOCK);

    [AnimatorEvent]
    private void Animator_UnlockSlot()
    {
        EffectHelper.CreateEffectUI(m_unlockFX, Owner);
        UIManager.Instance.GetUI<RankUpUI>()?.OnUnlockSlotTriggered();
    }
}
