namespace MORV.Shared;

/// <summary>What has slots for items: a hero for gear, a skill for dice.</summary>
public interface IEquippable
{
    /// <summary>The item's inventory id; the bad id for an empty slot.</summary>
    string GetEquippedItem(int slotIndex);

    void SetEquippedItem(int slotIndex, string inventoryID);
}

/// <summary>One skill of one hero: its level and its dice.</summary>
public sealed class SkillSaveData : IEquippable
{
    public int m_skillTID;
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

    /// <summary>Asking changes nothing: only the service opens slots, or its record and the game's would drift apart.</summary>
    public string GetEquippedItem(int slotIndex) =>
        m_equippedItems.ElementAtOrDefault(slotIndex) ?? InventoryHelpers.BAD_INVENTORY_GUID_STR;

    public void SetEquippedItem(int slotIndex, string inventoryID)
    {
        if (OpenSlot(slotIndex))
            m_equippedItems[slotIndex] = inventoryID;
    }

    /// <summary>Adds the slots up to this one, each empty and with its alert. False where there can be no such slot.</summary>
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

    /// <summary>In place of what the list holds.</summary>
    public void GetEmptySlotAlerts(List<int> slots)
    {
        slots.Clear();
        slots.AddRange(m_emptySlotAlerts);
    }
}
