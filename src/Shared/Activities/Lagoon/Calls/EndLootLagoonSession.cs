namespace MORV.Shared;

/// <summary>Ends the visit, whatever is left of it. Without one it does nothing.</summary>
public sealed record EndLootLagoonSessionRequest(int ActivityTID);
