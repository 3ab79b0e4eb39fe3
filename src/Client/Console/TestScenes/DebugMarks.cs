namespace MORV.Client;

/// <summary>Marks an object of a developer's scene that tells about a fight.</summary>
public sealed class CombatDebugInfo : Component;

/// <summary>Marks an object of a developer's scene that is there to be switched on and off.</summary>
public sealed class DebugEnableDisable : Component;
