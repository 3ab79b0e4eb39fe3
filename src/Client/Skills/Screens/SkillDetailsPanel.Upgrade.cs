namespace MORV.Client;

// The animation after an upgrade: first the new level, then either the changed cooldown or the new effects.
public sealed partial class SkillDetailsPanel
{
    private const string ANIM_SHOW_LEVEL_UPGRADE = "tUpgradeLevel", ANIM_SHOW_COOLDOWN_UPGRADE = "tUpgradeCooldown";
    private const string DESC_UPDATED_TRIGGER_NAME = "tDescriptionUpdated";

    /// <summary>How many seconds pass between the two parts.</summary>
    [FromLayout] private readonly float m_delayAfterLevelChange;

    [FromLayout, TemplateIDField] private readonly int m_upgradeFloatTextTID;

    private readonly List<int> m_newAugmentTIDs = [];
    private int m_cooldownDelta;

    /// <summary>Determines what will change. Must be called while the panel still has the old progress.</summary>
    public void PrepareForUpgrade(ProgressionSaveData? upgraded)
    {
        m_cooldownDelta = m_skillTemplate is not { } skill ? 0
            : skill.GetCooldownTurns(upgraded ?? m_progress) - skill.GetCooldownTurns(m_progress);
        FindNewAugments(upgraded);
    }

    public void FindNewAugments(ProgressionSaveData? upgraded)
    {
        m_newAugmentTIDs.Clear();
        m_newAugmentTIDs.AddRange(GetAugmentTIDs(upgraded).Except(GetAugmentTIDs(m_progress)));
    }

    public void AnimateUpgrade(int levelDelta, Action? onComplete) => StartRoutine(AnimateUpgradeCR(levelDelta, onComplete));

    private IEnumerator AnimateUpgradeCR(int levelDelta, Action? onComplete)
    {
        var animator = Owner.Get<Animator>();
        UIUtils.SetTrigger(animator, ANIM_SHOW_LEVEL_UPGRADE);
        FloatTextUI.OpenUI(m_upgradeFloatTextTID, m_gainAnchor, MadlibBlock.With("AMT", levelDelta));
        m_levelProgressionVisual?.Initialize(Raised(levelDelta), m_skillTemplate!.ProgressionMappingTID);
        yield return Wait.Seconds(m_delayAfterLevelChange);

        var changesCooldown = m_cooldownDelta != 0;
        UIUtils.SetTrigger(animator, changesCooldown ? ANIM_SHOW_COOLDOWN_UPGRADE : DESC_UPDATED_TRIGGER_NAME);
        if (changesCooldown)
            FloatTextUI.OpenUI(m_upgradeFloatTextTID, m_gainAnchor, MadlibBlock.With("AMT", m_cooldownDelta));

        // The callback replaces the rows of the effects, so the new ones are animated afterwards.
        onComplete?.Invoke();
        foreach (var augmentTID in changesCooldown ? [] : m_newAugmentTIDs)
            m_augmentEntries.FindEntry<AugmentEntry>(entry => entry.InitData?.Template?.TID == augmentTID)?.TriggerUnlockedAnimation();
    }
}
