namespace MORV.Client;

// What a row shows of an upgrade, before and after it is bought.
public sealed partial class StatEntry
{
    private readonly SceneObject? m_lockedStatAnchor, m_unlockedStatAnchor, m_willUpgradeAnchor, m_substatCountAnchor;
    private readonly Label? m_unlockLevelText, m_substatCountText;

    private int m_previewLevel;

    public void Refresh()
    {
        if (InitData is not { } data)
            return;

        m_statText.SetWords(() => data.Write(data.DisplayValue));
        m_upgradeText?.Owner.IsActive = data is { ShowUpgradeText: true, Gain: > 0 };
        m_upgradeText.SetText("SHEET_GAIN", MadlibBlock.WithWords("TEXT", data.WriteGain));
        m_lockedStatAnchor?.IsActive = data.IsLockedStat;
        m_unlockedStatAnchor?.IsActive = !data.IsLockedStat;
        m_willUpgradeAnchor?.IsActive = m_previewLevel >= data.UnlockLevel;
        m_unlockLevelText.SetText("BAG_AT_LEVEL", MadlibBlock.With("AMT", data.UnlockLevel + 1));
        m_substatCountAnchor?.IsActive = data is { IsLockedStat: false, UpgradeCount: > 1 };
        m_substatCountText.SetText("BAG_TIMES", MadlibBlock.With("AMT", data.UpgradeCount - 1));
    }

    public void PreviewUpgrade() => Refresh();

    /// <param name="upgradeLevel">From 0: a locked stat that opens by then says so.</param>
    /// <param name="overrideInit">False: whether the new value is shown stays as it was.</param>
    public void ShowUpgrades(bool value, int upgradeLevel, bool overrideInit)
    {
        if (overrideInit)
            InitData = InitData! with { ShowUpgradeText = value };
        m_previewLevel = upgradeLevel;
        Refresh();
    }

    /// <summary>Where <see cref="AnimateUpgrade"/> and <see cref="AnimateUnlock"/> will lead. Until then nothing changes.</summary>
    public void SetAnimatedUpgradeValue(EntryInitData next) => InitData = InitData! with { UpgradeValue = next.UpgradeValue };

    public void AnimateUpgrade() => StartRoutine(CountUp());

    public void AnimateUnlock()
    {
        InitData = InitData! with { IsLockedStat = false };
        Refresh();
        AnimateUpgrade();
    }
}
