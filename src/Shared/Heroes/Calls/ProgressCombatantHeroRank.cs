namespace MORV.Shared;

/// <summary>Buys one dice slot of one skill, and with it a rank.</summary>
public sealed class ProgressCombatantHeroRankRequestMessage
{
    public string InventoryID { get; set; } = "";
    public int SkillIndex { get; set; }
    public int SlotIndex { get; set; }
}
