namespace MORV.Shared;

/// <summary>Equips a hero with gear, or one of its skills with a die.</summary>
public sealed class EquipItemRequestMessage
{
    public string CombatantInventoryID { get; set; } = "";
    public string ItemInventoryID { get; set; } = "";
    public int SlotIndex { get; set; }
    public bool DestroyOldItem { get; set; }

    /// <summary>0 if the slot is a gear slot.</summary>
    public int SkillTID { get; set; }
}
