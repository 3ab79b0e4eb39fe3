namespace MORV.Shared;

/// <summary>What a developer can force from the console. Each area adds the switches that its rules obey.</summary>
public sealed partial class ConsoleSwitches;
