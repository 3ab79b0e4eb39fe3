namespace MORV.Shared;

public sealed partial class ConsoleSwitches
{
    /// <summary>False: a rotating dungeon may be entered on any day.</summary>
    public bool CSREnforceDungeonSchedule { get; set; } = true;

    /// <summary>Rules in the rotating dungeons whatever the week; 0: the week's set does.</summary>
    public int CSRRuneSetTID { get; set; }
}
