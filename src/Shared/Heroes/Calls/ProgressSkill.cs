namespace MORV.Shared;

/// <summary>Raises a skill of the hero with this inventory id.</summary>
public sealed class ProgressSkillRequestMessage
{
    public string InventoryID { get; set; } = "";
    public int SkillTID { get; set; }
    public ProgressionType ForProgression { get; set; }
    public int ProgressionDelta { get; set; }
}
