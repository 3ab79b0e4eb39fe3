namespace MORV.Shared;

/// <summary>Raises a hero's skill.</summary>
public sealed class ProgressSkillRequestMessage
{
    public string InventoryID { get; set; } = "";
    public int SkillTID { get; set; }
    public ProgressionType ForProgression { get; set; }
    public int ProgressionDelta { get; set; }
}
