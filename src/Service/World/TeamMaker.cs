namespace MORV.Service;

/// <summary>Makes teams that a player could own, for inhabitants and for nameless opponents. The same luck makes the same team.</summary>
/// <param name="rules">Nobody's session: it lends templates and dice.</param>
internal sealed class TeamMaker(GameSession rules)
{
    /// <summary>In percent: how often a place goes to the favourite faction, if it has somebody for it.</summary>
    private const int LOYALTY = 60;

    private readonly Dictionary<int, List<InventoryItemTemplate>> m_itemsByRarity = [];

    public TeamMakerSettings Settings { get; } = rules.Loader.Require<TeamMakerSettings>(tid.Of(TeamMakerSettings.PATH));

    /// <param name="strength">From 0 to 100.</param>
    /// <param name="favouriteFactionTID">0: none.</param>
    public PvPDefenseTeam Make(int strength, Luck luck, int favouriteFactionTID = tid.NULL)
    {
        strength = Math.Clamp(strength, 0, TeamMakerSettings.GREATEST_STRENGTH);
        rules.RNG = new(luck.Seed);
        List<ItemSaveData> items = [];
        List<CombatantSaveData> heroes = [];
        foreach (var template in ChooseHeroes(strength, luck, favouriteFactionTID))
        {
            var own = luck.For(template.TID);
            var hero = Train(template, strength, own);
            items.AddRange(Dress(hero, template, strength, own.For("gear")));
            items.AddRange(GiveDice(hero, template, strength, own.For("dice")));
            heroes.Add(hero);
        }
        return new(rules, heroes, items);
    }

    /// <summary>In their places: two who take blows and a third in front, and behind them one more and the healer.</summary>
    public List<CombatantTemplate> ChooseHeroes(int strength, Luck luck, int favouriteFactionTID)
    {
        var rarities = Settings.StageAt(strength).m_heroRarityTIDs;
        var free = luck.For("heroes").Shuffle(rules.GameSettings.m_unlockableCombatants.Select(rules.Loader.Require<CombatantTemplate>))
            .Where(hero => rarities.Exists(hero.m_descriptorTIDs.Contains)).ToList();
        var healer = Take(hero => Settings.m_healerTIDs.Contains(hero.TID));
        return [Take(StandsInFront), Take(StandsInFront), Take(_ => true), Take(hero => !StandsInFront(hero)), healer];

        bool StandsInFront(CombatantTemplate hero) => hero.GetCombatClass(rules) is { m_standsInFront: true };

        CombatantTemplate Take(Func<CombatantTemplate, bool> fits)
        {
            var isLoyal = luck.For("loyal").For(free.Count).Chance(LOYALTY);
            var hero = free.Where(fits).OrderByDescending(other => isLoyal && other.m_descriptorTIDs.Contains(favouriteFactionTID)).First();
            free.Remove(hero);
            return hero;
        }
    }

    private CombatantSaveData Train(CombatantTemplate template, int strength, Luck luck)
    {
        var hero = template.CreateSaveData(rules, $"{luck.NewGuid()}");
        hero.m_unlocked = true;
        hero.Progress.m_level = Math.Max(Settings.ValueAt(strength, stage => stage.m_heroLevel) - luck.For("level").Below(3), 0);
        hero.Progress.m_passivesUnlocked = Settings.StageAt(strength).m_passivesUnlocked;
        hero.Progress.SetHeroRank(Settings.ValueAt(strength, stage => stage.m_heroRank));
        hero.UpdateStars();
        hero.m_skills.ForEach(skill => skill.Progress.m_level = Settings.ValueAt(strength, stage => stage.m_skillLevel));
        return hero;
    }

    private IEnumerable<ItemSaveData> Dress(CombatantSaveData hero, CombatantTemplate template, int strength, Luck luck)
    {
        var faction = rules.GameSettings.GetFactionDescriptor(template.DescriptorTIDs);
        foreach (var (index, slot) in (template.GetCombatClass(rules)?.SlotInfos ?? []).Index().Where(entry => !entry.Item.IsLocked(hero)))
        {
            if (Find(strength, luck.For(index), item => InventoryHelpers.CanEquipItem(item, slot, faction, rules)) is { } gear)
                yield return Equip(hero, hero, index, gear, Settings.ValueAt(strength, stage => stage.m_itemLevel), luck.For(index));
        }
    }

    private IEnumerable<ItemSaveData> GiveDice(CombatantSaveData hero, CombatantTemplate template, int strength, Luck luck)
    {
        foreach (var (skillIndex, skill) in hero.Skills.Index())
        {
            var skillTemplate = rules.Loader.LoadAsset<SkillTemplate>(skill.SkillTID);
            foreach (var (index, slot) in (template.m_baseSkills.GetSlotInfoForSkill(skill.SkillTID)?.SlotInfos ?? []).Index())
            {
                if (slot.IsSkillLocked(hero, skillIndex, index))
                    continue;
                var own = luck.For(skillIndex).For(index);
                if (Find(strength, own, item => InventoryHelpers.CanEquipItemToSkill(item, skillTemplate, slot)) is { } die)
                    yield return Equip(hero, skill, index, die, Settings.ValueAt(strength, stage => stage.m_itemLevel), own);
                else if (rules.Loader.LoadAsset<InventoryItemTemplate>(slot.m_equipOnUnlockItemTID) is { } bare)
                    yield return Equip(hero, skill, index, bare, level: 0, own);
            }
        }
    }

    /// <returns>Null: they have found nothing for that slot yet.</returns>
    private InventoryItemTemplate? Find(int strength, Luck luck, Predicate<InventoryItemTemplate> fits)
    {
        if (!luck.For("found").Chance(Settings.ValueAt(strength, stage => stage.m_equippedShare)))
            return null;

        var rarity = Settings.StageAt(strength).m_itemRarityTID;
        if (!m_itemsByRarity.TryGetValue(rarity, out var items))
        {
            m_itemsByRarity[rarity] = items =
            [
                .. rules.ItemFactory.AllCreators.OfType<MORVInventoryItemCreator>().Select(creator => creator.GetTemplate(rules.Loader))
                    .OfType<InventoryItemTemplate>().Where(item => item.ContainsDescriptor(rarity)).OrderBy(item => item.TID),
            ];
        }
        return items.FindAll(fits) is [_, ..] fitting ? luck.For("which").Pick(fitting) : null;
    }

    private ItemSaveData Equip(CombatantSaveData hero, IEquippable holder, int slotIndex, InventoryItemTemplate template, int level, Luck luck)
    {
        var made = ItemSaveData.CreateItemSaveData(template, rules, createUninstanced: true);
        var item = new ItemSaveData(template.TID, $"{luck.NewGuid()}", made.Progress, made.StatBonuses, made.CombatDieData, made.AmuletData);
        var levels = ProgressionMappingTemplate.GetUpgradeLevelCostTable(template.m_progressionMappingTID, rules.Loader)?.ProgressCount ?? 1;
        while (item.Progress.m_level < Math.Min(level, levels - 1))
        {
            item.Progress.m_level++;
            template.ProgressionAdvanced(item, ProgressionType.Level, rules, rules.RNG);
        }
        item.EquippedToCombatant = hero.InventoryID;
        holder.SetEquippedItem(slotIndex, item.InventoryID);
        return item;
    }
}
