namespace MORV.Client;

public sealed partial class GearDetailsPanel
{
    [FromLayout, TemplateIDField] private readonly int m_primaryStatEntryTID, m_primaryUpgradeStatEntryTID, m_secondaryStatEntryTID;

    /// <summary>The layout for random stats of an item that nobody owns yet.</summary>
    [FromLayout, TemplateIDField] private readonly int m_gearStatEntryHiddenTID;

    [FromLayout] private readonly SceneObject? m_primaryStatAnchor;

    /// <summary>One anchor for each row.</summary>
    [FromLayout] private readonly List<SceneObject> m_secondaryStatsAnchor = [];

    private readonly List<StatEntry> m_statsEntries = [];

    public void RecreateStats()
    {
        DestroyStats();
        CreateStats(createNewStats: true, refreshLockedStats: false);
    }

    public void DestroyStats() => GameObjectPool.ReleaseAllToPool(m_statsEntries);

    /// <param name="createNewStats">If false, existing rows are kept, and only receive the value that they will count up to.</param>
    /// <param name="refreshLockedStats">Whether this includes the rows of locked stats.</param>
    public void CreateStats(bool createNewStats, bool refreshLockedStats)
    {
        if (Item is not { } item || SlotEntry?.Instance is not { } instance)
            return;

        var now = instance.StatModifications;
        var preview = instance.CreatePreviewStatModifications(
            ProgressionHelpers.CreatePreviewProgressionState(item.Progress, ProgressionType.Level, NumLevelsToUpgrade), null);
        SeenStats = [];
        int milestone = item.Progress.m_level, secondaries = 0, row = 0;
        foreach (var bonus in item.StatBonuses.Where(bonus => bonus.StatTID != tid.NULL))
        {
            var unlockLevel = MORVConsts.INVALID_INDEX;
            if (bonus.UpgradeCount == 0)
            {
                unlockLevel = Session.GameSettings.GetNextMilestone(milestone);
                milestone = Math.Max(milestone, unlockLevel);
                if (unlockLevel < 0)
                    continue;
            }

            var upgraded = ValueIn(preview, bonus);

            // The upgrade may have added rows. Only those are created.
            if (!createNewStats && m_statsEntries.ElementAtOrDefault(row) is { InitData: { } shown } entry)
            {
                var target = refreshLockedStats || !shown.IsLockedStat ? upgraded : shown.UpgradeValue;
                entry.SetAnimatedUpgradeValue(new(bonus.StatTID, target, target, showUpgradeText: false));
            }
            else if (!AddStat(bonus, secondaries, new(
                bonus.StatTID, ValueIn(now, bonus), upgraded, showUpgradeText: IsUpgradePanel && bonus.Primary && !item.IsMaxLevel,
                unlockLevel: unlockLevel, upgradeCount: bonus.Primary ? MORVConsts.INVALID_INDEX : bonus.UpgradeCount,
                isLockedStat: bonus.UpgradeCount == 0) { IsOfItem = true }))
            {
                continue;
            }
            row++;
            secondaries += bonus.Primary ? 0 : 1;
        }
        m_substatsText?.Owner.IsActive = false;
    }

    /// <summary>Returns the place of a stat's row.</summary>
    /// <param name="secondaryCount">How many random stats are shown before it.</param>
    /// <returns>Null if there is no room for another random stat.</returns>
    public SceneObject? GetStatAnchor(StatBonusV2SaveData bonus, int secondaryCount) =>
        bonus.Primary ? m_primaryStatAnchor : m_secondaryStatsAnchor.ElementAtOrDefault(secondaryCount);

    private static float ValueIn(IEnumerable<StatModification> modifications, StatBonusV2SaveData bonus) =>
        modifications.FirstOrDefault(modification => ReferenceEquals(modification.SaveData, bonus))?.Modification ?? 0;

    private bool AddStat(StatBonusV2SaveData bonus, int secondaries, StatEntry.EntryInitData data)
    {
        if (GetStatAnchor(bonus, secondaries) is not { } anchor)
            return false;

        // The stats of an item that nobody owns yet are still random, except for a primary stat without alternatives.
        var isDrawn = !bonus.Primary || SlotEntry!.ItemTemplate?.m_subType is StatsGearTypeComponent { PrimaryStatTIDs.Count: > 1 };
        var layout = isDrawn && !Item!.Instanced ? m_gearStatEntryHiddenTID
            : !bonus.Primary ? m_secondaryStatEntryTID
            : IsUpgradePanel ? m_primaryUpgradeStatEntryTID : m_primaryStatEntryTID;
        if (GameObjectPool.GetFromPool<StatEntry>(layout, anchor) is not { } entry)
            return false;

        if (!data.IsLockedStat && !bonus.Primary)
            SeenStats!.Add(bonus.StatTID);
        entry.ObjectTransform.FullReset(resetAnchor: true);
        entry.Owner.IsActive = true;
        entry.Initialize(data);
        m_statsEntries.Add(entry);
        return true;
    }
}
