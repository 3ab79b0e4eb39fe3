namespace MORV.Shared;

/// <summary>Gear with a primary stat that grows with the item's level, and secondary stats that are unlocked and improved at milestones.</summary>
public sealed class StatsGearTypeComponent : GearTypeComponent
{
    [TemplateIDField(typeof(StatTemplate))] private readonly List<int> m_primaryStatTIDs = [];
    [TemplateIDField(typeof(StatTemplate))] public List<int> m_secondaryStatTIDs = [];

    public IReadOnlyList<int> PrimaryStatTIDs => m_primaryStatTIDs;
    public override StatModification.Source PowerStatModificationSource => StatModification.Source.StatsGear;

    public override List<StatBonusV2SaveData> GetInitialStatBonuses(ProgressionSaveData progress, InventoryItemTemplate template,
        GameSession session, RNGContainer rng)
    {
        var settings = session.GameSettings;
        List<StatBonusV2SaveData> bonuses = [];
        List<int> pool = [.. m_secondaryStatTIDs.Distinct()];
        if (m_primaryStatTIDs.Count > 0)
        {
            bonuses.Add(new StatBonusV2SaveData(m_primaryStatTIDs[rng.Next(m_primaryStatTIDs.Count)], primary: true));
            pool.Remove(bonuses[0].StatTID);
        }

        for (var i = 0; i < settings.GearNumSecondaryStats && pool.Count > 0; i++)
        {
            bonuses.Add(new StatBonusV2SaveData(pool[rng.Next(pool.Count)], primary: false));
            pool.Remove(bonuses[^1].StatTID);
        }

        var upgrades = settings.GetStartingModCountForRarity(settings.GetRarityDescriptor(template.Descriptors))
            + settings.ItemMilestones.Count(milestone => milestone <= progress.m_level);
        for (var i = 0; i < upgrades; i++)
            Upgrade(bonuses, rng);
        return bonuses;
    }

    public override void ProgressionAdvanced(ItemSaveData saveData, ProgressionType progressionType, GameSession session,
        RNGContainer rng)
    {
        if (progressionType == ProgressionType.Level && session.GameSettings.ItemMilestones.Contains(saveData.Progress.m_level))
            Upgrade(saveData.StatBonuses, rng);
    }

    public override List<StatModification> GetStatModifications(ItemSaveData saveData, GameSession session,
        ProgressionSaveData? overrideProgression = null, CombatantInstance? owner = null)
    {
        var tables = new GearTables(session);
        List<StatModification> modifications = [];
        foreach (var bonus in saveData.StatBonuses)
        {
            if (tables.GetValue(bonus, overrideProgression ?? saveData.Progress) is not 0 and var value)
                modifications.Add(new StatModification(bonus.StatTID, value, PowerStatModificationSource, bonus));
        }
        return modifications;
    }

    /// <summary>Without a record, this is the power of the first primary stat on a new item.</summary>
    public override int GetPowerRating(InventoryItemTemplate template, ItemSaveData? saveData, GameSession session,
        ProgressionSaveData? overrideProgression = null)
    {
        var tables = new GearTables(session);
        var progress = overrideProgression ?? saveData?.Progress ?? template.GetStartingProgression(session.Loader);
        var bonuses = saveData?.StatBonuses ?? m_primaryStatTIDs.Take(1).Select(stat => new StatBonusV2SaveData(stat, primary: true));
        return (int)Math.Round(bonuses.Sum(bonus => tables.GetValue(bonus, progress) * tables.GetPowerPerPoint(bonus)));
    }

    /// <summary>Unlocks the first locked secondary stat. If there is none, improves a random one.</summary>
    private static void Upgrade(List<StatBonusV2SaveData> bonuses, RNGContainer rng)
    {
        var secondaries = bonuses.FindAll(bonus => !bonus.Primary);
        if (secondaries.Count == 0)
            return;
        var chosen = secondaries.Find(bonus => bonus.UpgradeCount == 0) ?? secondaries[rng.Next(secondaries.Count)];
        chosen.AddRolledValue((float)rng.NextDouble());
    }
}
