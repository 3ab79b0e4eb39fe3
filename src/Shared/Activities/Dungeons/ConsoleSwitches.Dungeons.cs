namespace MORV.Shared;

public sealed partial class ConsoleSwitches
{
    /// <summary>If false, rotating dungeons can be entered on any day.</summary>
    public bool CSREnforceDungeonSchedule { get; set; } = true;

    /// <summary>The rune set for the rotating dungeons, whatever the week; 0 for the week's own.</summary>
    public int CSRRuneSetTID { get; set; }
}
