namespace MORV.Service;

/// <summary>Makes teams that a player could own, for inhabitants and for nameless opponents. The same random value makes the same team.</summary>
/// <param name="rules">A session without a player, which provides templates and dice.</param>
internal sealed class TeamMaker(GameSession rules)
{
    private const int LOYALTY = 60;

    private readonly Dictionary<int, List<InventoryItemTemplate>> m_itemsByDescriptor = [];
    private readonly Dictionary<(int DescriptorTID, object? Place, int FactionTID), List<InventoryItemTemplate>> m_itemsByPlace = [];

    public TeamMakerSettings Settings { get; } = rules.Loader.Require<TeamMakerSettings>(tid.Of(TeamMakerSettings.PATH));

    /// <param name="strength">From 0 to 100.</param>
    /// <param name="favouriteFactionTID">0 for none.</param>
    public PvPDefenseTeam Make(int strength, StableRandom random, int favouriteFactionTID = tid.NULL, int teamCount = 1)
    {
        strength = Math.Clamp(strength, 0, TeamMakerSettings.MAX_STRENGTH);
        return Make(ChooseHeroes(strength, random, favouriteFactionTID, teamCount), PlanFor(strength), random);
    }

    /// <summary>Makes a team without items, and without calculating its power. The heroes are the same as in the complete team.</summary>
    public PvPDefenseTeam MakePreview(int strength, StableRandom random, int favouriteFactionTID)
    {
        var plan = PlanFor(strength);
        return new(0, ChooseHeroes(strength, random, favouriteFactionTID).Select(template =>
        {
            var hero = CombatTeam.NewRecord(template.TID, progress: null);
            Raise(hero, plan, random.For(template.TID));
            return hero;
        }), []);
    }

    /// <summary>Makes a team of these heroes, with the levels and items of the plan.</summary>
    public PvPDefenseTeam Make(IEnumerable<CombatantTemplate> chosen, TeamPlan plan, StableRandom random)
    {
        rules.RNG = new(random.Seed);
        List<ItemSaveData> items = [];
        List<CombatantSaveData> heroes = [];
        foreach (var template in chosen)
        {
            var own = random.For(template.TID);
            var hero = Train(template, plan, own);
            items.AddRange(GiveGear(hero, template, plan, own.For("gear")));
            items.AddRange(GiveDice(hero, template, plan, own.For("dice")));
            heroes.Add(hero);
        }
        return new(rules, heroes, items);
    }

    /// <summary>
    /// Chooses heroes in the order of their positions: two for the front row, one of any class, one for the back row, and a healer. Later
    /// teams get whoever is left.
    /// </summary>
    /// <param name="loyalty">How likely, in percent, each position prefers a hero of the favourite faction.</param>
    public List<CombatantTemplate> ChooseHeroes(int strength, StableRandom random, int favouriteFactionTID, int teamCount = 1, int loyalty = LOYALTY)
    {
        var rarities = Settings.StageAt(strength).m_heroRarityTIDs;
        var free = random.For("heroes").Shuffle(rules.GameSettings.UnlockableCombatants.Select(rules.Loader.Require<CombatantTemplate>))
            .Where(hero => rarities.Exists(hero.DescriptorTIDs.Contains)).ToList();
        return [.. Enumerable.Range(0, teamCount).SelectMany(_ => TakeTeam())];

        List<CombatantTemplate> TakeTeam()
        {
            var healer = Take(hero => Settings.m_healerTIDs.Contains(hero.TID));
            return [Take(StandsInFront), Take(StandsInFront), Take(_ => true), Take(hero => !StandsInFront(hero)), healer];
        }

        bool StandsInFront(CombatantTemplate hero) => hero.GetCombatClass(rules) is { m_standsInFront: true };

        CombatantTemplate Take(Func<CombatantTemplate, bool> fits)
        {
            var isLoyal = random.For("loyal").For(free.Count).Chance(loyalty);
            var hero = free.OrderByDescending(fits)
                .ThenByDescending(other => isLoyal && other.DescriptorTIDs.Contains(favouriteFactionTID)).First();
            free.Remove(hero);
            return hero;
        }
    }

    private TeamPlan PlanFor(int strength)
    {
        var stage = Settings.StageAt(strength);
        var itemLevel = Settings.ValueAt(strength, stage => stage.m_itemLevel);
        return new()
        {
            HeroLevel = Settings.ValueAt(strength, stage => stage.m_heroLevel),
            LevelSpread = 3,
            HeroRank = Settings.ValueAt(strength, stage => stage.m_heroRank),
            SkillLevel = Settings.ValueAt(strength, stage => stage.m_skillLevel),
            GearLevel = itemLevel,
            DieLevel = itemLevel,
            EquippedShare = Settings.ValueAt(strength, stage => stage.m_equippedShare),
            PassivesUnlocked = stage.m_passivesUnlocked,
            GearDescriptorTIDs = [stage.m_itemRarityTID],
            DieDescriptorTIDs = [stage.m_itemRarityTID],
        };
    }

