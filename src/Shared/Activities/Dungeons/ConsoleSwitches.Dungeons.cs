namespace MORV.Shared;

public sealed partial class ConsoleSwitches
{
    /// <summary>False: a rotating dungeon may be entered on any day.</summary>
    public bool CSREnforceDungeonSchedule { get; set; } = true;
}
