namespace MORV.Client;

// How a row shows that its stat has grown: first it learns where it will lead, then it is told to go there.
public sealed partial class StatEntry
{
    /// <summary>So long the last row of a reveal still counts.</summary>
    public const float SETTLE_SECONDS = 0.4f;

    private const string LEVEL_UP_TRIGGER_NAME = "tLevelUp";

    [TemplateIDField] private readonly int m_upgradeFloatTextTID;

    /// <summary>Where the gain appears. Null: on the value.</summary>
    private readonly SceneObject? m_gainAnchor;

    /// <summary>Seconds.</summary>
    private readonly float m_statUpgradeSpeed = 0.1f;

    /// <summary>The gain floats up, and the value stays.</summary>
    private readonly bool m_suppressStatValueAnimation;

    private float m_animatedUpgradeValue, m_previousGain;

    /// <summary>The rows that rise count up, one after another.</summary>
    public static IEnumerator RevealGains(List<StatEntry> rows, float pause)
    {
        foreach (var row in rows.FindAll(row => row.InitData is { Rises: true }))
        {
            row.AnimateUpgrade();
            yield return Wait.Seconds(pause);
        }
    }

    public void PreviewUpgrade() => Refresh();

    /// <param name="upgradeLevel">From 0: a locked stat that opens by then says so.</param>
    /// <param name="overrideInit">False: whether the new value is shown stays as it was.</param>
    public void ShowUpgrades(bool value, int upgradeLevel, bool overrideInit)
    {
        if (overrideInit)
            InitData?.ShowUpgradeText = value;
        m_previewLevel = upgradeLevel;
        Refresh();
    }

    /// <summary>Where <see cref="AnimateUpgrade"/> and <see cref="AnimateUnlock"/> will lead. Until then nothing changes.</summary>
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

    public void ClearAnimatedUpgradeValue() => (InitData, m_animatedUpgradeValue) = (null, 0);

    /// <summary>Without an animator the new value comes at once.</summary>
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
            StartRoutine(CountUp(data, m_animatedUpgradeValue));
    }

    [AnimatorEvent]
    private void Animator_TriggerImmediateStatUpdate() => ImmediateStatUpdate();

    private IEnumerator CountUp(EntryInitData data, float target) => Smooth.Over(
        m_statUpgradeSpeed, t => m_statText.SetWords(() => data.Write(float.Lerp(data.DisplayValue, target, t))));

    private IEnumerator CountGain(EntryInitData data, float from, float to) => Smooth.Over(
        m_statUpgradeSpeed, t => m_upgradeText.SetWords(() => data.WriteGain(t < 1 ? MathF.Truncate(float.Lerp(from, to, t)) : to)));
}
