namespace MORV.Shared;

/// <summary>The record of an individual item, either of the player or created by a screen or for an enemy.</summary>
public sealed class ItemSaveData
{
    private string m_inventoryID = InventoryHelpers.BAD_INVENTORY_GUID_STR;
    private int m_itemTID;
    private readonly ProgressionSaveData m_progress = new();
    private List<StatBonusSaveData>? m_statBonuses;
    private List<StatBonusV2SaveData> m_statBonusesV2 = [];
    private CombatDieSaveData? m_combatDieData;
    private AmuletSaveData? m_amuletData;
    private string m_equippedToCombatant = InventoryHelpers.BAD_INVENTORY_GUID_STR;
    private bool m_locked;

    public ItemSaveData() { }

    public ItemSaveData(int itemTID, string inventoryID, ProgressionSaveData? progress = null,
        IEnumerable<StatBonusV2SaveData>? statBonuses = null, CombatDieSaveData? combatDieData = null,
        AmuletSaveData? amuletData = null, string? equippedToCombatant = null, bool locked = false)
    {
        m_itemTID = itemTID;
        m_inventoryID = inventoryID;
        m_locked = locked;
        m_statBonusesV2 = [.. statBonuses ?? []];
        m_combatDieData = combatDieData;
        m_amuletData = amuletData;
        m_progress.CopyFrom(progress);
        EquippedToCombatant = equippedToCombatant;
    }

    /// <summary>
    /// Stat bonuses, die data and amulet data are shared with the original. Use <see cref="DeepCopy"/> for an item that will be changed.
    /// </summary>
    public ItemSaveData(ItemSaveData other) => CopyFrom(other);

    public string InventoryID => m_inventoryID;
    public int ItemTID => m_itemTID;
    public ProgressionSaveData Progress => m_progress;
    public List<StatBonusV2SaveData> StatBonuses => m_statBonusesV2;
    public CombatDieSaveData? CombatDieData => m_combatDieData;
    public AmuletSaveData? AmuletData => m_amuletData;

    /// <summary>Whether somebody owns the item.</summary>
    public bool Instanced => !InventoryHelpers.IsBadInventoryID(m_inventoryID);

    public bool IsEquipped => !InventoryHelpers.IsBadInventoryID(m_equippedToCombatant);

    /// <summary>
    /// The inventory id of the hero who has equipped the item, or <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/> if nobody has.
    /// </summary>
    [JsonIgnore, System.Diagnostics.CodeAnalysis.AllowNull]
    public string EquippedToCombatant
    {
        get => m_equippedToCombatant;
        set => m_equippedToCombatant = string.IsNullOrEmpty(value) ? InventoryHelpers.BAD_INVENTORY_GUID_STR : value;
    }

    /// <summary>Whether the player has locked the item, so that it can't be sold or destroyed.</summary>
    [JsonIgnore]
    public bool Locked { get => m_locked; set => m_locked = value; }

    /// <summary>Creates a new item, using the session's random number generator.</summary>
    /// <param name="duplicateValidator">Returns whether an inventory id is already in use.</param>
    public static ItemSaveData CreateItemSaveData(InventoryItemTemplate template, GameSession session,
        Predicate<string>? duplicateValidator = null, bool createUninstanced = false)
    {
        var id = InventoryHelpers.BAD_INVENTORY_GUID_STR;
        while (!createUninstanced && (InventoryHelpers.IsBadInventoryID(id) || duplicateValidator?.Invoke(id) == true))
            id = Guid.NewGuid().ToString();

        // Each of these three calls may draw random numbers, so their order matters.
        var progress = template.GetStartingProgression(session.Loader);
        return new ItemSaveData(template.TID, id, progress,
            template.GetInitialStatBonuses(progress, session, session.RNG),
            template.GenerateCombatDieData(progress, session, session.RNG),
            template.GenerateAmuletData(progress, session, session.RNG));
    }

    public void CopyFrom(ItemSaveData other, ProgressionSaveData? overrideProgression = null)
    {
        if (overrideProgression is not null || other != this)
            m_progress.CopyFrom(overrideProgression ?? other.m_progress);
        m_inventoryID = other.m_inventoryID;
        m_itemTID = other.m_itemTID;
        m_equippedToCombatant = other.m_equippedToCombatant;
        m_locked = other.m_locked;
        m_statBonuses = other.m_statBonuses;
        m_statBonusesV2 = [.. other.m_statBonusesV2];
        m_combatDieData = other.m_combatDieData;
        m_amuletData = other.m_amuletData;
    }

    public ItemSaveData DeepCopy() => SerializerBridge.Copy(this);

    public InventoryItemTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<InventoryItemTemplate>(m_itemTID);

    [PublicAPI]
    public int GetProgressionMappingTID(AssetLoader loader) => GetTemplate(loader)?.m_progressionMappingTID ?? 0;

    public List<int>? GetAmuletBonusTalentTIDs(IReadOnlyList<int>? combatantDescriptors, GameSession session,
        bool appliedTalentsOnly) =>
        m_amuletData?.GetBonusTalentTIDs(m_progress, combatantDescriptors, session, appliedTalentsOnly);

    /// <summary>Changes the item's template. The primary stat of gear becomes one of the new template's primary stats.</summary>
    public void RemapItemTo(InventoryItemTemplate template, GameSession session)
    {
        m_itemTID = template.TID;
        if (template.m_subType is not StatsGearTypeComponent { PrimaryStatTIDs: { Count: > 0 } primaries })
            return;
        if (session.Loader.LoadAsset<StatTemplate>(primaries[session.RNG.Next(primaries.Count)]) is { } stat)
            m_statBonusesV2.Find(bonus => bonus.Primary)?.RemapStatTo(stat);
    }

    /// <summary>Converts stat bonuses in the old save format. If one of them can't be converted, none are.</summary>
    /// <returns>Whether the bonuses were converted.</returns>
    public bool CheckForStatBonusUpdate(GameSession session)
    {
        if (m_statBonuses is not { Count: > 0 }
            || session.Loader.LoadAsset<GearStatValuesTemplate>(session.GameSettings.OldGearSecondaryStatValues) is null)
        {
            return false;
        }

        var tables = new GearTables(session);
        List<StatBonusV2SaveData?> converted =
            [.. m_statBonuses.OfType<StatBonusSaveData>().Select(old => old.Convert(tables, m_progress))];
        if (converted.Contains(null))
            return false;
        m_statBonusesV2.AddRange(converted.OfType<StatBonusV2SaveData>());
        m_statBonuses = null;
        return true;
    }

    public bool ShouldSerializem_progress() => m_progress.m_xp != 0 || m_progress.m_level != 0 || m_progress.m_stars != 0;

    public bool ShouldSerializem_statBonuses() => m_statBonuses?.Count > 0;

    public bool ShouldSerializem_statBonusesV2() => m_statBonusesV2.Count > 0;

    public bool ShouldSerializem_equippedToCombatant() => IsEquipped;

    public override string ToString() =>
        $"ItemTID={m_itemTID} EquippedToCombatant={m_equippedToCombatant} {m_progress} {m_combatDieData}{m_amuletData}".TrimEnd();
}
