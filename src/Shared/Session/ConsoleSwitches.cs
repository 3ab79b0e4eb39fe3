namespace MORV.Shared;

/// <summary>What a developer can force from the console. Each area adds the switches that its rules obey.</summary>
public sealed partial class ConsoleSwitches
{
    /// <summary>Whether the game sends the commands that only a developer's service takes.</summary>
    public bool CSREnabled { get; set; }
}
