namespace MORV.Client;

/// <summary>Gear in words: its stats, and the levels at which the locked ones open.</summary>
public sealed class GearDetails(StatsGearTypeComponent it) : OnScreen<StatsGearTypeComponent>(it), IItemDetails
{
    public static ItemLine LineOf(StatTemplate stat, float value) => stat.m_statType switch
    {
        StatTemplate.StatVariableType.Percentage0_100Stat => ItemLine.Counting(stat, value, "%"),
        StatTemplate.StatVariableType.IntStat => ItemLine.Counting(stat, value),
        _ => ItemLine.Counting(stat, value * 100, "%"),
    };

    public IEnumerable<ItemLine> Describe(ItemSaveData item, CombatantSaveData? wearer)
    {
        var modifications = It.GetStatModifications(item, Session);

        // The locked stats of a preview open at the same levels as those of the real piece.
        int milestone = (Session.GetItemSaveData(item.InventoryID) ?? item).Progress.m_level;
        foreach (var bonus in item.StatBonuses.Where(bonus => item.Instanced || bonus.Primary))
        {
            var stat = Session.Loader.Require<StatTemplate>(bonus.StatTID);
            if (!item.Instanced && It.PrimaryStatTIDs.Count > 1)
                yield break;
            if (bonus.UpgradeCount > 0)
                yield return LineOf(stat, modifications.Find(modification => modification.SaveData == bonus)?.Modification ?? 0);
            else if ((milestone = Session.GameSettings.GetNextMilestone(milestone)) < 0)
                yield break;
            else if (milestone <= item.Progress.m_level)
                yield return ItemLine.Saying(stat, "BAG_OPENS");
            else
                yield return ItemLine.Saying(stat, "BAG_AT_LEVEL", MadlibBlock.With("AMT", milestone + 1)) with { IsDormant = true };
        }
    }

    /// <summary>A milestone opens a locked stat; only when none is left does it strengthen one.</summary>
    public string DescribeUpgrade(ItemSaveData item, int levels)
    {
        int level = item.Progress.m_level;
        int passed = Session.GameSettings.m_itemMilestones.Count(milestone => milestone > level && milestone <= level + levels);
        int opened = Math.Min(passed, item.StatBonuses.Count(bonus => bonus.UpgradeCount == 0));
        LocalizationText text = opened == 0 ? "BAG_STATS_GROW" : opened == passed ? "BAG_STATS_OPEN" : "BAG_STATS_OPEN_AND_GROW";
        return passed == 0 ? "" : text.GetStringWithFormat(MadlibBlock.With("AMT1", opened).AddArg("AMT2", passed - opened));
    }
}
