namespace MORV.Shared;

/// <summary>Puts gear on a hero, or a die into one of its skills.</summary>
public sealed class EquipItemRequestMessage
{
    public string CombatantInventoryID { get; set; } = "";
    public string ItemInventoryID { get; set; } = "";
    public int SlotIndex { get; set; }
    public bool DestroyOldItem { get; set; }

    /// <summary>0: the slot is a gear slot.</summary>
    public int SkillTID { get; set; }
}
