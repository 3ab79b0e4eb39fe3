namespace MORV.Shared;

/// <summary>Something with slots for items: a hero for gear, or a skill for dice.</summary>
public interface IEquippable
{
    /// <summary>Returns the item's inventory id, or <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/> if the slot is empty.</summary>
    string GetEquippedItem(int slotIndex);

    void SetEquippedItem(int slotIndex, string inventoryID);
}

/// <summary>A skill of a hero, with its level and its dice.</summary>
public sealed class SkillSaveData : IEquippable
{
    private int m_skillTID;
    public ProgressionSaveData m_progress = new();
    public List<string> m_equippedItems = [];
    public List<int> m_emptySlotAlerts = [];

    public SkillSaveData() { }

    public SkillSaveData(int skillTID, ProgressionSaveData? progress, IEnumerable<string>? equippedItems = null)
    {
        m_skillTID = skillTID;
        m_progress.CopyFrom(progress);
        m_equippedItems.AddRange(equippedItems ?? []);
    }

    public int SkillTID => m_skillTID;
    public ProgressionSaveData Progress => m_progress ??= new();

    public static string GetSlotAlertID(int skillTID, int slotIndex) => FormattableString.Invariant($"{skillTID}_{slotIndex}");

    public void EnsureValid()
    {
        m_progress ??= new();
        m_equippedItems ??= [];
        m_emptySlotAlerts ??= [];
    }

    /// <summary>Never adds missing slots. Only the service does that, otherwise its record and the game's would differ.</summary>
    public string GetEquippedItem(int slotIndex) =>
        m_equippedItems.ElementAtOrDefault(slotIndex) ?? InventoryHelpers.BAD_INVENTORY_GUID_STR;

    public void SetEquippedItem(int slotIndex, string inventoryID)
    {
        if (OpenSlot(slotIndex))
            m_equippedItems[slotIndex] = inventoryID;
    }

    /// <summary>Adds all missing slots up to this one, each empty and with an alert. Returns false if there can't be such a slot.</summary>
    public bool OpenSlot(int slotIndex)
    {
        if (slotIndex is < 0 or >= HeroRankFlags_Extensions.SLOTS_PER_SKILL)
            return false;
        while (m_equippedItems.Count <= slotIndex)
        {
            m_emptySlotAlerts.Add(m_equippedItems.Count);
            m_equippedItems.Add(InventoryHelpers.BAD_INVENTORY_GUID_STR);
        }
        return true;
    }

    /// <summary>Replaces the contents of the list.</summary>
    [PublicAPI]
    public void GetEmptySlotAlerts(List<int> slots)
    {
        slots.Clear();
        slots.AddRange(m_emptySlotAlerts);
    }
}
