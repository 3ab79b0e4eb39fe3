namespace MORV.Shared;

/// <summary>A team: hero records in slots, with the items they wear. It can be set up by a player or spawned as a wave.</summary>
public class CombatTeam
{
    public const int FRONT_LINE_SIZE = 3;

    private List<CombatantSaveData?> m_combatants = [];
    private List<ItemSaveData> m_inventory = [];
    private Dictionary<int, List<AddedStatsData>>? m_addedStatsForPosition;

    public CombatTeam() { }

    /// <summary>Creates new fighters from templates. An id of 0 leaves the slot empty.</summary>
    /// <param name="minimumRank">Whether the fighters have the lowest rank, which unlocks their first skill, instead of none.</param>
    public CombatTeam(IEnumerable<int> combatantTIDs, bool minimumRank)
    {
        var progress = minimumRank ? new ProgressionSaveData(xp: 0, level: 0, itemRank: 0, heroRank: 0) : null;
        m_combatants.AddRange(combatantTIDs.Select(combatantTID => combatantTID == 0 ? null : NewRecord(combatantTID, progress)));
    }

    /// <summary>Creates a team from the player's own heroes. An unknown id leaves the slot empty.</summary>
    public CombatTeam(GameSession session, IEnumerable<string> inventoryIDs, bool omitInventory = false)
    {
        m_combatants.AddRange(inventoryIDs.Select(id => FindHero(session, id)));
        if (!omitInventory)
            RefreshInventory(session);
    }

    /// <summary>The records by slot, null for an empty one.</summary>
    public IReadOnlyList<CombatantSaveData?> Combatants => m_combatants;

    public IReadOnlyList<ItemSaveData> Inventory => m_inventory;

    /// <summary>Whether the back line is displayed first, in blocks of five, whatever the encounter says.</summary>
    [JsonIgnore] public bool UseStandardDisplayOrder { get; set; }

    /// <summary>The battle in which this is the player's team.</summary>
    [JsonIgnore] public CombatPhaseInitInfo? InitInfo { get; set; }

    public virtual StatsComponent.EvaluatorType TeamType => StatsComponent.EvaluatorType.Enemy;

    /// <summary>Whether the fighters are included in the battle's statistics.</summary>
    [JsonIgnore] public virtual bool AddCombatantsToLedger => false;

    /// <summary>The number of slots, including empty ones.</summary>
    public int CombatantCount => m_combatants.Count;

    public List<string> CombatantIDs => m_combatants.ConvertAll(hero => hero?.InventoryID ?? InventoryHelpers.BAD_INVENTORY_GUID_STR);
    public int FreeCombatantIndex => m_combatants.IndexOf(null);

    private IEnumerable<CombatantSaveData> Heroes => m_combatants.OfType<CombatantSaveData>();

    /// <summary>Creates the record of a fighter who isn't in the player's collection. The new id only distinguishes it from others.</summary>
    public static CombatantSaveData NewRecord(int combatantTID, ProgressionSaveData? progress) =>
        new(combatantTID, Guid.NewGuid().ToString(), progress, 0);

    public static bool IsCombatantValid(CombatantSaveData? hero) =>
        hero is { CombatantTID: not 0 } && !InventoryHelpers.IsBadInventoryID(hero.InventoryID);

    public virtual bool IsValid() => m_combatants.Exists(IsCombatantValid);

    public CombatantSaveData? GetCombatant(int index) => HasSlot(index) ? m_combatants[index] : null;

    public int FindCombatantIndex(string? inventoryID) =>
        m_combatants.FindIndex(hero => hero is not null && hero.InventoryID == inventoryID);

    [PublicAPI]
    public int GetHighestCombatantLevel() => Heroes.Max(hero => (int?)hero.Progress.m_level) ?? 0;

    public virtual int GetTeamPower(GameSession session) =>
        Heroes.Sum(hero => hero.CalculatePowerRating(session, m_inventory, TeamType).Power);

    public IReadOnlyList<AddedStatsData>? GetAddedStatsForPosition(int position) => m_addedStatsForPosition?.GetValueOrDefault(position);

    public void SetAddedStats(Dictionary<int, List<AddedStatsData>>? addedStatsForPosition) =>
        m_addedStatsForPosition = addedStatsForPosition;

    public void SetCombatantAtIndex(GameSession session, CombatantSaveData? hero, int index, bool refresh = true)
    {
        if (!HasSlot(index))
            return;
        m_combatants[index] = hero;
        if (refresh)
            RefreshInventory(session);
    }

    /// <summary>Moves a hero. A hero who was in that slot leaves the team.</summary>
    public void MoveCombatantToIndex(GameSession session, string inventoryID, int index)
    {
        var from = FindCombatantIndex(inventoryID);
        if (from < 0 || from == index || !HasSlot(index))
            return;
        SwapCombatants(from, index);
        SetCombatantAtIndex(session, null, from);
    }

    public void SwapCombatants(int a, int b)
    {
        if (HasSlot(a) && HasSlot(b))
            (m_combatants[a], m_combatants[b]) = (m_combatants[b], m_combatants[a]);
    }

    public bool ReplaceCombatant(GameSession session, string inventoryID, CombatantSaveData? hero)
    {
        var index = FindCombatantIndex(inventoryID);
        SetCombatantAtIndex(session, hero, index);
        return index >= 0;
    }

