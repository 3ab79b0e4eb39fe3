namespace MORV.Client;

public sealed partial class GearDetailsPanel
{
    [FromLayout] private readonly Label? m_substatsText;

    // The madlibs of these texts: AMT1 is the number of unlocked stats, AMT2 that of increased ones, TEXT the added text about the latter.
    [FromLayout] private readonly LocalizationText m_statsIncreasedText = "BAG_STATS_GROW", m_statsUnlockedText = "BAG_STATS_OPEN";
    [FromLayout] private readonly LocalizationText m_andStatsIncreasedText = "BAG_AND_STATS_GROW";

    // In seconds.
    [FromLayout] private readonly float m_delayBetweenUnlocks = 0.3f, m_delayUpgrades = 0.1f;

    public override void AnimateUpgrade(Action? onComplete)
    {
        CreateStats(createNewStats: false, refreshLockedStats: true);
        StartRoutine(LerpUpgradeValuesCoroutine(onComplete));
    }

    public override void ShowUpgrades(int upgradeByXLevels, bool overrideInit, bool showPreview)
    {
        if (Item is not { } item)
            return;

        base.ShowUpgrades(upgradeByXLevels, overrideInit, showPreview);
        var canUpgrade = !item.IsMaxLevel;
        var levels = canUpgrade ? upgradeByXLevels : 0;
        RecreateStats();
        m_statsEntries.ForEach(entry => entry.ShowUpgrades(upgradeByXLevels > 0, item.Progress.m_level + levels, overrideInit));
        if (!showPreview)
            return;

        var preview = new ProgressionSaveData(item.Progress);
        preview.m_level += levels;
        ItemEntry?.UpdateForProgress(preview, isPreview: canUpgrade);
        var milestones = Session.GameSettings.ItemMilestones.Count(
            milestone => milestone > item.Progress.m_level && milestone <= preview.m_level);
        SetUpgradePower(PowerAt(preview), isLeast: milestones > 0);
        foreach (var entry in m_statsEntries.Where(entry => entry.InitData is { IsLockedStat: false, Rises: true }))
            entry.PreviewUpgrade();
        DescribeMilestones(item, milestones);
    }

    /// <summary>Says what the milestones do. Each unlocks a locked stat; only if none is left, it increases one.</summary>
    private void DescribeMilestones(ItemSaveData item, int passed)
    {
        int opened = Math.Min(passed, item.StatBonuses.Count(bonus => !bonus.Primary && bonus.UpgradeCount == 0)), grown = passed - opened;
        var values = MadlibBlock.With("AMT1", opened).AddArg("AMT2", grown)
            .AddWords("TEXT", () => grown > 0 ? m_andStatsIncreasedText.GetStringWithFormat(MadlibBlock.With("AMT2", grown)) : "");
        m_substatsText.SetText(opened > 0 ? m_statsUnlockedText : m_statsIncreasedText, values);
        m_substatsText?.Owner.IsActive = passed > 0;
    }

    /// <summary>Animates the increased stats first, then level and power, then the unlocked stats.</summary>
    private IEnumerator LerpUpgradeValuesCoroutine(Action? onComplete)
    {
        TriggerUpgradeAnimation();
        foreach (var entry in m_statsEntries.FindAll(entry => entry.InitData is { IsLockedStat: false, Rises: true }))
        {
            entry.AnimateUpgrade();
            yield return Wait.Seconds(m_delayUpgrades);
        }

        var gains = FloatGains();
        yield return LerpUpgradeValues(gains.Level, gains.Power);

        var level = Item?.Progress.m_level ?? 0;
        foreach (var entry in m_statsEntries.FindAll(entry => entry.InitData is { IsLockedStat: true } data && data.UnlockLevel <= level))
        {
            entry.AnimateUnlock();
            yield return Wait.Seconds(m_delayBetweenUnlocks);
        }
        onComplete?.Invoke();
    }
}
