namespace MORV.Client;

/// <summary>Describes gear in words: its stats, and the levels that unlock further ones.</summary>
public sealed class GearDetails(StatsGearTypeComponent rule) : OnScreen<StatsGearTypeComponent>(rule), IItemDetails
{
    public IEnumerable<ItemLine> Describe(ItemSaveData item, CombatantSaveData? wearer)
    {
        var modifications = Rule.GetStatModifications(item, Session);

        // Uses the level of the real item, because a preview unlocks its stats at the same levels.
        var milestone = (Session.GetItemSaveData(item.InventoryID) ?? item).Progress.m_level;
        foreach (var bonus in item.StatBonuses.Where(bonus => item.Instanced || bonus.Primary))
        {
            var stat = Session.Loader.Require<StatTemplate>(bonus.StatTID);
            if (!item.Instanced && Rule.PrimaryStatTIDs.Count > 1)
                yield break;
            if (bonus.UpgradeCount > 0)
                yield return ItemLine.Of(stat, modifications.Find(modification => modification.SaveData == bonus)?.Modification ?? 0);
            else if ((milestone = Session.GameSettings.GetNextMilestone(milestone)) < 0)
                yield break;
            else if (milestone <= item.Progress.m_level)
                yield return ItemLine.Saying(stat, "BAG_OPENS");
            else
                yield return ItemLine.Saying(stat, "BAG_AT_LEVEL", MadlibBlock.With("AMT", milestone + 1)) with { IsDormant = true };
        }
    }
}
