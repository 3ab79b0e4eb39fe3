namespace MORV.Shared;

/// <summary>Buys a dice slot for a skill, which raises the hero's rank by one.</summary>
public sealed class ProgressCombatantHeroRankRequestMessage
{
    public string InventoryID { get; set; } = "";
    public int SkillIndex { get; set; }
    public int SlotIndex { get; set; }
}
