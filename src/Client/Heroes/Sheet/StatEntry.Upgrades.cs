namespace MORV.Client;

// The animations for an increased stat. The new value is set first, and shown when the animation is triggered.
public sealed partial class StatEntry
{
    private const string LEVEL_UP_TRIGGER_NAME = "tLevelUp";

    /// <summary>The value from which a new row starts to count up.</summary>
    private const float NO_UPGRADE_VALUE = -1;

    [FromLayout, TemplateIDField] private readonly int m_upgradeFloatTextTID;

    /// <summary>Where the gain appears; null for the place of the value.</summary>
    [FromLayout] private readonly SceneObject? m_gainAnchor;

    /// <summary>How many seconds it takes to count up to a new value.</summary>
    [FromLayout] private readonly float m_statUpgradeSpeed = 0.1f;

    /// <summary>Whether only the gain floats up, without the value being counted up.</summary>
    [FromLayout] private readonly bool m_suppressStatValueAnimation;

    private float m_animatedUpgradeValue, m_previousUpgradeValue = NO_UPGRADE_VALUE;

    /// <summary>Counts up the rows whose stats increase, one after another.</summary>
    public static IEnumerator RevealGains(List<StatEntry> rows, float pause)
    {
        foreach (var row in rows.FindAll(row => row.InitData is { Rises: true }))
        {
            row.AnimateUpgrade();
            yield return Wait.Seconds(pause);
        }
    }

    public void PreviewUpgrade() => Refresh();

    /// <param name="upgradeLevel">Counted from 0. Locked stats that open by this level are marked.</param>
    /// <param name="overrideInit">False to leave unchanged whether the new value is shown.</param>
    public void ShowUpgrades(bool value, int upgradeLevel, bool overrideInit)
    {
        if (overrideInit)
            InitData?.ShowUpgradeText = value;
        m_previewLevel = upgradeLevel;
        Refresh();
    }

    /// <summary>Sets the value that <see cref="AnimateUpgrade"/> and <see cref="AnimateUnlock"/> will show. Until then nothing changes.</summary>
    public void SetAnimatedUpgradeValue(EntryInitData next)
    {
        m_animatedUpgradeValue = next.DisplayValue;
        if (InitData is { } old)
        {
            InitData = new(
                old.StatTID, old.DisplayValue, next.UpgradeValue, old.ShowUpgradeText, old.ShowCompareText, old.UnlockLevel,
                old.UpgradeCount, old.IsLockedStat) { IsOfItem = old.IsOfItem };
        }
    }

    public void ClearAnimatedUpgradeValue()
    {
        InitData = null;
        m_animatedUpgradeValue = 0;
    }

    /// <summary>Plays the animation. Without an animator, the new value appears at once.</summary>
    public void AnimateUpgrade()
    {
        if (Animator is { } animator)
            animator.SetTrigger(LEVEL_UP_TRIGGER_NAME);
        else
            ImmediateStatUpdate();
    }

    public void AnimateUnlock()
    {
        InitData?.UnlockStat();
        Refresh();
        AnimateUpgrade();
    }

    public void ImmediateStatUpdate()
    {
        if (InitData is not { } data)
            return;
        var gain = data.Shown(m_animatedUpgradeValue) - data.Shown(data.DisplayValue);
        if (gain > 0)
        {
            AudioManager.PlaySound("count");
            FloatTextUI.OpenUI(
                m_upgradeFloatTextTID, m_gainAnchor ?? m_statText.Owner, MadlibBlock.WithWords("TEXT", () => data.WriteGain(gain)));
        }
        if (!m_suppressStatValueAnimation)
            StartRoutine(CountUp(m_statText, data, data.DisplayValue, m_animatedUpgradeValue));
    }

    [AnimatorEvent]
    public void Animator_TriggerImmediateStatUpdate() => ImmediateStatUpdate();

    private IEnumerator CountUp(Label? text, EntryInitData data, float from, float to) => Smooth.Over(
        m_statUpgradeSpeed, t => text.SetWords(() => data.Write(float.Lerp(from, to, t))));
}