    private CombatantSaveData Train(CombatantTemplate template, TeamPlan plan, StableRandom random)
    {
        var hero = template.CreateSaveData(rules, $"{random.NewGuid()}");
        Raise(hero, plan, random);
        hero.Progress.m_passivesUnlocked = plan.PassivesUnlocked;
        hero.m_skills.ForEach(skill => skill.Progress.m_level = plan.SkillLevel);
        return hero;
    }

    private static void Raise(CombatantSaveData hero, TeamPlan plan, StableRandom random)
    {
        hero.m_unlocked = true;
        hero.Progress.m_level = Math.Max(plan.HeroLevel - random.For("level").Below(plan.LevelSpread), 0);
        hero.Progress.SetHeroRank(plan.HeroRank);
        hero.UpdateStars();
    }

    private IEnumerable<ItemSaveData> GiveGear(CombatantSaveData hero, CombatantTemplate template, TeamPlan plan, StableRandom random)
    {
        var faction = rules.GameSettings.GetFactionDescriptor(template.DescriptorTIDs);
        foreach (var (index, slot) in (template.GetCombatClass(rules)?.SlotInfos ?? []).Index().Where(entry => !entry.Item.IsLocked(hero)))
        {
            if (Find(plan.GearDescriptorTIDs, (slot, faction), plan, random.For(index),
                item => InventoryHelpers.CanEquipItem(item, slot, faction, rules)) is { } gear)
                yield return Equip(hero, hero, index, gear, plan.GearLevel, random.For(index));
        }
    }

    private IEnumerable<ItemSaveData> GiveDice(CombatantSaveData hero, CombatantTemplate template, TeamPlan plan, StableRandom random)
    {
        foreach (var (skillIndex, skill) in hero.Skills.Index())
        {
            var skillTemplate = rules.Loader.LoadAsset<SkillTemplate>(skill.SkillTID);
            foreach (var (index, slot) in (template.m_baseSkills.GetSlotInfoForSkill(skill.SkillTID)?.SlotInfos ?? []).Index())
            {
                if (slot.IsSkillLocked(hero, skillIndex, index))
                    continue;
                var own = random.For(skillIndex).For(index);
                if (Find(plan.DieDescriptorTIDs, (skillTemplate, tid.NULL), plan, own,
                    item => InventoryHelpers.CanEquipItemToSkill(item, skillTemplate, slot)) is { } die)
                    yield return Equip(hero, skill, index, die, plan.DieLevel, own);
                else if (rules.Loader.LoadAsset<InventoryItemTemplate>(slot.m_equipOnUnlockItemTID) is { } bare)
                    yield return Equip(hero, skill, index, bare, level: 0, own);
            }
        }
    }

    /// <param name="place">Everything that <paramref name="fits"/> depends on: the slot or skill, and the faction.</param>
    /// <returns>Null if they have no item for that slot yet.</returns>
    private InventoryItemTemplate? Find(
        IReadOnlyList<int> descriptorTIDs, (object? Slot, int FactionTID) place, TeamPlan plan, StableRandom random,
        Func<InventoryItemTemplate, bool> fits)
    {
        if (!random.For("found").Chance(plan.EquippedShare))
            return null;
        List<InventoryItemTemplate> fitting = [.. descriptorTIDs.SelectMany(FittingItems)];
        return fitting.Count > 0 ? random.For("which").Pick(fitting) : null;

        // PERF: cached, because a team has fifty slots, and a leaderboard shows the power of a hundred teams.
        List<InventoryItemTemplate> FittingItems(int descriptorTID)
        {
            var key = (descriptorTID, place.Slot, place.FactionTID);
            if (!m_itemsByPlace.TryGetValue(key, out var items))
                m_itemsByPlace[key] = items = [.. ItemsWith(descriptorTID).Where(fits)];
            return items;
        }
    }

    private List<InventoryItemTemplate> ItemsWith(int descriptorTID)
    {
        if (!m_itemsByDescriptor.TryGetValue(descriptorTID, out var items))
        {
            m_itemsByDescriptor[descriptorTID] = items =
            [
                .. rules.ItemFactory.AllCreators.OfType<MORVInventoryItemCreator>().Select(creator => creator.GetTemplate(rules.Loader))
                    .OfType<InventoryItemTemplate>().Where(item => item.ContainsDescriptor(descriptorTID)).OrderBy(item => item.TID),
            ];
        }
        return items;
    }

    private ItemSaveData Equip(CombatantSaveData hero, IEquippable holder, int slotIndex, InventoryItemTemplate template, int level, StableRandom random)
    {
        var made = ItemSaveData.CreateItemSaveData(template, rules, createUninstanced: true);
        var item = new ItemSaveData(template.TID, $"{random.NewGuid()}", made.Progress, made.StatBonuses, made.CombatDieData, made.AmuletData);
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
