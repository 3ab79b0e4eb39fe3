namespace MORV.Client;

/// <summary>One bonus of an amulet: locked, about to be unlocked, inactive for this hero, or active.</summary>
public sealed class AmuletBonusEntry : Component
{
    private const string LEVEL_UP_TRIGGER_NAME = "tLevelUp";

    // One visual for each state, of which one is shown.
    [FromLayout] private readonly AmuletBonusVisual m_lockedVisual = null!, m_previewVisual = null!;
    [FromLayout] private readonly AmuletBonusVisual m_disabledVisual = null!, m_enabledVisual = null!;

    /// <summary>The level that unlocks the bonus.</summary>
    [FromLayout] private readonly Label? m_unlockLevelText;

    [FromLayout, TemplateIDField] private readonly int m_upgradeFloatTextTID;
    [FromLayout] private readonly SceneObject? m_bonusIncreaseFloatTextAnchor;
    [FromLayout] private readonly Animator? m_animator;

    private AmuletSaveData.RequiredDescriptorTalent? m_bonus;
    private ProgressionSaveData? m_amuletProgress, m_previewProgress;
    private IReadOnlyList<int>? m_combatantDescriptors;
    private AmuletBonusVisual? m_currentVisual;
    private bool m_willUpgrade;

    /// <summary>How much the talent adds before the upgrade.</summary>
    private float m_currentVal;

    /// <summary>How much the talent adds after the upgrade.</summary>
    private float m_upgradeVal;

    /// <summary>Whether the upgrade that was previewed last would unlock or increase the bonus.</summary>
    public bool WillUpgrade => m_willUpgrade;

    /// <param name="bonus">If null, the entry keeps what it shows.</param>
    /// <param name="combatantDescriptors">The hero's descriptors. If null, every bonus counts as active.</param>
    public void Initialize(
        AmuletSaveData.RequiredDescriptorTalent? bonus, ProgressionSaveData? amuletProgress, IReadOnlyList<int>? combatantDescriptors)
    {
        m_bonus = bonus;
        m_amuletProgress = amuletProgress;
        m_combatantDescriptors = combatantDescriptors;
        Refresh(null);
    }

    /// <param name="previewProgress">The amulet's progress after the previewed upgrade. Null if there is no preview.</param>
    public void Refresh(ProgressionSaveData? previewProgress)
    {
        m_willUpgrade = false;
        m_previewProgress = previewProgress;
        m_currentVal = 0;
        m_upgradeVal = 0;
        if (m_bonus is null)
            return;
        m_currentVisual = RefreshVisualState();
        RefreshCurrentVisual();
    }

    /// <summary>Takes over the previewed level as the amulet's own, and animates the change.</summary>
    public void AnimateUpgrade()
    {
        if (m_currentVisual is null)
            return;
        m_amuletProgress = m_previewProgress;
        Refresh(null);
        UIUtils.SetTrigger(m_animator, LEVEL_UP_TRIGGER_NAME);
    }

    /// <param name="upgradeSpeed">In seconds.</param>
    public void AnimateUpgradeStatChange(float upgradeSpeed) => StartRoutine(AnimateUpgradeStatChangeCR(upgradeSpeed));

    public AmuletBonusVisual RefreshVisualState()
    {
        var settings = Session.GameSettings;
        var needs = m_bonus?.m_requiredDescriptorTID ?? tid.NULL;
        int level = m_amuletProgress?.m_level ?? MORVConsts.INVALID_INDEX, preview = m_previewProgress?.m_level ?? MORVConsts.INVALID_INDEX;
        var unlockLevel = settings.IsCombatClassDescriptor(needs) ? settings.AmuletClassBonusUnlockLevel
            : settings.IsElementDescriptor(needs) ? settings.AmuletElementBonusUnlockLevel
            : int.MinValue;
        var isLocked = level < unlockLevel;
        m_willUpgrade = settings.IsFactionDescriptor(needs) ? WillFactionBonusUpgrade(level, preview) : isLocked && preview >= unlockLevel;
        m_unlockLevelText.SetText("BAG_AT_LEVEL", MadlibBlock.With("AMT", unlockLevel + 1));
        m_unlockLevelText?.Owner.IsActive = isLocked && !m_willUpgrade;
        m_previewVisual.SetUnlockDisplay(isLocked);
        return ShowOnly(m_willUpgrade ? m_previewVisual
            : isLocked ? m_lockedVisual
            : m_combatantDescriptors?.Contains(needs) == false ? m_disabledVisual
            : m_enabledVisual);
    }

    public void RefreshCurrentVisual() => m_currentVisual?.Refresh(
        m_bonus?.m_requiredDescriptorTID ?? tid.NULL, Session.Loader.LoadAsset<TalentTemplate>(m_bonus?.m_talentTID ?? tid.NULL),
        (m_previewProgress ?? m_amuletProgress)?.m_level ?? MORVConsts.INVALID_INDEX);

    public bool WillFactionBonusUpgrade(int amuletLevel, int previewLevel)
    {
        if (Session.Loader.LoadAsset<TalentTemplate>(m_bonus?.m_talentTID ?? tid.NULL)?.m_talentBehavior is not StatTalentComponent stat)
            return false;
        m_currentVal = stat.GetDisplayValueForLevel(Session, amuletLevel);
        m_upgradeVal = stat.GetDisplayValueForLevel(Session, previewLevel);
        return m_currentVal < m_upgradeVal && !MathHelpers.Approximately(m_currentVal, m_upgradeVal);
    }

    private AmuletBonusVisual ShowOnly(AmuletBonusVisual shown)
    {
        foreach (var visual in (AmuletBonusVisual[])[m_lockedVisual, m_previewVisual, m_disabledVisual, m_enabledVisual])
            visual.Owner.IsActive = visual == shown;
        return shown;
    }

    private IEnumerator AnimateUpgradeStatChangeCR(float upgradeSpeed)
    {
        var start = m_currentVal;
        var gain = m_upgradeVal - m_currentVal;
        if (m_currentVisual is not { } visual || gain < 0 || MathHelpers.Approximately(gain, 0))
            yield break;
        FloatTextUI.OpenUI(
            m_upgradeFloatTextTID, "BAG_BONUS_GAINED", m_bonusIncreaseFloatTextAnchor ?? Owner, MadlibBlock.WithWords("AMT", () => visual.Write(gain)));
        var timer = new TimerAbsolute(upgradeSpeed);
        timer.Reset();
        while (timer.RemainingTime > 0)
        {
            m_currentVisual?.SetDisplayValue(start + gain * timer.NormalizedTime);
            yield return Wait.Frame;
        }

        m_currentVisual?.SetDisplayValue(start + gain);
    }
}