    public bool RemoveCombatant(GameSession session, string inventoryID) => ReplaceCombatant(session, inventoryID, null);

    public void RemoveDeadCombatants() =>
        m_combatants = m_combatants.ConvertAll(hero => hero is { m_remainingHealthPerc: 0 } ? null : hero);

    /// <summary>Updates a team that was saved by an old release: its stat bonuses, and stars from before there were ranks.</summary>
    public void CheckForPersistDataUpdates(GameSession session)
    {
        foreach (var item in m_inventory)
            item.CheckForStatBonusUpdate(session);
        foreach (var progress in Heroes.Select(hero => hero.Progress))
        {
            if (progress is { m_heroRankFlags: HeroRankFlags.None, m_stars: > 0 }
                && session.GameSettings.StarToRankTable.Find(row => row.Star == progress.m_stars) is { } conversion)
            {
                progress.SetHeroRank(conversion.Rank);
            }
        }
    }

    /// <summary>Puts a record into a slot, adding slots if necessary.</summary>
    public void Place(CombatantSaveData? record, int position)
    {
        while (m_combatants.Count <= position)
            m_combatants.Add(null);
        m_combatants[position] = record;
    }

    public void AddItem(ItemSaveData item) => m_inventory.Add(item);

    public void AddCombatantFromInstanceInfo(GameSession session, CombatantInstanceInfo info)
    {
        var template = session.Loader.LoadAsset<CombatantTemplate>(info.m_combatantTID);
        var record = template is null ? null : NewRecord(template.TID, info.GetCombatantProgressionSaveData());
        foreach (var skill in template?.m_baseSkills.ActivatableSkills ?? [])
        {
            if (skill.CreateSaveData(session) is { } saveData)
                record!.SetSkillData(record.Skills.Count, saveData);
        }
        m_combatants.Add(record);
    }

    public void RefreshInventory(GameSession session)
    {
        var worn = Heroes.SelectMany(hero => hero.GetWornItemIDs()).ToHashSet();
        m_inventory = [.. session.ItemSaveDatas.Where(item => worn.Contains(item.InventoryID))];
    }

    /// <summary>Replaces each record with a copy of what a battle needs, so that later changes to the heroes don't affect the team.</summary>
    [PublicAPI]
    public void RefreshCombatantSaveDataList(GameSession session) =>
        m_combatants = m_combatants.ConvertAll(slot => FindHero(session, slot?.InventoryID) is { } hero ? CloneForCombat(hero) : null);

    /// <summary>Returns the records in the order in which screens list them: the back line first.</summary>
    public List<CombatantSaveData?> GetCombatantsInDisplayOrder(GameSession session, EncounterCardTemplate? card, CombatTeamID side)
    {
        var size = session.GameSettings.MaxTeamSize;
        var (first, last) = card?.GetBacklineRanges(side) ?? (-1, -1);
        var positions = Enumerable.Range(0, CombatantCount);
        var ordered = UseStandardDisplayOrder && CombatantCount % size == 0
            ? positions.OrderBy(position => position / size).ThenBy(position => position % size < FRONT_LINE_SIZE)
            : positions.OrderBy(position => position < first || position > last);
        return [.. ordered.Select(GetCombatant)];
    }

    /// <summary>Returns the records in the order for the player's side of the battle, or slot by slot if there is no battle.</summary>
    public virtual List<CombatantSaveData?> GetCombatantsInDisplayOrder(GameSession session) =>
        GetCombatantsInDisplayOrder(session, InitInfo?.EncounterCard, CombatTeamID.Player);

    /// <summary>Splits the team into several of the same class, each with at most this many slots. They share the records and items.</summary>
    public List<CombatTeam> Split(int size) => [.. m_combatants.Chunk(size).Select(WithSlots)];

    /// <summary>Returns a team with the same records and items in new lists, which a battle can change.</summary>
    public CombatTeam Copy() => WithSlots(m_combatants);

    protected static CombatantSaveData? FindHero(GameSession session, string? inventoryID) =>
        InventoryHelpers.IsBadInventoryID(inventoryID) ? null : session.GetCombatantSaveData(inventoryID!);

    private static CombatantSaveData CloneForCombat(CombatantSaveData hero) =>
        new(hero.CombatantTID, hero.InventoryID, hero.Progress, 0)
        {
            m_equippedItems = [.. hero.EquippedItems],
            m_skills = [.. hero.Skills.Select(skill => new SkillSaveData(skill.SkillTID, skill.Progress, skill.m_equippedItems))],
            m_talents = [.. hero.Talents],
            m_remainingHealthPerc = hero.m_remainingHealthPerc,
        };

    private bool HasSlot(int index) => index >= 0 && index < m_combatants.Count;

    private CombatTeam WithSlots(IEnumerable<CombatantSaveData?> slots)
    {
        var team = (CombatTeam)MemberwiseClone();
        team.m_combatants = [.. slots];
        team.m_inventory = [.. m_inventory];
        return team;
    }
}

/// <summary>A team of enemies, given by their templates.</summary>
public sealed class PvEDefenseTeam(IEnumerable<int> combatantTIDs) : CombatTeam(combatantTIDs, minimumRank: false);
