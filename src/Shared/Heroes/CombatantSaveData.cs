namespace MORV.Shared;

/// <summary>The record of one of the player's heroes, even if it is still locked. Screens and encounters also create their own records.</summary>
public sealed class CombatantSaveData : IEquippable
{
    /// <summary>The value of <see cref="m_remainingHealthPerc"/> for an unhurt hero.</summary>
    public const float FULL_HEALTH = -1;

    private int m_combatantTID;
    public string m_inventoryID = InventoryHelpers.BAD_INVENTORY_GUID_STR;
    public ProgressionSaveData m_progress = new();
    public bool m_unlocked;

    /// <summary>The game mode in which a mercenary can fight; 0 for a hero.</summary>
    public int m_allowedTeamTypeTID;

    /// <summary>The fraction of health that the hero keeps between battles. Exactly 0 means dead.</summary>
    public float m_remainingHealthPerc = FULL_HEALTH;

    public int m_highestPurchaseableLevelSeen;

    /// <summary>
    /// The inventory id of the item in each gear slot. The item also refers to its hero, and only the service changes both references.
    /// </summary>
    public List<string> m_equippedItems = [];

    public List<SkillSaveData> m_skills = [];
    public List<TalentSaveData> m_talents = [];

    /// <summary>Unspent points by tier index.</summary>
    public List<int> m_talentPoints = [];

    public List<int> m_emptyGearSlotAlerts = [];

    public CombatantSaveData() { }

    public CombatantSaveData(int combatantTID, string inventoryID, ProgressionSaveData? progress, int allowedTeamTypeTID = 0)
    {
        m_combatantTID = combatantTID;
        m_inventoryID = inventoryID;
        m_allowedTeamTypeTID = allowedTeamTypeTID;
        m_progress.CopyFrom(progress);
    }

    /// <summary>From 0 to 1.</summary>
    public float HealthLeft => m_remainingHealthPerc < 0 ? 1 : m_remainingHealthPerc;

    public int CombatantTID => m_combatantTID;
    public string InventoryID => m_inventoryID;
    public ProgressionSaveData Progress => m_progress ??= new();
    public IReadOnlyList<string> EquippedItems => m_equippedItems;
    public IReadOnlyList<SkillSaveData> Skills => m_skills ??= [];
    public IReadOnlyList<TalentSaveData> Talents => m_talents ??= [];
    public bool IsMercenary => m_allowedTeamTypeTID != 0;

    public void EnsureValid()
    {
        m_progress ??= new();
        m_equippedItems ??= [];
        m_skills ??= [];
        m_talents ??= [];
        m_talentPoints ??= [];
        m_emptyGearSlotAlerts ??= [];
        m_skills.RemoveAll(skill => skill is null);
        m_skills.ForEach(skill => skill.EnsureValid());
    }

    public CombatantTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<CombatantTemplate>(m_combatantTID);

    /// <summary>Must be called after every change of the rank.</summary>
    public void UpdateStars() => Progress.m_stars = Math.Max(Progress.HeroRank, 0);

    public string GetEquippedItem(int slotIndex) =>
        m_equippedItems.ElementAtOrDefault(slotIndex) ?? InventoryHelpers.BAD_INVENTORY_GUID_STR;

    public void SetEquippedItem(int slotIndex, string inventoryID)
    {
        if (slotIndex < 0)
            return;
        while (m_equippedItems.Count <= slotIndex)
            m_equippedItems.Add(InventoryHelpers.BAD_INVENTORY_GUID_STR);
        m_equippedItems[slotIndex] = inventoryID;
    }

    /// <summary>The ids of all equipped items: gear first, then dice.</summary>
    public IEnumerable<string> GetWornItemIDs() =>
        m_equippedItems.Concat(Skills.SelectMany(skill => skill.m_equippedItems)).Where(
            id => !InventoryHelpers.IsBadInventoryID(id));

    public SkillSaveData? GetSkillSaveData(int skillTID) => m_skills.Find(skill => skill.SkillTID == skillTID);

    public int GetSkillIndex(int skillTID) => m_skills.FindIndex(skill => skill.SkillTID == skillTID);

    /// <summary>Replaces the record of a skill, or appends it if the index is the number of records.</summary>
    public void SetSkillData(int index, SkillSaveData skill)
    {
        if (index == m_skills.Count)
            m_skills.Add(skill);
        else if (index >= 0 && index < m_skills.Count)
            m_skills[index] = skill;
    }

    /// <summary>Replaces the contents of the list.</summary>
    [PublicAPI]
    public void GetEmptyGearSlotAlerts(List<int> slots)
    {
        slots.Clear();
        slots.AddRange(m_emptyGearSlotAlerts);
    }

    public bool ShowEmptyGearSlotAlert(int slot) => slot >= 0 && m_emptyGearSlotAlerts.Contains(slot);

    public bool ShowEmptyDiceSlotAlert(int skillTID, int slot) =>
        GetSkillSaveData(skillTID)?.m_emptySlotAlerts.Contains(slot) == true;

    public (int Power, int ItemPower) CalculatePowerRating(
        GameSession session, IReadOnlyList<ItemSaveData>? inventory,
        StatsComponent.EvaluatorType evaluator = StatsComponent.EvaluatorType.Player) =>
        PowerRatingHelpers.CalculatePowerRating(session, GetTemplate(session.Loader), Progress, evaluator, this, inventory);

    public int GetTalentPoints(int tierIndex) => m_talentPoints.ElementAtOrDefault(tierIndex);

    public void AddTalentPoints(int tierIndex, int delta)
    {
        while (m_talentPoints.Count <= tierIndex)
            m_talentPoints.Add(0);
        m_talentPoints[tierIndex] += delta;
    }

    public bool CanSpendTalentTierPoints(int tierIndex, int amount) => GetTalentPoints(tierIndex) >= amount;

    /// <summary>Counts unspent points, and those spent on the hero's talents.</summary>
    public int GetTotalNumTalentPointsOwned(TalentPointTierDescriptor? tier) => tier is null
        ? 0
        : GetTalentPoints(tier.m_tierIndex)
            + Talents.SelectMany(talent => talent.m_costsPaid).Where(cost => cost.ID == tier.ProductID).Sum(cost => cost.Amount);

    public bool CanPurchaseTalentFromTree(GameSettings gameSettings, int treeTID)
    {
        var trees = Talents.Select(talent => talent.m_talentTreeTID).ToHashSet();
        return trees.Contains(treeTID) || trees.Count < gameSettings.MaxNumTalentTreesSelected;
    }

    public override string ToString() => $"CombatantTID={m_combatantTID} {Progress}";
}
