namespace MORV.Client;

/// <summary>One bonus of an amulet: still locked, about to open, idle on this hero, or at work.</summary>
public sealed class AmuletBonusEntry : Component
{
    private const string LEVEL_UP_TRIGGER_NAME = "tLevelUp";

    // The same bonus in its four looks; one is shown.
    private readonly AmuletBonusVisual m_lockedVisual = null!, m_previewVisual = null!, m_disabledVisual = null!, m_enabledVisual = null!;

    /// <summary>Of a locked bonus: from which level on it counts.</summary>
    private readonly Label? m_unlockLevelText;

    [TemplateIDField] private readonly int m_upgradeFloatTextTID;
    private readonly SceneObject? m_bonusIncreaseFloatTextAnchor;
    private readonly Animator? m_animator;

    private AmuletSaveData.RequiredDescriptorTalent? m_bonus;
    private ProgressionSaveData? m_amuletProgress, m_previewProgress;
    private IReadOnlyList<int>? m_combatantDescriptors;
    private AmuletBonusVisual? m_currentVisual;
    private bool m_willUpgrade;

    /// <summary>What the talent gives now and after the upgrade, as a part of one.</summary>
    private float m_currentVal, m_upgradeVal;

    /// <summary>The upgrade that was looked at last would open or raise it.</summary>
    public bool WillUpgrade => m_willUpgrade;

    /// <param name="bonus">Null keeps what it shows.</param>
    /// <param name="combatantDescriptors">Null: it works for anybody.</param>
    public void Initialize(
        AmuletSaveData.RequiredDescriptorTalent? bonus, ProgressionSaveData? amuletProgress, IReadOnlyList<int>? combatantDescriptors)
    {
        m_bonus = bonus;
        m_amuletProgress = amuletProgress;
        m_combatantDescriptors = combatantDescriptors;
        Refresh(null);
    }

    /// <param name="previewProgress">Of the upgrade that is looked at; null: none.</param>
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

    /// <summary>From now on the amulet has the level that was looked at.</summary>
    public void AnimateUpgrade()
    {
        if (m_currentVisual is null)
            return;
        m_amuletProgress = m_previewProgress;
        Refresh(null);
        UIUtils.SetTrigger(m_animator, LEVEL_UP_TRIGGER_NAME);
    }

    /// <param name="upgradeSpeed">Seconds.</param>
    public void AnimateUpgradeStatChange(float upgradeSpeed) => StartRoutine(AnimateUpgradeStatChangeCR(upgradeSpeed));

    private AmuletBonusVisual RefreshVisualState()
    {
        var (settings, needs) = (Session.GameSettings, m_bonus!.m_requiredDescriptorTID);
        int level = m_amuletProgress?.m_level ?? MORVConsts.INVALID_INDEX, preview = m_previewProgress?.m_level ?? MORVConsts.INVALID_INDEX;
        var unlockLevel = settings.IsCombatClassDescriptor(needs) ? settings.m_amuletClassBonusUnlockLevel
            : settings.IsElementDescriptor(needs) ? settings.m_amuletElementBonusUnlockLevel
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

    private AmuletBonusVisual ShowOnly(AmuletBonusVisual shown)
    {
        foreach (var visual in (AmuletBonusVisual[])[m_lockedVisual, m_previewVisual, m_disabledVisual, m_enabledVisual])
            visual.Owner.IsActive = visual == shown;
        return shown;
    }

    private void RefreshCurrentVisual() => m_currentVisual?.Refresh(
        m_bonus!.m_requiredDescriptorTID, Session.Loader.LoadAsset<TalentTemplate>(m_bonus.m_talentTID),
        (m_previewProgress ?? m_amuletProgress)?.m_level ?? MORVConsts.INVALID_INDEX);

    private bool WillFactionBonusUpgrade(int amuletLevel, int previewLevel)
    {
        if (Session.Loader.LoadAsset<TalentTemplate>(m_bonus!.m_talentTID)?.m_talentBehavior is not StatTalentComponent stat)
            return false;
        m_currentVal = stat.GetDisplayValueForLevel(Session, amuletLevel);
        m_upgradeVal = stat.GetDisplayValueForLevel(Session, previewLevel);
        return m_currentVal < m_upgradeVal && !MathHelpers.Approximately(m_currentVal, m_upgradeVal);
    }

    private IEnumerator AnimateUpgradeStatChangeCR(float upgradeSpeed)
    {
        var (start, gain) = (m_currentVal, m_upgradeVal - m_currentVal);
        if (m_currentVisual is null || gain < 0 || MathHelpers.Approximately(gain, 0))
            yield break;
        FloatTextUI.OpenUI(
            m_upgradeFloatTextTID, "BAG_BONUS_GAINED", m_bonusIncreaseFloatTextAnchor ?? Owner, MadlibBlock.With("AMT", DisplayNumbers.OfBonus(gain)));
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
