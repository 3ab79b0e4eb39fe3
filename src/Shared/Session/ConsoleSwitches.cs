namespace MORV.Shared;

/// <summary>Options that developers can set in the console. Each area adds those that affect its rules.</summary>
public sealed partial class ConsoleSwitches
{
    /// <summary>Whether the game can send commands that only a developer's service accepts.</summary>
    public bool CSREnabled { get; set; }
}
