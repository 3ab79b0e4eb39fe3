namespace MORV.Client;

/// <summary>Marks an object in a developer scene that shows information about a fight.</summary>
public sealed class CombatDebugInfo : Component;

/// <summary>Marks an object in a developer scene that is meant to be switched on and off.</summary>
public sealed class DebugEnableDisable : Component;
